/*
 * Draws one cell for equipment, an item, a rune, a hero or a resource, given as an owned object
 * or, for some kinds, as a model. Each `BuildOnObject()` empties the cell with `Clean()`, then a
 * `show` method fills it, mostly through `showPicture()`. That step sets `valid_`, which decides
 * whether `pick()` answers a tap. An object without a model therefore leaves an empty cell that
 * ignores taps.
 */
#include "game/display/Slot/CSlotAsset.h"

#include <array>

#include "game/common/SoundControl.h"
#include "game/common/data/ImageResource.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Rune.h"
#include "game/data/model/EquipModel.h"
#include "game/data/model/HeroModel.h"
#include "game/data/model/ItemModel.h"
#include "game/display/CDrovutil.h"
#include "game/display/TutorialLogic.h"
#include "lib/StringUtil.h"

const Announce<CSlotAsset> announced;

CSlotAsset::CSlotAsset(const ArtNode& art) : Clip(art)
{
    stamp.ignorePointer();
    Clean();
    onClick([this] { pick(); });
}

void CSlotAsset::SetBg(int place)
{
    place_ = place;
    // Redraws only an empty cell, because `Clean()` would erase the thing on show. A filled cell
    // uses the new place at its next `Clean()`.
    if (!valid_) Clean();
}

// Resets everything that the `show` methods may switch on, since they rarely switch anything off.
// `place_` survives, so an emptied cell shows its place symbol again.
void CSlotAsset::Clean()
{
    thing_.reset();
    item_model_.reset();
    valid_ = false;
    instBg.setLook("slot-0");
    instPlace.visible = place_ > 0;
    instPlace.stopAt(place_);
    instRsc.setPicture(nullptr);
    text_level.setText("");
    text_count.setText("");
    for (DisplayObject* mark :
         {static_cast<DisplayObject*>(&instRewardRsc), &instIconIsPiece, static_cast<DisplayObject*>(&instIsGod),
          &instIsSet, &instIsEquip, &instLock, &stamp, &instSelected})
        mark->visible = false;
}

void CSlotAsset::BuildOnObject(const Thing& thing, Count count)
{
    Clean();
    // Kept for `pick()`, which needs the type of the thing. A null pointer fails every cast below,
    // and the cell stays empty.
    thing_ = thing;
    if (const auto piece = std::dynamic_pointer_cast<Equip>(thing))
        show(*piece);
    else if (const auto item = std::dynamic_pointer_cast<Item>(thing))
        show(*item, count);
    else if (const auto rune = std::dynamic_pointer_cast<Rune>(thing))
        show(*rune, count);
    else if (const auto resource = std::dynamic_pointer_cast<RewardResource>(thing))
        show(*resource, count);
    else if (const auto hero = std::dynamic_pointer_cast<Hero>(thing))
        show(*hero);
}

void CSlotAsset::BuildOnObject(const std::shared_ptr<const ItemModel>& model)
{
    Clean();
    item_model_ = model;
    if (model) showModel(*model);
}

void CSlotAsset::BuildOnObject(const std::shared_ptr<const EquipModel>& model)
{
    Clean();
    if (model) showModel(*model);
}

void CSlotAsset::BuildOnObject(const std::shared_ptr<const RuneModel>& model)
{
    Clean();
    if (!model) return;
    showPicture(model->image, 1);
    if (shows_level) text_level.setText(std::to_string(model->level));
}

void CSlotAsset::show(const Equip& piece)
{
    constexpr int ripe = 10; ///< evolution level (`enhance_level`) from which titan equipment shines

    const auto model = piece.model();
    if (!model) return;
    showModel(*model);
    text_level.setText(std::to_string(piece.level));
    instIsSet.visible = model->is_set > 0;
    // Must follow `showModel()`, because `showPicture()` sets this mark back to frame 1. Level 9
    // stays at frame 1, level 10 moves to frame 2.
    instIsGod.stopAt(piece.enhance_level >= ripe ? 2 : 1);
    instIsEquip.visible = shows_wearing && piece.hero_id > 0;
}

