#include "game/logic/GuildWarLogic.h"

#include "game/Setting.h"
#include "game/Ui.h"
#include "game/common/SoundControl.h"
#include "game/common/net/Comm.h"
#include "game/control/MessageControl.h"
#include "game/cq/control/CQMessageControl.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/GcqData.h"
#include "game/data/GuildData.h"
#include "game/data/MirrinPlayer.h"
#include "game/data/PlayerScoped.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"
#include "platform/Clock.h"
#include "platform/Stage.h"

int GuildWarLogic::cq_type = GuildConquest;
RemainTimer GuildWarLogic::refresh_guildwar;
std::optional<RankingData::List> GuildWarLogic::gcq_rank_list;
const PlayerScoped of_player(GuildWarLogic::cq_type, GuildWarLogic::refresh_guildwar, GuildWarLogic::gcq_rank_list);

namespace {

using Loaded = std::function<void(const Answer& answer)>;

Parameters ofKind(Parameters parameters = {}, int kind = GuildWarLogic::cq_type)
{
    parameters.add("type", std::to_string(kind));
    return parameters;
}

int kindOf(const GuildWarMain&)
{
    return GuildWarLogic::GuildConquest;
}

int kindOf(const Gcq3Main&)
{
    return GuildWarLogic::PersonalConquest;
}

/// Returns the request, with its parameters, that logs in at the conquest server.
std::pair<std::string, Parameters> login()
{
    const bool is_clan_war = GuildWarLogic::cq_type == GuildWarLogic::ClanWar;
    if (Setting::IS_MIRRIN && !is_clan_war) return {"pre/doAuth", ofKind({{"uid", MirrinPlayer::user_id}})};
    return {"temp/pre_doAuth?id=" + std::to_string(GameData::player->id), is_clan_war ? Parameters() : ofKind()};
}

/// Renews the sessions of both servers. `question` asks the game server for the player, which renews its session.
void renewSessions(Action& question, bool is_covered, const Then<>& renewed)
{
    question.send([=] {
        if (is_covered) ui().addLoading();
        const auto answered = [=] {
            if (is_covered) ui().removeLoading();
            renewed();
        };
        const auto& [path, who] = login();
        CQComm::requestCQ(
            path, [answered](const Answer&) { answered(); }, who, answered);
    });
}

/// Sends a request and shows the loading cover. If the session has ended, renews it and sends the request once more. If
/// the server refuses an action, reloads the lobby, because the lobby may be outdated.
void ask(const std::string& page, const Parameters& parameters, const Loaded& loaded,
         Request::Kind kind = Request::Kind::Asks, bool is_second = false)
{
    ui().addLoading();
    const auto answered = [=](const Answer& answer) {
        ui().removeLoading();
        if (MessageControl::endsSession(answer) && !is_second) {
            Question question("player/PlayerInfo");
            return renewSessions(question, true, [=] { ask(page, parameters, loaded, kind, true); });
        }
        const auto closed = [kind] {
            if (kind == Request::Kind::Acts) GuildWarLogic::doReloadDetail();
        };
        if (MessageControl::checkMessage(answer, false, closed)) loaded(answer);
    };
    const auto failed = [] {
        ui().removeLoading();
        ui().tell(L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO"));
    };
    CQComm::requestCQ(page, answered, parameters, failed, kind);
}

void act(const std::string& page, const Parameters& parameters, const Loaded& loaded)
{
    ask(page, parameters, loaded, Request::Kind::Acts);
}

template <class War>
bool isMatched(const War& war)
{
    return war.getState() == EntryState::Matched || war.getState() == EntryState::Running;
}

/// Returns whether the player waits for a war or its gate, probably without touching the screen.
bool isWarExpected()
{
    const auto is_joined = [](const auto& war) { return war.getState() == EntryState::Queued || isMatched(war); };
    return is_joined(GameData::guildwar) || is_joined(GameData::gcq3Main);
}

double renewed_at = 0; ///< when the client last renewed the sessions without a tap
const PlayerScoped of_session(renewed_at);

/// Returns whether the answer says that the session has ended. If so, renews the session. The caller has to ask again
/// later.
bool hasToWaitForSession(const Answer& answer)
{
    if (!MessageControl::endsSession(answer)) return false;
    Question question("player/PlayerInfo");
    // Only once after each tap: the player may be on another device, and both would end each other's sessions for ever.
    const bool may_log_in = isWarExpected() && Stage::tappedAt() > renewed_at;
    may_log_in ? question.withoutCover().hidingRefusals().ifLost([] {}) : question.inBackground();
    renewSessions(question, false, [may_log_in] {
        if (may_log_in) renewed_at = Clock::now();
    });
    return true;
}

/// Calls the player to a war that has begun, because they may have left the lobby. If the player is in a battle or
/// reads a popup, calls again after it.
template <class War>
void callTo(War& war)
{
    if (!war.isOpen() || war.called_id == war.cq_id) return;
    if (!ui().callToWar(kindOf(war))) return war.follow_timer.setCount(1);
    war.called_id = war.cq_id;
}

/// Loads the current war, then calls `then`, for example to open the lobby. If the answer is lost, calls `then` anyway
/// and tries again after two seconds.
template <class War>
void requestWar(War& war, const Then<>& then = {})
{
    constexpr int soon = 2, pause = 10;
    const auto loaded = [&war, then](const Answer& answer) {
        const bool has_to_wait = hasToWaitForSession(answer), was_open = war.isOpen();
        if (has_to_wait || (war.getState() == EntryState::Queued && !was_open)) war.follow_timer.setCount(pause);
        if (has_to_wait) return then();
        if (!CQMessageControl::isSuccess(answer)) return;
        war.updateCQInfo(answer);
        then();
        callTo(war);
    };
    CQComm::requestCQ("cq/Info", loaded, ofKind({}, kindOf(war)), [&war, then] {
        then();
        war.follow_timer.setCount(soon);
    });
}

/// Requests the joined war at the end of a countdown. If the war is open, first waits until the player can be called:
/// the war may be over then.
template <class War>
void follow(War& war)
{
    war.isOpen() && !ui().isQuiet() ? war.follow_timer.setCount(1) : requestWar(war);
}

/// Logs in at the conquest server. Calls `entered` after the data of the lobby is loaded.
template <class War>
void enter(War& war, const char* detail, const Then<>& entered)
{
    const auto& [path, who] = login();
    ask(path, who, [&war, detail, entered](const Answer&) {
        ask(detail, ofKind(), [&war, entered](const Answer& answer) {
            war.setData(answer);
            if (isMatched(war))
                requestWar(war, entered);
            else
                entered();
        });
    });
}

template <class War>
void take(War& war, const Answer& answer)
{
    war.setData(answer);
    if (isMatched(war)) requestWar(war);
}

/// Reloads the number of conquests that the player or the guild can still join today. Joining the queue lowers this
/// number, and leaving the queue raises it again.
void countJoins(bool is_personal)
{
    Comm::outdateAnswers(); // the queue belongs to another channel
    is_personal ? PlayerLogic::reqPlayerGcqInfo() : GuildWarLogic::reqAddInfo();
}

/// Reloads the lobby now, and then every ten seconds until the opponents are known.
template <class War>
void refresh(War& war, const char* detail)
{
    const auto loaded = [&war](const Answer& answer) {
        if (hasToWaitForSession(answer)) return GuildWarLogic::keepFresh();
        if (!MessageControl::checkMessage(answer)) return;
        take(war, answer);
        if (!isMatched(war)) GuildWarLogic::keepFresh();
    };
    CQComm::requestCQ(detail, loaded, ofKind(), [] { GuildWarLogic::keepFresh(); });
}

} // namespace

void GuildWarLogic::doAuth(Then<> entered)
{
    cq_type = GuildConquest;
    enter(GameData::guildwar, "pre/Detail", entered);
}

void GuildWarLogic::doAuthClan(Then<> entered)
{
    cq_type = ClanWar;
    const auto& [path, who] = login();
    ask(path, who, [entered](const Answer&) {
        ask("pre2/Detail", {}, [entered](const Answer& answer) {
            ClanData::updateWar(answer);
            entered();
        });
    });
}

void GuildWarLogic::doAuthGcq3(Then<> entered)
{
    cq_type = PersonalConquest;
    enter(GameData::gcq3Main, "pre3/Detail", entered);
}

void GuildWarLogic::resume()
{
    constexpr int pause = 10;
    const auto look = [](auto& war, const char* detail) {
        const auto loaded = [&war](const Answer& answer) {
            if (CQMessageControl::isSuccess(answer)) take(war, answer);
        };
        CQComm::requestCQ(detail, loaded, ofKind({}, kindOf(war)), [&war] { war.follow_timer.setCount(pause); });
    };
    const auto entered = [look](const Answer&) {
        look(GameData::guildwar, "pre/Detail");
        look(GameData::gcq3Main, "pre3/Detail");
    };
    const auto& [path, who] = login();
    CQComm::requestCQ(path, entered, who, [] { PlayerScoped::later(&GuildWarLogic::resume, pause * 1000); });
}

void GuildWarLogic::keepFresh(int pause)
{
    refresh_guildwar.setCount(pause);
}

void GuildWarLogic::doReloadDetail()
{
    if (cq_type == GuildConquest) refresh(GameData::guildwar, "pre/Detail");
    if (cq_type == PersonalConquest) refresh(GameData::gcq3Main, "pre3/Detail");
}

void GuildWarLogic::doReloadClanDetail()
{
    const auto loaded = [](const Answer& answer) {
        if (hasToWaitForSession(answer)) return keepFresh();
        if (!MessageControl::checkMessage(answer)) return;
        ClanData::updateWar(answer);
        keepFresh();
    };
    CQComm::requestCQ("pre2/Detail", loaded, {}, [] { keepFresh(); });
}

void GuildWarLogic::doJoin()
{
    const auto schedule = GameData::guildwar.chkGcqMain();
    if (!schedule) return;
    act("pre/doJoin", ofKind({{"gcq_id", std::to_string(schedule->id)}}), [](const Answer& answer) {
        take(GameData::guildwar, answer);
        countJoins(false);
    });
}

void GuildWarLogic::doJoinGcq3()
{
    const auto schedule = GameData::gcq3Main.chkGcq3Main();
    if (!schedule) return;
    act("pre3/doJoin", ofKind({{"gcq_id", std::to_string(schedule->id)}}), [](const Answer& answer) {
        take(GameData::gcq3Main, answer);
        countJoins(true);
    });
}

void GuildWarLogic::onLeave()
{
    act("pre/doLeave", ofKind(), [is_personal = cq_type == PersonalConquest](const Answer& answer) {
        is_personal ? GameData::gcq3Main.setData(answer) : GameData::guildwar.setData(answer);
        countJoins(is_personal);
    });
}

void GuildWarLogic::getGcqMainInfo()
{
    Question("cq/GcqInfo").inBackground().send([](const Answer& answer) {
        GameData::update(answer, {.replaces = {"gcq_main_list"}, .checks_quests = false});
    });
}

void GuildWarLogic::getGcq3MainInfo()
{
    Question("gcq3/Gcq3Info").inBackground().send([](const Answer& answer) {
        GameData::update(answer, {.replaces = {"gcq3_main_list"}, .checks_quests = false});
    });
}

void GuildWarLogic::reqCQinfoData()
{
    follow(GameData::guildwar);
}
void GuildWarLogic::reqCQ3infoData()
{
    follow(GameData::gcq3Main);
}

void GuildWarLogic::reqAddInfo()
{
    Question("cq/CQAddInfo").send([](const Answer& answer) {
        if (answer.child("rank_list")) gcq_rank_list = RankingData::read(answer);
        GameData::player->updatePlayerRank(answer);
        GuildData::updatGuildOnly(answer);
    });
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
        GameData::player->updatePlayerRank(answer);
        const Gains gains = GameData::update(answer);
        ui().give(gains.all(), RewardFor::Conquest);
        SoundControl::play("get_some");
    });
}
