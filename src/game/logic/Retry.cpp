#include "game/logic/Retry.h"

#include <algorithm>

#include "game/Ui.h"
#include "game/common/net/Comm.h"
#include "game/control/MessageControl.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/QuestLogic.h"
#include "lib/L.h"
#include "platform/Clock.h"
#include "platform/Stage.h"

namespace {

using Sent = std::shared_ptr<Request>;

void sendAgain(const Sent& request)
{
    if (request->is_covered) ui().addLoading();
    Comm::requestAgain(request);
}

/// Returns whether the server may have carried out the request, so that sending it again could repeat the action.
/// Servers that support idempotency keys never repeat an action. They send the lost answer again.
bool mayBeDone(const Request& request)
{
    return request.send_time > 0 && GameData::player && !Comm::isIdempotent();
}

/// Asks the player to retry, then sends the request again. If the server may have carried out the action already, first
/// reloads what the player owns and calls `look`, which can cancel the retry.
void askForRetry(const Sent& request, const std::function<void(Request& request)>& look = {})
{
    if (request->is_covered) ui().removeLoading();
    ui().askForRetry(L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO"), [request, look] {
        if (look && mayBeDone(*request))
            GameServer::reloadBeforeActions([request, look] {
                if (!Comm::isIdempotent()) look(*request);
            });
        sendAgain(request);
    });
}

void endWithoutAnswer(Request& request, const Retry::Done& done)
{
    const auto owned_before = request.owned_before;
    request.state = Request::State::Ok;
    request.end(!done);
    if (done) return done(*owned_before);
    if (Belongings::now().wereTradedSince(*owned_before))
        tellDone(L::g("UI_CONNECT_POPUP_TEXT_MSG_DONE"), *owned_before);
}

void takeRefusalAsDone(Request& request, const Retry::Done& done)
{
    request.callback = [first = request.callback, end = request.end, done,
                        owned_before = request.owned_before](const Element& answer) {
        if (!MessageControl::refuses(answer) || MessageControl::endsSession(answer)) return first(answer);
        end(!done);
        if (done) done(*owned_before);
    };
    request.if_lost.follows = [](const Sent& again) { askForRetry(again, [](Request&) {}); };
}

/// The login that renews an expired session.
struct Renewal {
    std::vector<Sent> refused; ///< requests to send again after the login
    bool is_under_way = false;
    double by_itself_at = 0;     ///< when a request that the client had sent by itself has last caused a login
    double found_changes_at = 0; ///< when a login has last shown that the game was continued on another device
    Clock::Timer pause;          ///< runs after the chat or the conquest server has refused even a renewed session
    Listening next_tap;          ///< begins the login for which background requests wait
};
Renewal renewal;
const PlayerScoped of_player(renewal);

/// Returns whether the client may log in by itself. The player may be on another device. If the server allows one
/// session per player, two devices that log in by themselves would end each other's sessions for ever. So the client
/// does it only once after each tap, and minutes after the tap only if the player waits for a war.
bool mayLogIn()
{
    constexpr double longest_pause = 3 * 60'000;

    return Stage::tappedAt() > renewal.by_itself_at &&
           (Clock::now() - Stage::tappedAt() < longest_pause || GuildWarLogic::isWarExpected());
}

/// Keeps a refused request until the session is renewed.
void hold(const Sent& request)
{
    if (request->is_covered) ui().removeLoading(); // the loading cover would hide the login's messages
    request->state = Request::State::Error;        // still unanswered, see `Action::unlessAsked()`
    renewal.refused.push_back(request);
}

/// Sends a request again after a login, unless it would destroy what the player has done on another device.
void repeat(const Sent& request)
{
    if (!request->is_wanted || request->is_wanted()) return Comm::requestAgain(request);
    request->state = Request::State::Ok;
    request->end(true); // removes the loading cover
    ui().tell(L::g("UI_CONST_MESSAGE_TEXT_MSG_continued_elsewhere"));
}

void repeatRefused()
{
    if (renewal.is_under_way) return;
    std::vector<Sent> of_conquest;
    for (const Sent& each : std::exchange(renewal.refused, {})) {
        if (each->is_covered) ui().addLoading();
        if (each->server == Request::Server::Conquest)
            of_conquest.push_back(each);
        else
            repeat(each);
    }
    // The conquest server has its own login. Log in only once: another login could end the session of the first one.
    if (!of_conquest.empty())
        GuildWarLogic::renewSession([of_conquest] { std::ranges::for_each(of_conquest, Comm::requestAgain); });
}

