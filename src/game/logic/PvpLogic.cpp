/*
 * Handles the arena: the squad, opponents, battles and their log, rankings, the market and runes.
 * Lists of opponents replace the stored one, and the player's rank in GameData is kept in step
 * with the answers. The longest path is rankingBattle(): a refusal reloads the opponents, a battle
 * whose answer was lost is reported by comparing the state before and after, and a normal answer
 * becomes a BattleResult for the caller. The squad and rune methods mainly pass on their
 * parameters.
 */
#include "game/logic/PvpLogic.h"

#include "game/Ui.h"
#include "game/common/SoundControl.h"
#include "game/common/net/Session.h"
#include "game/data/BattleCost.h"
#include "game/data/BattleResult.h"
#include "game/data/GameData.h"
#include "game/data/PvpData.h"
#include "game/data/RankingData.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "lib/L.h"

namespace {

// The value is sent to the server as the option of the request, so the order matters: ToShow is 0
// and ToMark is 1.
enum LogOption {
    ToShow, ///< the player opens the battle log
    ToMark, ///< the arena shows a mark if there are new battles
};

const UpdateOptions offers_opponents{.replaces = {"battle_player_list"}};

void updateRank(const Answer& answer)
{
    // An answer without a rank leaves the known one unchanged.
    if (answer.child("rank")) GameData::player->rank = answer.integer("rank");
}

Question askForBattles(LogOption option)
{
    auto question = Question("pvp/ranking/BattleLogList");
    question.with("last_log", PvpData::last_battle_log_id).with("option", option);
    return question;
}

} // namespace

void PvpLogic::addSquad(int place, int hero_id)
{
    Action("pvp/squad/doAddSquad").with("order", place).with("hero_id", hero_id).send();
}

void PvpLogic::clearSquad()
{
    Action("pvp/squad/doBreakSquad").send();
}

void PvpLogic::autoSquad()
{
    Action("pvp/squad/doAutoSquad").send([] { ui().toast(L::g("UI_PVP_LOGIC_TEXT_TOAST_AUTO_SQUAD")); });
}

void PvpLogic::getBattleList()
{
    Question("pvp/ranking/BattleList").storing(offers_opponents).send(updateRank);
}

void PvpLogic::refreshList()
{
    const Player& player = *GameData::player;
    // The refresh costs gold only while this count is above 0; at 0 the price is 0.
    const int price = player.listup_remain.count > 0 ? player.refresh_cost : 0;
    Action("pvp/ranking/RefreshList")
        .atPrice(price)
        .ifLost(getBattleList)               // reloads the list: a retry could cost gold again
        .onlyIfSame(timesContinuedElsewhere) // this policy doesn't compare what the player owns
        .storing(offers_opponents)
        .send(updateRank);
}

void PvpLogic::rankingBattle(int target_id, Fought fought)
{
    // The handler keeps a copy, which preserves the league from before the battle.
    const Battle battle{Battle::Arena, GameData::player->league, target_id};
    Action action("pvp/ranking/doBattle");
    // If the answer is lost, this number reveals the outcome: 7 wins before and 8 after mean a
    // victory, while 7 and 7 mean a defeat.
    const auto won = action.stateBefore([] { return GameData::player->win; });
    action.with("target_id", battle.number)
        .atPrice(BattleCost::of(battle.kind).cash())
        .quest("TryRankingPvp")
        .whenRefused(getBattleList) // the power of the squad may have changed, and with it the opponents
        .whenDoneUnheard([won](const Belongings& owned_before) {
            tellFoughtUnseen(owned_before, GameData::player->win > *won);
            // The lost answer would have brought the new opponents, so they are requested again,
            // together with the log that now contains this battle.
            getBattleList();
            reqBattleLogListForArenaPage();
        })
        .storing(offers_opponents)
        .send([battle, fought = std::move(fought)](const Answer& answer) {
            BattleResult result = BattleResult::read(battle, answer, answer.gains);
            // Read again after the answer, so it can differ from the league stored in the battle.
            result.cur_league = GameData::player->league;
            // A rank of 0 or less isn't a place in the ranking, so the old rank stays.
            if (result.cur_rank > 0) GameData::player->rank = result.cur_rank;
            // Comes last, so that the caller already finds the new rank in GameData.
            fought(result, answer);
        });
}

void PvpLogic::reqBattleLogListRecPopup(Then<> loaded)
{
    askForBattles(ToShow).send(loaded);
}

void PvpLogic::reqBattleLogListForArenaPage()
{
    askForBattles(ToMark).inBackground().send();
}

void PvpLogic::getLeagueReward()
{
    Action("pvp/ranking/doGetLeagueReward").send([](const Answer& answer) {
        ui().give(answer.gains.all(), RewardFor::League);
        SoundControl::play("get_some");
    });
}

void PvpLogic::requestRanking(int league)
{
    // The order follows the league numbers: league 1 takes index 0, Bronze, and league 3 takes
    // index 2, Gold. The league has to be from 1 to 3, or the index would leave the array.
    constexpr RankingData::Kind rankings[] = {RankingData::Bronze, RankingData::Silver, RankingData::Gold};
    Question("pvp/ranking/RankList")
        .with("league", league)
        .send([ranking = rankings[league - 1]](const Answer& answer) { RankingData::load(ranking, answer); });
}

void PvpLogic::doBuyMarketPvpItem(int market_id, int count, int price)
{
    // The name is taken before sending, so the message doesn't depend on the market's list still
    // being the same later. The id must belong to a known offer, because the result is
    // dereferenced.
    const std::string goods = nameOf(*PvpData::getMarketModel(market_id)->goods());
    Action("pvp/market/doBuy")
        .with("market_id", market_id)
        .with("count", count)
        .atPrice(price)
        .send([goods](const Answer& answer) {
            SoundControl::play("get_some");
            ui().tell(L::g("UI_PVP_LOGIC_TEXT_SIMPLE_POPUP_BUY_USE_PVP", goods), *answer.gains.reward);
        });
}

void PvpLogic::doEquipRune(int rune_id, int order, Then<> equipped)
{
    Action("rune/doEquipRune").with("rune_id", rune_id).with("order", order).send(std::move(equipped));
}

void PvpLogic::doClearRuneEquip()
{
    Action("rune/doClearRuneEquip").send();
}

void PvpLogic::doUpgradeRune(int rune_id, int count, Then<> fused)
{
    Action("rune/doCompose").with("rune_id", rune_id).with("count", count).send(std::move(fused));
}

void PvpLogic::doUpgradeRuneCash(int rune_id, const PaidItems& missing, Then<> fused)
{
    // Unlike doUpgradeRune(), this makes a single rune per request. The items that the player
    // lacks go along as cash_count.
    Action("rune/doComposeCash")
        .with("rune_id", rune_id)
        .with("count", 1)
        .with("cash_count", missing)
        .send(std::move(fused));
}
