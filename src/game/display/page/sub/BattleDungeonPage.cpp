/*
 * Runs the lobby of the endless dungeon, with its scrolling floors, minimap, points and ranking.
 * Activation fills the scroll from DungeonData's list, draws the stored data through onChanged and
 * then requests newer data on the dungeon and the player. Ticks of the countdown redraw only the
 * clock.
 */
#include "game/display/page/sub/BattleDungeonPage.h"

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/logic/DungeonLogic.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<BattleDungeonPage> announced{{.key = "battle_dungeon",
                                             .level = 4,
                                             .back_to = "frame",
                                             .tracked_as = "배틀-무한던전 로비 화면",
                                             .tracked_twice = true}};

void BattleDungeonPage::onCreated()
{
    instMenu.ranking = 2;
    // Runs on every frame, so the darkness follows the scroll's depth while the player moves
    // through the floors.
    scroll.onFrame([this] { instDark.alpha = scroll.depth(); });
}

void BattleDungeonPage::onActivated()
{
    constexpr int ariadne = 80;

    dp_ticks = GameData::player->dp_update_remain.watch({this, &BattleDungeonPage::BuildClock});
    // The scroll needs its floors before onChanged(), which may call setData() with the player's
    // last level.
    scroll.init(DungeonData::getDungeonList());
    onChanged();
    LevelupDialogPage::welcome(
        "dungeon", ariadne, {"UI_BATTLE_DUNGEON_PAGE_TEXT_DIALOG_FIRST", "UI_BATTLE_DUNGEON_PAGE_TEXT_DIALOG_SECOND"});
    DungeonLogic::reqDungeonMain();
    PlayerLogic::reqPlayerInfo();
}

void BattleDungeonPage::onChanged()
{
    const Player& player = *GameData::player;
    instMenu.Build();
    part<TextField>("text_dp").setText(StringUtil::outOf(player.dp, player.dp_max));
    BuildClock();
    BuildRanking();
    instMinimap.Build(int(DungeonData::getDungeonList().size()));
    // With a category of 0 the scroll isn't told any level and stays as it is.
    if (player.dungeon_category > 0) scroll.setData(player.dungeon_last_level);
}

void BattleDungeonPage::BuildClock()
{
    const int remain = GameData::player->dp_update_remain.count;
    part<TextField>("text_dp_time").setText(remain > 0 ? CDrovutil::ConvertTimeMinSecString(remain) : "");
}

void BattleDungeonPage::BuildRanking()
{
    // A rank of 0 or less counts as unranked and gets a text without a number.
    const int rank = GameData::player->dungeon_rank;
    part<TextField>("text_rank")
        .setText(rank > 0 ? L::g("UI_PAGE_DUNGEON_TEXT_HEADER_RANKING", rank)
                          : L::g("UI_PAGE_DUNGEON_TEXT_MSG_RANK_NONE"));
    // Counts from 0, so the best player fills text_name_0 and the third text_name_2. A null entry
    // shows dashes in both columns.
    int place = 0;
    for (const auto& best : {DungeonData::dungeon_rank1, DungeonData::dungeon_rank2, DungeonData::dungeon_rank3}) {
        const std::string number = std::to_string(place++);
        part<TextField>("text_name_" + number).setText(best ? best->name : "----");
        part<TextField>("text_dungeon_" + number).setText(best ? std::to_string(best->ladder) : "----");
    }
}
