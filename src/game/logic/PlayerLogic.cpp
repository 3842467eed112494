#include "game/logic/PlayerLogic.h"

#include "game/Setting.h"
#include "game/Ui.h"
#include "game/common/InterDevice.h"
#include "game/common/net/Comm.h"
#include "game/common/net/Session.h"
#include "game/control/GameVarControl.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/RankingData.h"
#include "game/data/Refresh.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "game/logic/CashLogic.h"
#include "game/logic/ClanLogic.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/LoginServer.h"
#include "game/logic/QuestLogic.h"
#include "game/logic/RaidLogic.h"
#include "lib/L.h"
#include "lib/Log.h"
#include "platform/Animation.h"
#include "platform/Http.h"

std::string PlayerLogic::agreement1, PlayerLogic::agreement2;
bool PlayerLogic::isVell = false;
const PlayerScoped of_player(PlayerLogic::isVell);

namespace {

void fetchTerms(const std::string& address, std::string& text, const Then<>& loaded)
{
    Http::get(address, [address, &text, loaded](const HttpAnswer& answer) {
        if (!answer.ok) return Log::e("[terms]", answer.reason, Http::withoutSecrets(address));
        text = answer.body;
        const bool both = !PlayerLogic::agreement1.empty() && !PlayerLogic::agreement2.empty();
        if (both) loaded();
    });
}

} // namespace

void PlayerLogic::reqPlayerInfo()
{
    Question("player/PlayerInfo").inBackground().send();
}

void PlayerLogic::reqDailyUpdate()
{
    Comm::outdateAnswers(); // they may describe the last day
    QuestLogic::loadQuestList(false);
    reqPlayerInfo();
    reqTimerReset(); // for the day's taxes and free summons
    reqPlayerGcqInfo();
    refresh(Refresh::Draws);
    HeroLogic::doReqPubEventOnly();
    CashLogic::reqPremiumOnly();
    if (Setting::IS_OSTREL) ClanLogic::reqClanInfoOnly(); // the fan clan, whose streamer checks in once a day
    // A new month begins with new rankings.
    GuildWarLogic::reqAddInfoOnly();
    RaidLogic::raidPlayerInfo();
    isVell = false;
}

void PlayerLogic::reqTimerReset()
{
    Question("player/TimerReset").inBackground().send();
}

void PlayerLogic::reqPlayerGcqInfo()
{
    Question("player/PlayerGcqInfo").inBackground().storing({.replaces = {"player_gcq"}}).send();
}

void PlayerLogic::requestHeroRanking()
{
    Question("hero/RankList").send([](const Answer& answer) { RankingData::load(RankingData::Heroes, answer); });
}

void PlayerLogic::requestGuildRanking()
{
    Question("guild/RankList").send([](const Answer& answer) { RankingData::load(RankingData::Guilds, answer); });
}

void PlayerLogic::shotNotice()
{
    if (std::exchange(GameVarControl::notice_chk, true)) return;
    InterDevice::call_tapjoy_show_placement_list.update({"notice1", "notice2", "notice3", "notice4"});
}

void PlayerLogic::reqAgreement(Then<> loaded)
{
    fetchTerms(LoginServer::term_url1, agreement1, loaded);
    fetchTerms(LoginServer::term_url2, agreement2, loaded);
}

void PlayerLogic::doGameLeave()
{
    // After a lost answer, send the request again in any case. By default, the client would log in first, which may
    // create a new account, and would take every change of the game for the effect of the request.
    // But if the player has gone on with another device since then, they may want to keep the account. An account
    // without a name was only created by a login.
    const auto isWanted = [times = timesContinuedElsewhere()] {
        return timesContinuedElsewhere() == times || GameData::player->name.empty();
    };
    Action("auth/GameLeave").ifLost(Retry::WhileWanted).onlyIf(isWanted).send([] {
        constexpr int farewell = 120; // frames until the confirmation appears
        // Send nothing more, and drop a login that is under way: from now on, a login would create a new account.
        Comm::reset();
        Comm::channel(Request::Server::Game).setSession(Session::Closed);
        LoginServer::resetTerm();
        (Setting::IS_OSTREL ? InterDevice::call_ostrel_unregister : InterDevice::call_mirrin_unregister).update();
        ui().addLoading();
        afterFrames(farewell, [] {
            ui().removeLoading();
            ui().tell(L::g("UI_PLAYER_LOGIC_TEXT_SIMPLE_POPUP_GAME_LEFT"), [] { InterDevice::goto_shutdown.update(); });
        });
    });
}
