#pragma once

#include <functional>
#include <memory>

#include "game/data/bean/RewardObject.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

struct Equip;
struct EquipModel;
struct Hero;
struct Item;
struct ItemModel;
struct RewardResource;
struct Rune;
struct RuneModel;

/// A cell that shows one thing that the player can own, win, buy or spend: equipment, an item, a rune, a hero, or an
/// amount of gold or experience. An unknown thing leaves the cell empty.
class CSlotAsset : public Clip {
public:
    explicit CSlotAsset(const ArtNode& art);

    using Thing = std::shared_ptr<RewardObject>;

    /// The number that the cell shows.
    enum class Count {
        Owned,
        Gained, ///< how many the player has gained by the last action
        None,
    };

    // Options, which stay set when the cell is filled again
    bool shows_wearing = false;     ///< marks equipment that a hero wears
    bool shows_level = false;       ///< shows the level of a `RuneModel`
    bool excludes_equipped = false; ///< leaves an equipped rune out of the number that the cell shows
    void SetBg(int place);          ///< while the cell is empty, shows the icon of this equipment slot; the first is 1
    int place() const { return place_; }

    void Clean();
    void BuildOnObject(const Thing& thing, Count count = Count::Owned);
    void BuildOnObject(const std::shared_ptr<const ItemModel>& model);
    void BuildOnObject(const std::shared_ptr<const EquipModel>& model);
    void BuildOnObject(const std::shared_ptr<const RuneModel>& model);

    bool GetValid() const { return valid_; } ///< whether the cell shows something
    const Thing& thing() const { return thing_; }
    /// Returns the item model that the cell shows, or null if the cell shows something else.
    const std::shared_ptr<const ItemModel>& itemModel() const { return item_model_; }

    /// Called when a cell that isn't empty is tapped. The tapped cell selects itself, but the callback must unselect
    /// the other cells.
    std::function<void(CSlotAsset& cell)> picked;
    void Selected() { instSelected.visible = true; }
    void UnSelected() { instSelected.visible = false; }

    void ShowLock(bool locked = true); ///< marks a place that the player can't use yet
    void ShowStamp() { stamp.visible = true; }

private:
    void show(const Equip& piece);
    void show(const Item& stack, Count count);
    void show(const Rune& stack, Count count);
    void show(const RewardResource& resource, Count count);
    void show(const Hero& hero);
    void showModel(const EquipModel& model);
    void showModel(const ItemModel& model);
    void showPicture(const std::string& image, int grade);
    void showCount(int count);
    void pick();

    Panel& instBg = part("instBg");
    Clip& instPlace = part("instPlace");
    Bitmap& instRsc = part("instRsc");
    Panel& instRewardRsc = part("instRewardRsc");
    TextField& text_level = part("text_level");
    TextField& text_count = part("text_count");
    DisplayObject& instIconIsPiece = part("instIconIsPiece");
    Clip& instIsGod = part("instIsGod");
    DisplayObject& instIsSet = part("instIsSet");
    DisplayObject& instIsEquip = part("instIsEquip");
    DisplayObject& instLock = part("instLock");
    DisplayObject& stamp = part("stamp");
    DisplayObject& instSelected = part("instSelected");

    Thing thing_;
    std::shared_ptr<const ItemModel> item_model_;
    bool valid_ = false;
    int place_ = 0;
};
