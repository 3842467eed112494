/*
 * Keeps the boss raid's state fresh by polling, and sends the player's raid actions. Each of the
 * two loaders restarts its own countdown and then asks the server, and the end of that countdown
 * calls the same loader again. `initTimer()` must run first, because it sets the intervals and
 * links the countdowns to the loaders. Battles and rewards go out as separate requests, and a
 * refusal reloads the state that the client had wrong or outdated.
 */
#include "game/logic/RaidLogic.h"

#include "game/Ui.h"
#include "game/common/SoundControl.h"
#include "game/data/AttackData.h"
#include "game/data/BattleCost.h"
#include "game/data/BattleResult.h"
#include "game/data/PlayerScoped.h"
#include "game/data/RaidData.h"
#include "game/data/RankingData.h"
#include "game/logic/Action.h"

RemainTimer RaidLogic::mRaidTimer_0, RaidLogic::mRaidTimer_1;
// Both are 0 until `initTimer()` sets them, so a countdown started earlier would get a count of 0.
int RaidLogic::mInterval_0 = 0, RaidLogic::mInterval_1 = 0;
const PlayerScoped of_player(RaidLogic::mRaidTimer_0, RaidLogic::mRaidTimer_1, RaidLogic::mInterval_0,
                             RaidLogic::mInterval_1);

namespace {

/// Creates a server request for the raid's state. Failures are ignored, because the next refresh follows soon. Only one
/// such request is in flight at a time: otherwise, an older answer could arrive last and bring a defeated boss back.
Action refresh()
{
    return Question("raid/RaidInfo").inBackground().ifLost([] {});
}

/// Reloads the raid and the player's part in it. The login contains neither.
void lookAgain()
{
    RaidLogic::raidPlayerInfo();
    RaidLogic::loadRaidInfoToBossRaidPage();
}

} // namespace

// Starts no countdown itself: polling begins with the first loader call or `StartRaidTimer_0()` or
// `StartRaidTimer_1()`.
void RaidLogic::initTimer(int notice_interval, int lobby_interval)
{
    mInterval_0 = notice_interval;
    mInterval_1 = lobby_interval;
    mRaidTimer_0.complete.register_(loadRaidInfoToNoticeBossRaid);
    mRaidTimer_1.complete.register_(loadRaidInfoToBossRaidPage);
}

void RaidLogic::loadRaidInfoToNoticeBossRaid()
{
    // Restarting before sending keeps the polling alive even if this answer is lost, since
    // `refresh()` ignores the loss.
    StartRaidTimer_0();
    refresh().storing({.replaces = {"raid", "event_defense_list", "gcq_main_list", "gcq3_main_list"}}).send();
}

void RaidLogic::loadRaidInfoToBossRaidPage()
{
    StartRaidTimer_1();
    refresh().storing({.replaces = {"raid", "event_defense_list"}}).send();
}

void RaidLogic::reload()
{
    // If neither countdown is running, the other branch starts `mRaidTimer_0`.
    if (mRaidTimer_1.is_tick)
        loadRaidInfoToBossRaidPage();
    else
        loadRaidInfoToNoticeBossRaid();
}

void RaidLogic::raidPlayerInfo()
{
    Question("raid/RaidPlayerData").inBackground().send();
}

void RaidLogic::onRaidBattle(Fought fought)
{
    const int price = BattleCost::of(Battle::BossRaid).cash();
    Action("raid/doBattle")
        .atPrice(price)
        .quest("RaidBattleCount")
        .whenRefused(lookAgain)
        .whenDoneUnheard([](const Belongings& owned_before) {
            // The battle's answer is lost here, so `fought` isn't called.
            tellFoughtUnseen(owned_before);
            lookAgain();
        })
        .send([fought = std::move(fought)](const Answer& answer) {
            fought(BattleResult::read({Battle::BossRaid}, answer, answer.gains), answer);
        });
}

void RaidLogic::getRaidReward(int type)
{
    constexpr int of_day = 1;

    const auto received = [type](const Answer& answer) {
        // Any `type` other than 1 is shown as the reward for the raid's end.
        ui().give(answer.gains.all(), type == of_day ? RewardFor::Raid : RewardFor::RaidEnd);
        SoundControl::play("get_some");
    };
    Action("raid/doGetReward").with("type", type).whenRefused(&raidPlayerInfo).send(received);
}

void RaidLogic::requestRaidOneRanking()
{
    Question("raid/RankList").with("type", 1).send([](const Answer& answer) {
        RankingData::load(RankingData::RaidBattle, answer);
    });
}

void RaidLogic::requestRaidRanking()
{
    Question("raid/RankList").with("type", 2).send([](const Answer& answer) {
        RankingData::load(RankingData::RaidTotal, answer);
    });
}
