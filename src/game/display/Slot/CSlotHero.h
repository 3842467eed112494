#pragma once

#include <functional>
#include <memory>

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

struct Hero;
struct HeroModel;

/// The small card of a hero, for all lists.
class CSlotHero : public Clip {
public:
    explicit CSlotHero(const ArtNode& art);

    /// What the card shows in addition to the hero's name, type and level.
    enum class View {
        Plain,
        Status,   ///< whether the hero trains, is placed as a tower or fights in the arena
        Material, ///< the number of enhancements; for choosing the heroes that a rebirth consumes
    };

    void Clean();
    void BuildOn(const std::shared_ptr<Hero>& hero, View view = View::Plain);
    void BuildStatus(); ///< updates the status, for example when a training ends
    void BuildOnHeroModel(const std::shared_ptr<const HeroModel>& model);

    /// Shows a hero that a rebirth needs. `entry->hero_id` can be:
    /// - above 0: a hero that the player owns
    /// - 0: a hero that the player lacks; `entry->exp` is the id of the hero's model
    /// - below 0: any hero of a grade, for example -3 for grade 3
    void BuildForMaterialList(const std::shared_ptr<Hero>& entry);

    const std::shared_ptr<Hero>& GetHero() const { return hero_; }
    std::shared_ptr<const HeroModel> GetHeroModel() const;
    int GetHeroId() const; ///< returns the id of the hero or of the model; 0 if the card is empty
    bool GetValid() const { return hero_ || model_; } ///< whether the card shows a hero

    /// Called when a card that isn't empty is tapped. The tapped card selects itself, but the callback must unselect
    /// the other cards.
    std::function<void(CSlotHero& card)> picked;
    void Selected() { instSelected.visible = true; }
    void UnSelected() { instSelected.visible = false; }

    /// Shows a lock on the card, because the player hasn't unlocked this place in the list. If the card shows a hero,
    /// the hero stays visible.
    void ShowLock(bool locked = true);

private:
    void show(const HeroModel& model);
    void pick();

    Panel& instHeroBg = part("instHeroBg");
    Bitmap& instRsc = part("instRsc");
    DisplayObject& instBgName = part("instBgName");
    TextField& text_name = part("text_name");
    TextField& text_level = part("text_level");
    Clip& instIconJob = part("instIconJob");
    Clip& instEnhance = part("instEnhance");
    DisplayObject& inst_img_train_bg = part("inst_img_train_bg");
    TextField& lbl_text_train = part("lbl_text_train");
    DisplayObject& deploy = part("deploy");
    DisplayObject& equip = part("equip");
    DisplayObject& instNotOwn = part("instNotOwn");
    Clip& instNeedHero = part("instNeedHero");
    Clip& instLock = part("instLock");
    DisplayObject& instSelected = part("instSelected");

    std::shared_ptr<Hero> hero_;
    std::shared_ptr<const HeroModel> model_;
};
