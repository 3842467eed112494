/*
 * Presents one floor of the dungeon and starts its battle. `onActivated()` stores the dungeon,
 * builds what depends on the floor's model, and then calls `onChanged()` for the player's own
 * numbers, which can be refreshed alone later. `challenge()` checks that the player has a team
 * before it closes the popup and hands the level to `DungeonLogic`.
 */
#include "game/display/popup/main/DungeonEnterPopup.h"

#include "game/common/InterDevice.h"
#include "game/common/data/ImageResource.h"
#include "game/data/CReward.h"
#include "game/data/DungeonData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Pvp.h"
#include "game/data/model/HeroModel.h"
#include "game/display/CDrovutil.h"
#include "game/display/PageBattle/expectBattle.h"
#include "game/display/PageBattleDungeon/depthLook.h"
#include "game/display/page/sub/BattlePVPPage.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/DungeonLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<DungeonEnterPopup> announced{{.key = "dungeon_enter"}};

void DungeonEnterPopup::load(const std::shared_ptr<Dungeon>& dungeon)
{
    // `onActivated()` dereferences both the dungeon and its model without a check, so a dungeon
    // without a model has to be stopped here.
    if (dungeon && dungeon->model()) open<DungeonEnterPopup>(dungeon);
}

void DungeonEnterPopup::onCreated()
{
    tips_.addTo(instSlot);
    onTap(instBtnBattle.btn, "btn_click1", [this] { challenge(); });
}

void DungeonEnterPopup::onActivated(std::shared_ptr<Dungeon> dungeon)
{
    dungeon_ = std::move(dungeon);
    showFloor(*dungeon_->model());
    showReward(*dungeon_->model());
    onChanged();
    expectBattle(depthLook(dungeon_->level));
}

void DungeonEnterPopup::onChanged()
{
    instBtnBattle.Build(Battle::Dungeon);
    // The comparison relies on the order of the reach values: `Cleared` and those before it enable
    // the button, and those after it disable it.
    instBtnBattle.btn.enable(DungeonData::reachOf(dungeon_->level) <= DungeonData::Cleared);
    part<TextField>("text_count").setText(std::to_string(dungeon_->try_count));
    part<TextField>("text_total_power").setText(StringUtil::commaInt(dungeon_->power));
    part<TextField>("text_total_power_ratio").setText("(" + std::to_string(dungeon_->getCurPowerRate()) + "%)");
}

void DungeonEnterPopup::showFloor(const DungeonModel& floor)
{
    constexpr int elite = 2;
    // May be null if no hero has this id. The guardian's name is then set to an empty text, which
    // also removes the name of the floor shown before.
    const auto guardian = HeroData::getModel(floor.mob_id);
    part<Panel>("instBgTypeTitle").setLook(floor.type == elite ? "ribbon-gold" : "ribbon-blue");
    part<Panel>("instScene").setLook(depthLook(floor.level));
    part<TextField>("text_number").setText(L::g("UI_POPUP_DUNGEON_WIN_TEXT_MSG_CURRENT_DUNGEON", floor.level));
    part<TextField>("text_name").setText(floor.name);
    part<TextField>("text_desc").setText(floor.detail);
    part<TextField>("text_guardian").setText(guardian ? guardian->name : "");
    ImageResource::show(part("instRsc"), "images", guardian ? guardian->figure() + "_great" : "", "png");
}

void DungeonEnterPopup::showReward(const DungeonModel& floor)
{
    struct Amount {
        const char* icon;
        int amount;
    };
    constexpr std::uint32_t waits = 0x51FE05, was_taken = 0xFFFFFF;

    // Whether the reward has been taken belongs to the player's `dungeon_`, while the reward
    // itself belongs to the floor's model. A value other than 0 counts as taken.
    const bool is_taken = dungeon_->reward_chk != 0;
    instSlot.BuildOnObject(CDrovutil::GetObjectWithCode(floor.reward));
    auto& state = part<TextField>("text_state");
    state.setText(L::g(is_taken ? "UI_DUNGEON_ENTER_POPUP_TEXT_MSG_ACQUIRE_COMPLETE"
                                : "UI_DUNGEON_ENTER_POPUP_TEXT_MSG_ACQUIRE_ENABLE"));
    state.setColor(is_taken ? was_taken : waits);

    const Amount amounts[] = {{"icon-gold", floor.gold}, {"icon-medal", floor.medal}, {"icon-exp", floor.exp}};
    // There is room for one amount, so the first that isn't 0 wins, in the order gold, medal, exp.
    // With gold 0, medal 5 and exp 200, the popup shows the medal icon and "+5".
    const Amount* usual = std::ranges::find_if(amounts, [](const Amount& one) { return one.amount != 0; });
    // If all three amounts are 0, the search ends past the array. Falling back to the first entry
    // shows the gold icon with "+0" instead of reading beyond the end.
    if (usual == std::end(amounts)) usual = amounts;
    part<Panel>("instIconReward").setLook(usual->icon);
    part<TextField>("text_val").setText("+" + StringUtil::commaInt(usual->amount));
}

void DungeonEnterPopup::challenge()
{
    InterDevice::call_google_analytics_send_eventTracker.update("무한던전 도전", "Btn Click");
    // The check comes before `close()`, so the popup stays open when the team is empty.
    if (GameData::player_pvp.IsEmptyAll())
        return SimplePopup::load(L::g("UI_DUNGEON_ENTER_POPUP_TEXT_MSG_IS_EMPTY_HERO"));
    close();
    DungeonLogic::dungeonBattle(dungeon_->level, BattlePVPPage::load);
}
