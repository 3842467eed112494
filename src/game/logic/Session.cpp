// Renews expired sessions, without changing the screen.

#include "game/common/net/Session.h"

#include <vector>

#include "game/Ui.h"
#include "game/common/net/Comm.h"
#include "game/data/Belongings.h"
#include "game/data/PlayerScoped.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildWarLogic.h"
#include "lib/L.h"
#include "platform/Clock.h"
#include "platform/Stage.h"

namespace {

using Sent = std::shared_ptr<Request>;
using Server = Request::Server;

double by_itself_at = 0;     ///< when a question that the client had asked by itself has last caused a login
double found_changes_at = 0; ///< when a login has last shown that the game was continued on another device
Clock::Timer pause;          ///< runs after the chat or the conquest server has refused even a renewed session
Listening next_tap;          ///< begins the login for which background questions wait
std::vector<std::function<void()>> after_login;
const PlayerScoped of_player(by_itself_at, found_changes_at, pause, next_tap, after_login);

XmlUrlLoader& game()
{
    return Comm::channel(Server::Game);
}

/// Returns whether the client may log in by itself. The player may be on another device. If the server allows one
/// session per player, two devices that log in by themselves would end each other's sessions for ever. So the client
/// does it only once after each tap, and minutes after the tap only if the player waits for a war.
bool mayLogIn()
{
    constexpr double longest_pause = 3 * 60'000;

    return Stage::tappedAt() > by_itself_at &&
           (Clock::now() - Stage::tappedAt() < longest_pause || GuildWarLogic::isWarExpected());
}

/// Drops the queued actions that would destroy what the player has done on another device.
void dropOutdated()
{
    for (const Sent& action : Comm::takeWaiting()) {
        if (!action->is_wanted || action->is_wanted()) {
            Comm::send(action);
            continue;
        }
        action->state = Request::State::Ok;
        action->end(true);
        ui().tell(L::g("UI_CONST_MESSAGE_TEXT_MSG_continued_elsewhere"));
    }
}

void renew()
{
    if (game().session() == Session::Renewing) return;
    game().setSession(Session::Renewing);
    GameServer::renewSession([owned_before = Belongings::now()] {
        if (Belongings::now().wereTradedSince(owned_before)) found_changes_at = Clock::now();
        for (const auto& call : std::exchange(after_login, {})) call();
        dropOutdated();
        game().setSession(Session::Valid);
    });
}

/// Renews the session after the next tap. The tap is handled first, because the login shows the loading cover.
void renewAtNextTap()
{
    if (game().session() == Session::Renewing) return;
    game().setSession(Session::Waiting);
    next_tap = Listening(Stage::root(), On::Release, [] {
        Clock::later([] {
            if (game().session() == Session::Waiting) renew();
        });
    });
}

/// Handles a refusal of the game server. The client logs in again, unless the request was refused after a login.
bool repeatAtGame(Request& request)
{
    if (request.cause == Cause::Client && !mayLogIn()) {
        renewAtNextTap();
        return true;
    }
    if (request.cause == Cause::Login || std::exchange(request.was_sent_after_login, true)) {
        game().setSession(Session::Renewing); // the server would refuse the queued actions, too
        GameServer::returnToTitle();
        return false;
    }
    if (request.cause == Cause::Client) by_itself_at = Clock::now();
    renew();
    return true;
}

/// Handles a refusal of the chat or the conquest server. Only the game server knows whether the session has expired, so
/// the client asks it for the player, which renews the session if necessary. Then the client sends the refused request
/// again. If it is refused once more, its server has another reason.
bool repeatElsewhere(Request& request)
{
    constexpr double longest = 10'000;

    if (request.cause == Cause::Login || (request.cause == Cause::Client && pause.pending())) return false;
    if (std::exchange(request.was_sent_after_login, true)) {
        pause = Clock::after(longest, [] {});
        return false;
    }
    XmlUrlLoader& channel = Comm::channel(request.server);
    const Session needed = request.cause == Cause::Client ? Session::Waiting : Session::Renewing;
    if (channel.session() >= needed) return true; // the client has asked already
    channel.setSession(needed);

    const auto goOn = [&channel, needed, is_covered = request.is_covered,
                       is_conquest = request.server == Server::Conquest] {
        if (channel.session() != needed) return; // a more urgent request has asked again
        const auto end = [&channel] { channel.setSession(Session::Valid); };
        if (is_conquest)
            GuildWarLogic::renewSession(is_covered, end); // the conquest server has its own login
        else
            end();
    };
    Question question("player/PlayerInfo");
    if (!request.is_covered) question.withoutCover();
    question.causedBy(request.cause).hidingRefusals().whenRefused(goOn).ifLost(goOn).send(goOn);
    return true;
}

} // namespace

bool repeatAfterLogin(const Sent& request)
{
    if (!GameServer::isIn()) return false;
    return request->server == Server::Game ? repeatAtGame(*request) : repeatElsewhere(*request);
}

bool afterLogin(const std::function<void()>& renewed)
{
    if (game().session() != Session::Renewing) return false;
    after_login.push_back(renewed);
    return true;
}

bool wasContinuedElsewhere(double since)
{
    return found_changes_at > since;
}