void renewSession()
{
    if (renewal.refused.empty() || std::exchange(renewal.is_under_way, true)) return;
    GameServer::renewSession([owned_before = Belongings::now()] {
        renewal.is_under_way = false;
        if (Belongings::now().wereTradedSince(owned_before)) renewal.found_changes_at = Clock::now();
        repeatRefused();
    });
}

/// Renews the session after the next tap. The tap is handled first, because the login shows the loading cover.
void renewAtNextTap()
{
    renewal.next_tap = Listening(Stage::root(), On::Release, [] { Clock::later(renewSession); });
}

/// Called when the chat or the conquest server says that the session has expired. Only the game server knows whether
/// that is true, so the client asks it for the player. If it refuses, too, the session is renewed. Then the request is
/// sent again. If it is refused once more, its server has another reason.
bool repeatAfterQuestion(const Sent& request)
{
    constexpr double pause = 10'000;

    if (request->is_of_login || (request->is_in_background && renewal.pause.pending())) return false;
    if (std::exchange(request->was_sent_after_login, true)) {
        renewal.pause = Clock::after(pause, [] {});
        return false;
    }
    const auto isSame = [&](const Sent& held) { return held->page == request->page; };
    if (request->is_in_background && std::ranges::any_of(renewal.refused, isSame)) return true; // one is enough
    hold(request);
    request->state = Request::State::Held; // so that the player's chat lines stay in order
    if (renewal.is_under_way) return true;
    Question question("player/PlayerInfo");
    if (request->is_in_background) question.byItself();
    if (!request->is_covered) question.withoutCover();
    question.hidingRefusals().whenRefused(repeatRefused).ifLost(repeatRefused).send(repeatRefused);
    return true;
}

} // namespace

IfLost Retry::unlessDone(Done done, Proof proof)
{
    const auto look = [done = std::move(done), proof](Request& request) {
        if ((Belongings::now().*proof)(*request.owned_before)) endWithoutAnswer(request, done);
    };
    return {.follows = [look](const Sent& request) { askForRetry(request, look); }, .compares = true};
}

IfLost Retry::untilRefused(Done done)
{
    const bool compares = bool(done);
    const auto look = [done = std::move(done)](Request& request) { takeRefusalAsDone(request, done); };
    return {.follows = [look](const Sent& request) { askForRetry(request, look); }, .compares = compares};
}

IfLost Retry::ifWanted()
{
    return {.follows = [](const Sent& request) {
        if (!mayBeDone(*request)) return askForRetry(request);
        if (request->is_covered) ui().removeLoading();
        ui().ask(L::g("UI_CONNECT_POPUP_TEXT_MSG_AGAIN"), [request] { sendAgain(request); });
    }};
}

IfLost Retry::always()
{
    return {.follows = [](const Sent& request) { askForRetry(request); }};
}

bool repeatAfterLogin(const std::shared_ptr<Request>& request)
{
    if (!GameServer::isIn()) return false;
    if (request->server != Request::Server::Game) return repeatAfterQuestion(request);
    const bool can_wait = request->is_in_background && !mayLogIn();
    const bool was_in_vain = !can_wait && (request->is_of_login || std::exchange(request->was_sent_after_login, true));
    if (!was_in_vain) hold(request);
    request->send_time = 0; // as if never sent, because a refused request wasn't carried out
    // The session has expired, so the queued actions have to wait for the new login. Only requests that belong to the
    // login itself are sent immediately.
    if (request->takesTurn()) {
        for (const Sent& next : Comm::takeWaiting())
            if (next->is_of_login)
                Comm::requestAgain(next);
            else
                hold(next);
    }
    if (was_in_vain) return GameServer::returnToTitle(), false;
    if (can_wait) {
        renewAtNextTap();
    } else {
        if (request->is_in_background) renewal.by_itself_at = Clock::now();
        renewSession();
    }
    return true;
}

bool wasContinuedElsewhere(double since)
{
    return renewal.found_changes_at > since;
}

void tellDone(const std::string& words, const Belongings& owned_before)
{
    const Gains gains = Belongings::now().gainsSince(owned_before);
    ui().tell(words, *gains.all(), QuestLogic::showQuestPop);
    ui().levelUp(gains);
}