void CSlotAsset::show(const Item& stack, Count count)
{
    const auto model = stack.model();
    if (!model) return;
    showModel(*model);
    // A stack of 12 with an `org_count` of 5 shows "x12" as owned, and "x7" as gained.
    if (count != Count::None) showCount(count == Count::Owned ? stack.count : stack.count - stack.org_count);
}

void CSlotAsset::show(const Rune& stack, Count count)
{
    const auto model = stack.model();
    if (!model) return;
    showPicture(model->image, 1);
    text_level.setText(std::to_string(model->level));
    // Leaves out one equipped rune on request, so 3 runes appear as "x2".
    if (count == Count::Owned) showCount(stack.count - (excludes_equipped && stack.equiped > 0 ? 1 : 0));
    if (count == Count::Gained) showCount(stack.count - stack.org_count);
}

void CSlotAsset::show(const Hero& hero)
{
    if (const auto model = hero.model()) showPicture(model->image + "_frame", model->grade);
}

void CSlotAsset::show(const RewardResource& resource, Count count)
{
    constexpr std::array icons = {"icon-gold", "icon-exp", "icon-medal", "icon-cash", "icon-vip", "icon-hero"};

    // Types start at 1, so type 1 takes the first icon. Other types return before `valid_` is set,
    // which keeps the cell empty.
    if (resource.type < 1 || resource.type > int(icons.size())) return;
    valid_ = true;
    instPlace.visible = false;
    instBg.setLook("slot-1");
    instRewardRsc.setLook(icons[resource.type - 1]);
    instRewardRsc.visible = true;
    if (count == Count::Gained) text_count.setText(StringUtil::commaInt(resource.amount));
}

void CSlotAsset::showModel(const EquipModel& model)
{
    showPicture(model.image, model.grade);
    instIsGod.visible = model.is_god > 0;
}

void CSlotAsset::showModel(const ItemModel& model)
{
    // Fragments of equipment and heroes are shown with the grade of the complete equipment or hero.
    const auto equip = model.type == "EquipPiece" ? EquipData::getModel(model.piece_id) : nullptr;
    const auto hero = model.type == "HeroPiece" ? HeroData::getModel(model.piece_id) : nullptr;
    const std::string picture = model.image + (model.type == "HeroPiece" ? "_frame" : "");
    // Falls back to grade 1 for ordinary items, and for fragments whose complete model isn't
    // found.
    showPicture(picture, equip ? equip->grade : hero ? hero->grade : 1);
    instIconIsPiece.visible = model.type.ends_with("Piece");
    instIsGod.visible = equip && equip->is_god > 0;
    instIsSet.visible = equip && equip->is_set > 0;
}

void CSlotAsset::showPicture(const std::string& image, int grade)
{
    valid_ = true;
    instPlace.visible = false;
    instBg.setLook(CDrovutil::lookOnGrade("slot", grade));
    // Only resets the frame; the callers decide whether the mark is visible.
    instIsGod.stopAt(1);
    ImageResource::show(instRsc, "images", image, "png");
}

void CSlotAsset::showCount(int count)
{
    text_count.setText("x" + StringUtil::commaInt(count));
}

void CSlotAsset::pick()
{
    if (!valid_ || !picked) return;
    // `thing_` is null if the cell was built from a model. Both casts then give null, so the cell
    // plays the sound and skips the tutorial check.
    const bool is_resource = dynamic_cast<RewardResource*>(thing_.get()), is_piece = dynamic_cast<Equip*>(thing_.get());
    if (!is_resource) SoundControl::play("btn_click1");
    // The tutorial can block only equipment here; other things go straight to `picked`.
    if (is_piece && !TutorialLogic::chkTutorial("select_equip")) return;
    const auto alive = shared_from_this(); // keeps this cell alive if `picked` rebuilds the list
    picked(*this);
    // Set after the callback, so the mark remains even if `picked` clears the selection of all
    // cells.
    instSelected.visible = true;
}

void CSlotAsset::ShowLock(bool locked)
{
    instLock.visible = locked;
}
