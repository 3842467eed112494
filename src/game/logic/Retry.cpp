// Decides what follows if the answer to a request is lost.

#include "game/common/net/Retry.h"

#include "game/Ui.h"
#include "game/common/net/Comm.h"
#include "game/data/Belongings.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/logic/GameServer.h"
#include "lib/L.h"

namespace {

using Sent = std::shared_ptr<Request>;

/// Returns whether sending the request again could repeat the action. Servers that support idempotency keys never
/// repeat an action. They send the lost answer again.
bool couldRepeat(const Request& request)
{
    return request.may_be_done && GameData::player && !Comm::isIdempotent();
}

/// Ends the request without an answer.
void end(Request& request, Outcome outcome)
{
    request.state = Request::State::Ended;
    request.ended(outcome, {});
}

/// Ends the request if what the player owns shows that the server has carried it out.
void endIfDone(Request& request)
{
    if (!request.owned_before || request.retry == Retry::UntilRefused || Comm::isIdempotent()) return;
    const Belongings now = Belongings::now(), &before = *request.owned_before;
    const bool is_done = request.retry == Retry::UnlessWon ? now.haveWonSince(before) : now.haveChangedSince(before);
    if (is_done) return end(request, Outcome::Done);
    request.may_be_done = false; // the next comparison starts from now: points that come back would hide the price
}

/// Sends the request again, because the player has tapped "retry".
void retry(const Sent& request)
{
    const bool is_safe = request->retry == Retry::Always || request->retry == Retry::WhileWanted;
    if (!is_safe && couldRepeat(*request)) GameServer::reloadBeforeActions([request] { endIfDone(*request); });
    request->is_covered = true; // from now on, the player waits for it
    Comm::send(request);
}

} // namespace

void retryOrEnd(const Sent& request)
{
    constexpr double pause = 5000;

    const auto again = [request] { Comm::send(request); };
    if (request->retry == Retry::Never)
        end(*request, Outcome::Lost);
    else if (request->retry == Retry::Later)
        PlayerScoped::later(again, pause);
    else if (request->retry == Retry::IfAgreed && couldRepeat(*request))
        ui().ask(L::g("UI_CONNECT_POPUP_TEXT_MSG_AGAIN"), again);
    else
        ui().askForRetry(
            L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO"), [=] { retry(request); }, request->may_be_done);
}
