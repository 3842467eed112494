#include "game/logic/GuildWarLogic.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/Ui.h"
#include "game/common/SoundControl.h"
#include "game/common/net/Comm.h"
#include "game/cq/control/CQMessageControl.h"
#include "game/data/ClanData.h"
#include "game/data/Conquest.h"
#include "game/data/GameData.h"
#include "game/data/MirrinPlayer.h"
#include "game/data/PlayerScoped.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"
#include "platform/Clock.h"

RemainTimer GuildWarLogic::clanwar_refresh_timer;
std::optional<RankingData::List> GuildWarLogic::gcq_rank_list;
const PlayerScoped of_player(GuildWarLogic::clanwar_refresh_timer, GuildWarLogic::gcq_rank_list);

namespace {

constexpr auto conquest_server = Request::Server::Conquest;

Conquest* const conquests[] = {&GameData::guildwar, &GameData::gcq3Main};

Clock::Timer next_resume;
const PlayerScoped of_resume(next_resume);

Question ask(const std::string& path, const Conquest& conquest)
{
    Question question(path, conquest_server);
    question.with("type", conquest.traits.kind);
    return question;
}

void keepRanking(const Answer& answer)
{
    if (answer.child("rank_list")) GuildWarLogic::gcq_rank_list = RankingData::read(answer);
}

/// Reloads the number of conquests that the player or the guild can still join today. Joining the queue lowers this
/// number, and leaving the queue raises it again.
void countJoins(const Conquest& conquest)
{
    Comm::outdateAnswers(); // the queue belongs to another channel
    if (conquest.traits.kind == Conquest::OfPlayers)
        PlayerLogic::reqPlayerGcqInfo();
    else
        GuildWarLogic::reqAddInfo();
}

/// Creates an action of the lobby. If the server refuses it, or its answer is lost, the lobby may be outdated, and is
/// reloaded.
Action act(const std::string& path, Conquest& conquest)
{
    const auto reload = [&conquest] {
        GuildWarLogic::doReloadDetail(conquest);
        countJoins(conquest);
    };
    return Action(path, conquest_server).with("type", conquest.traits.kind).whenRefused(reload).ifLost([reload] {
        ui().tell(L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO"), reload);
    });
}

std::string loginPath()
{
    return "temp/pre_doAuth?id=" + std::to_string(GameData::player->id);
}

/// Creates the request that logs in at the conquest server. The session is valid for all conquests. The request is sent
/// alone, because each login ends the session of the one before, and the server would refuse the questions in between.
Question login(const Conquest& conquest = GameData::guildwar)
{
    Question question = ask(Setting::IS_MIRRIN ? "pre/doAuth" : loginPath(), conquest);
    if (Setting::IS_MIRRIN) question.with("uid", MirrinPlayer::user_id);
    return question.alone();
}

/// Calls the player to a war that has begun, because they may have left the lobby. If the player is in a battle or
/// reads a popup, calls again after it. First waits for the end of the loading cover, because the town or a battle may
/// follow.
void callTo(Conquest& conquest)
{
    constexpr double pause = 200;
    if (!conquest.isOpen() || conquest.called_id == conquest.cq_id) return;
    if (ui().isLoading()) return PlayerScoped::later([&conquest] { callTo(conquest); }, pause);
    if (!ui().callToWar(conquest)) return conquest.follow_timer.setCount(1);
    conquest.called_id = conquest.cq_id;
}

/// Loads the current war, then calls `then`, for example to open the lobby. If the answer is lost, calls `then` anyway
/// and tries again after two seconds.
void requestWar(Conquest& conquest, const Then<>& then = {})
{
    constexpr int soon = 2;
    Question question = ask("cq/Info", conquest);
    if (!then) question.inBackground();
    const auto lost = [&conquest, then] {
        then();
        conquest.follow_timer.setCount(soon);
    };
    question.unchecked().ifLost(lost).send([&conquest, then](const Answer& answer) {
        if (conquest.getState() == EntryState::Queued && !conquest.isOpen())
            conquest.follow_timer.setCount(Conquest::pause);
        if (!CQMessageControl::isSuccess(answer)) return;
        conquest.updateCQInfo(answer);
        then();
        callTo(conquest);
    });
}

/// Stores the state of the lobby, and loads the war if there is one. Then calls `then`.
void take(Conquest& conquest, const Answer& answer, const Then<>& then = {})
{
    conquest.setData(answer);
    if (conquest.isMatched())
        requestWar(conquest, then);
    else
        then();
}

} // namespace

void GuildWarLogic::doAuth(Conquest& conquest, Then<> entered)
{
    login(conquest).send([&conquest, entered] {
        ask(conquest.traits.detail, conquest).send([&conquest, entered](const Answer& answer) {
            take(conquest, answer, entered);
        });
    });
}

void GuildWarLogic::doAuthClan(Then<> entered)
{
    Question(loginPath(), conquest_server).alone().send([entered] {
        Question("pre2/Detail", conquest_server).send([entered](const Answer& answer) {
            ClanData::updateWar(answer);
            entered();
        });
    });
}

void GuildWarLogic::renewSession(bool is_covered, Then<> renewed)
{
    Question question = login();
    if (!is_covered) question.withoutCover();
    question.causedBy(Cause::Login).hidingRefusals().whenRefused(renewed).ifLost(renewed).send(renewed);
}

void GuildWarLogic::resume(int pause)
{
    if (!CQComm::hasCQ()) return;
    const auto later = [pause] { next_resume = Clock::after(pause * 1000, [pause] { resume(2 * pause); }); };
    login().inBackground().ifLost(later).send([later] {
        for (Conquest* conquest : conquests)
            ask(conquest->traits.detail, *conquest).inBackground().ifLost(later).send([conquest](const Answer& answer) {
                take(*conquest, answer);
            });
    });
}

bool GuildWarLogic::isWarExpected()
{
    return std::ranges::any_of(conquests, &Conquest::isJoined);
}

void GuildWarLogic::doReloadDetail(Conquest& conquest)
{
    conquest.follow_timer.setCount(Conquest::pause); // the answer may be lost
    ask(conquest.traits.detail, conquest).inBackground().send([&conquest](const Answer& answer) {
        take(conquest, answer);
    });
}

void GuildWarLogic::doReloadClanDetail()
{
    clanwar_refresh_timer.setCount(Conquest::pause);
    Question("pre2/Detail", conquest_server).inBackground().send(&ClanData::updateWar);
}

void GuildWarLogic::doJoin(Conquest& conquest)
{
    const auto schedule = conquest.chkGcqMain();
    if (!schedule) return;
    act(conquest.traits.join, conquest).with("gcq_id", schedule->id).send([&conquest](const Answer& answer) {
        take(conquest, answer);
        countJoins(conquest);
    });
}

void GuildWarLogic::onLeave(Conquest& conquest)
{
    act("pre/doLeave", conquest).send([&conquest](const Answer& answer) {
        conquest.setData(answer);
        countJoins(conquest);
    });
}

void GuildWarLogic::getGcqMainInfo(Conquest& conquest)
{
    Question(conquest.traits.info)
        .inBackground()
        .storing({.replaces = {conquest.traits.schedule_list}, .checks_quests = false})
        .send();
}

/// Reloads the lobby while it is shown. Otherwise, looks for the war that the player has joined. If the war is open,
/// first waits until the player can be called: the war may be over then.
void GuildWarLogic::reqCQinfoData(Conquest& conquest)
{
    if (conquest.isOpen() && !ui().isQuiet()) return conquest.follow_timer.setCount(1);
    if (ui().isShown(conquest.traits.lobby)) return doReloadDetail(conquest);
    if (conquest.isJoined()) requestWar(conquest);
}

void GuildWarLogic::reqAddInfo()
{
    Question("cq/CQAddInfo").send(keepRanking);
}

void GuildWarLogic::reqAddInfoOnly()
{
    if (gcq_rank_list) Question("cq/CQAddInfo").inBackground().send(keepRanking);
}

void GuildWarLogic::reqGcqRanking()
{
    Question("cq/RankGcqList").with("gcq_id", 1).send([](const Answer& answer) {
        gcq_rank_list = RankingData::read(answer);
        RankingData::load(RankingData::GcqPoints, answer);
    });
}

void GuildWarLogic::reqGuildRanking()
{
    Question("cq/RankGuildList").send([](const Answer& answer) { RankingData::load(RankingData::GcqWins, answer); });
}

void GuildWarLogic::getCqReward()
{
    Action("cq/getCqReward").whenRefused(&GuildWarLogic::reqAddInfo).send([](const Answer& answer) {
        ui().give(answer.gains.all(), RewardFor::Conquest);
        SoundControl::play("get_some");
    });
}
