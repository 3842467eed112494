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
#include "game/data/MirrinPlayer.h"
#include "game/data/PlayerScoped.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "game/logic/PlayerLogic.h"
#include "platform/Clock.h"

int GuildWarLogic::cq_type = GuildConquest;
RemainTimer GuildWarLogic::refresh_guildwar;
std::optional<RankingData::List> GuildWarLogic::gcq_rank_list;
const PlayerScoped of_player(GuildWarLogic::cq_type, GuildWarLogic::refresh_guildwar, GuildWarLogic::gcq_rank_list);

namespace {

constexpr auto conquest = Request::Server::Conquest;

Clock::Timer next_resume;
const PlayerScoped of_resume(next_resume);

int kindOf(const GuildWarMain&)
{
    return GuildWarLogic::GuildConquest;
}

int kindOf(const Gcq3Main&)
{
    return GuildWarLogic::PersonalConquest;
}

/// Creates a question to the conquest server about a kind of war.
Question ask(const std::string& path, int kind)
{
    Question question(path, conquest);
    question.with("type", kind);
    return question;
}

template <class War>
Question askForLobby(const War& war)
{
    const int kind = kindOf(war);
    return ask(kind == GuildWarLogic::PersonalConquest ? "pre3/Detail" : "pre/Detail", kind);
}

/// Creates an action of the lobby. If the server refuses it, the lobby may be outdated, and is reloaded.
Action act(const std::string& path, int kind)
{
    return Action(path, conquest).with("type", kind).whenRefused(&GuildWarLogic::doReloadDetail);
}

/// Creates the request that logs in at the conquest server.
Question login(int kind)
{
    const std::string path = "temp/pre_doAuth?id=" + std::to_string(GameData::player->id);
    if (kind == GuildWarLogic::ClanWar) return Question(path, conquest);
    if (!Setting::IS_MIRRIN) return ask(path, kind);
    Question question = ask("pre/doAuth", kind);
    question.with("uid", MirrinPlayer::user_id);
    return question;
}

template <class War>
bool isMatched(const War& war)
{
    return war.getState() == EntryState::Matched || war.getState() == EntryState::Running;
}

/// Calls the player to a war that has begun, because they may have left the lobby. If the player is in a battle or
/// reads a popup, calls again after it. First waits for the end of the loading cover, because the town or a battle may
/// follow.
template <class War>
void callTo(War& war)
{
    constexpr double pause = 200;
    if (!war.isOpen() || war.called_id == war.cq_id) return;
    if (ui().isLoading()) return PlayerScoped::later([&war] { callTo(war); }, pause);
    if (!ui().callToWar(kindOf(war))) return war.follow_timer.setCount(1);
    war.called_id = war.cq_id;
}

/// Loads the current war, then calls `then`, for example to open the lobby. If the answer is lost, calls `then` anyway
/// and tries again after two seconds.
template <class War>
void requestWar(War& war, const Then<>& then = {})
{
    constexpr int soon = 2, pause = 10;
    Question question = ask("cq/Info", kindOf(war));
    if (!then) question.inBackground();
    const auto lost = [&war, then] {
        then();
        war.follow_timer.setCount(soon);
    };
    question.unchecked().ifLost(lost).send([&war, then](const Answer& answer) {
        const bool is_refused = MessageControl::endsSession(answer); // even after a new login
        if (is_refused || (war.getState() == EntryState::Queued && !war.isOpen())) war.follow_timer.setCount(pause);
        if (is_refused) return then();
        if (!CQMessageControl::isSuccess(answer)) return;
        war.updateCQInfo(answer);
        then();
        callTo(war);
    });
}

/// Requests the joined war at the end of a countdown. If the war is open, first waits until the player can be called:
/// the war may be over then.
template <class War>
void follow(War& war)
{
    if (war.isOpen() && !ui().isQuiet())
        war.follow_timer.setCount(1);
    else
        requestWar(war);
}

/// Logs in at the conquest server. Calls `entered` after the data of the lobby is loaded.
template <class War>
void enter(War& war, const Then<>& entered)
{
    login(kindOf(war)).send([&war, entered] {
        askForLobby(war).send([&war, entered](const Answer& answer) {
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

/// Reloads the lobby now, and then every ten seconds until the opponents are known.
template <class War>
void refresh(War& war)
{
    GuildWarLogic::keepFresh();
    askForLobby(war).inBackground().send([&war](const Answer& answer) {
        take(war, answer);
        const bool is_shown = GuildWarLogic::cq_type == kindOf(war); // the player may have opened another lobby
        if (is_shown && isMatched(war)) GuildWarLogic::refresh_guildwar.setCount(0);
    });
}

/// Reloads the number of conquests that the player or the guild can still join today. Joining the queue lowers this
/// number, and leaving the queue raises it again.
void countJoins(bool is_personal)
{
    Comm::outdateAnswers(); // the queue belongs to another channel
    if (is_personal)
        PlayerLogic::reqPlayerGcqInfo();
    else
        GuildWarLogic::reqAddInfo();
}

} // namespace

void GuildWarLogic::doAuth(Then<> entered)
{
    enter(GameData::guildwar, entered);
}

void GuildWarLogic::doAuthClan(Then<> entered)
{
    login(ClanWar).send([entered] {
        Question("pre2/Detail", conquest).send([entered](const Answer& answer) {
            ClanData::updateWar(answer);
            entered();
        });
    });
}

void GuildWarLogic::doAuthGcq3(Then<> entered)
{
    enter(GameData::gcq3Main, entered);
}

void GuildWarLogic::renewSession(Then<> renewed)
{
    login(cq_type).entersTheGame().withoutCover().hidingRefusals().whenRefused(renewed).ifLost(renewed).send(renewed);
}

void GuildWarLogic::resume(int pause)
{
    if (!CQComm::hasCQ()) return;
    const auto later = [pause] { next_resume = Clock::after(pause * 1000, [pause] { resume(2 * pause); }); };
    const auto look = [later](auto& war) {
        askForLobby(war).inBackground().ifLost(later).send([&war](const Answer& answer) { take(war, answer); });
    };
    login(cq_type).inBackground().ifLost(later).send([look] {
        look(GameData::guildwar);
        look(GameData::gcq3Main);
    });
}

bool GuildWarLogic::isWarExpected()
{
    const auto is_joined = [](const auto& war) { return war.getState() == EntryState::Queued || isMatched(war); };
    return is_joined(GameData::guildwar) || is_joined(GameData::gcq3Main);
}

void GuildWarLogic::keepFresh(int pause)
{
    refresh_guildwar.setCount(pause);
}

void GuildWarLogic::doReloadDetail()
{
    if (cq_type == GuildConquest) refresh(GameData::guildwar);
    if (cq_type == PersonalConquest) refresh(GameData::gcq3Main);
}

void GuildWarLogic::doReloadClanDetail()
{
    keepFresh();
    Question("pre2/Detail", conquest).inBackground().send(&ClanData::updateWar);
}

void GuildWarLogic::doJoin()
{
    const auto schedule = GameData::guildwar.chkGcqMain();
    if (!schedule) return;
    act("pre/doJoin", GuildConquest).with("gcq_id", schedule->id).send([](const Answer& answer) {
        take(GameData::guildwar, answer);
        countJoins(false);
    });
}

void GuildWarLogic::doJoinGcq3()
{
    const auto schedule = GameData::gcq3Main.chkGcq3Main();
    if (!schedule) return;
    act("pre3/doJoin", PersonalConquest).with("gcq_id", schedule->id).send([](const Answer& answer) {
        take(GameData::gcq3Main, answer);
        countJoins(true);
    });
}

void GuildWarLogic::onLeave()
{
    act("pre/doLeave", cq_type).send([is_personal = cq_type == PersonalConquest](const Answer& answer) {
        if (is_personal)
            GameData::gcq3Main.setData(answer);
        else
            GameData::guildwar.setData(answer);
        countJoins(is_personal);
    });
}

void GuildWarLogic::getGcqMainInfo()
{
    Question("cq/GcqInfo").inBackground().storing({.replaces = {"gcq_main_list"}, .checks_quests = false}).send();
}

void GuildWarLogic::getGcq3MainInfo()
{
    Question("gcq3/Gcq3Info").inBackground().storing({.replaces = {"gcq3_main_list"}, .checks_quests = false}).send();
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
        ui().give(answer.gains.all(), RewardFor::Conquest);
        SoundControl::play("get_some");
    });
}
