#include "game/logic/Retry.h"

#include "game/Ui.h"
#include "game/common/net/Comm.h"
#include "game/control/MessageControl.h"
#include "game/data/GameData.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/logic/QuestLogic.h"
#include "lib/L.h"

namespace {

using Sent = std::shared_ptr<Request>;

/// Returns whether the server may have carried out the request, so that sending it again could repeat the action.
/// Servers that support idempotency keys never repeat an action. They send the lost answer again.
bool mayBeDone(const Request& request)
{
    return request.may_be_done && GameData::player && !Comm::isIdempotent();
}

/// Reloads the game after the answer to a retry, if the player has gone on with another device before the retry. A
/// server that supports idempotency keys may only repeat the lost answer, which is outdated then.
void reloadIfOutdated(Request& request)
{
    if (!request.owned_before || !request.may_be_done) return;
    request.callback = [&request, owned_before = request.owned_before, stored = request.callback](const auto& answer) {
        stored(answer);
        if (Comm::isIdempotent() && request.owned_before->haveChangedSince(*owned_before)) GameServer::renewGame();
    };
}

/// Asks the player to retry, then sends the request again. If the server may have carried out the action already, first
/// reloads what the player owns and calls `look`, which can cancel the retry.
void askForRetry(const Sent& request, const std::function<void(Request& request)>& look = {})
{
    const auto retry = [request, look] {
        if (look && mayBeDone(*request))
            GameServer::reloadBeforeActions([request, look] {
                if (!Comm::isIdempotent()) look(*request);
            });
        reloadIfOutdated(*request);
        request->is_covered = true; // from now on, the player waits for it
        Comm::send(request);
    };
    ui().askForRetry(L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO"), retry, request->may_be_done);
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
        if (!MessageControl::refuses(answer)) return first(answer);
        end(!done);
        if (done) done(*owned_before);
    };
    request.if_lost.follows = [](const Sent& again) { askForRetry(again, [](Request&) {}); };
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
        ui().ask(L::g("UI_CONNECT_POPUP_TEXT_MSG_AGAIN"), [request] { Comm::send(request); });
    }};
}

IfLost Retry::always()
{
    return {.follows = [](const Sent& request) { askForRetry(request); }};
}

void tellDone(const std::string& words, const Belongings& owned_before)
{
    const Gains gains = Belongings::now().gainsSince(owned_before);
    ui().tell(words, *gains.all(), QuestLogic::showQuestPop);
    ui().levelUp(gains);
}
