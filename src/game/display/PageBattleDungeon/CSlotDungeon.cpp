/*
 * Draws one card in the row of dungeon floors, and asks for the floor's details when it is tapped.
 * How much a card reveals depends on DungeonData::reachOf: an unknown floor hides its name, scene
 * and guardian. Build has to come first, since the other methods use the floor or the visibility
 * that it sets.
 */
#include "game/display/PageBattleDungeon/CSlotDungeon.h"

#include "game/common/SoundControl.h"
#include "game/common/data/ImageResource.h"
#include "game/data/HeroData.h"
#include "game/data/model/HeroModel.h"
#include "game/display/PageBattleDungeon/depthLook.h"
#include "game/display/popup/main/DungeonEnterPopup.h"
#include "game/logic/DungeonLogic.h"
#include "lib/L.h"

const Announce<CSlotDungeon> announced;

void CSlotDungeon::Build(const std::shared_ptr<const DungeonModel>& floor)
{
    floor_ = floor;
    part<DisplayObject>("instStart").visible = floor->start;
    part<DisplayObject>("instEnd").visible = floor->end;
    // The cards for the start and the end of the row have no floor to show, so Build stops after
    // switching the pictures.
    instFloor.visible = !floor->start && !floor->end;
    if (!instFloor.visible) return;

    constexpr int elite = 2;
    const DungeonData::Reach reach = DungeonData::reachOf(floor->level);
    const bool is_known = reach != DungeonData::Unknown, is_elite = floor->type == elite;
    part<Panel>("instFloor.instBgType").setLook(is_elite ? "card-gold" : "card-blue");
    part<Panel>("instFloor.instTitle").setLook(is_elite ? "ribbon-gold" : "ribbon-blue");
    part<Panel>("instFloor.instScene").setLook(is_known ? depthLook(floor->level) : "depth-unknown");
    part<TextField>("instFloor.text_number").setText(std::to_string(floor->level));
    part<TextField>("instFloor.text_name")
        .setText(is_known ? floor->name : L::g("UI_PAGE_DUNGEON_TEXT_MSG_DUNGEON_NAME"));
    part<DisplayObject>("instFloor.instDone").visible = reach == DungeonData::Cleared;
    part<DisplayObject>("instFloor.instState").visible = reach == DungeonData::Current;
    // A null guardian still goes through the call below, so that a reused card doesn't keep the
    // figure of another floor.
    const auto guardian = is_known ? HeroData::getModel(floor->mob_id) : nullptr;
    ImageResource::show(instRsc, "images", guardian ? guardian->figure() : "", "png");
    // A floor that is near but not yet open shows its guardian faintly.
    instRsc.alpha = reach == DungeonData::Near ? 0.45 : 1;
    showAttempts();
}

/// Shows how often the player has tried to clear the floor, and how much weaker its guardian has become. Only the next
/// floor to clear has this text.
void CSlotDungeon::showAttempts()
{
    // Null for every floor except the current one, or if there is no record of attempts; the text
    // is then empty, which also clears an old one.
    const auto attempts =
        DungeonData::reachOf(floor_->level) == DungeonData::Current ? DungeonData::getDungeon(floor_->level) : nullptr;
    std::string told = attempts ? L::g("UI_PAGE_DUNGEON_TEXT_MSG_TOTAL_CHALLENGE", attempts->try_count) : "";
    if (attempts && attempts->penalty > 0)
        told += L::g("UI_PAGE_DUNGEON_TEXT_MSG_DEBUFF_BONUS", attempts->getPenaltyPercent());
    part<TextField>("instFloor.text_desc").setMarkup(told);
}

// `emphasis` runs from 0 for a card at rest to 1 for the chosen one, which is drawn at 1.2 times
// its size.
void CSlotDungeon::setEmphasis(double emphasis)
{
    constexpr double larger = 0.2;
    // Scales around the centre, so that the card grows evenly to all sides.
    pivot = {declared->width / 2, declared->height / 2};
    scale_x = scale_y = 1 + larger * emphasis;
    // The limit lies just below 1, so a small rounding error at the end of a movement doesn't keep
    // the light off. Build doesn't update the light, so call this after it.
    instLight.visible = emphasis > 0.99 && instFloor.visible;
}

void CSlotDungeon::TouchButton() const
{
    SoundControl::play("btn_click1");
    // An unknown floor only plays the sound. For others the popup opens through the callback of
    // the request.
    if (DungeonData::reachOf(floor_->level) != DungeonData::Unknown)
        DungeonLogic::reqDungeonInfo(floor_->level, DungeonEnterPopup::load);
}
