// Renews expired sessions, without changing the screen.

#include "game/common/net/Session.h"

#include <array>

#include "game/Ui.h"
#include "game/common/net/Comm.h"
#include "game/data/Belongings.h"
#include "game/data/PlayerScoped.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildWarLogic.h"
#include "platform/Clock.h"
#include "platform/Stage.h"

namespace {

using Server = Request::Server;

double by_itself_at = 0;            ///< when a question that the client had asked by itself has last caused a login
int times_continued = 0;            ///< see `timesContinuedElsewhere()`
Listening next_tap;                 ///< begins the login for which background questions wait
Clock::Timer next_try;              ///< begins the login again after an answer was lost
std::array<Clock::Timer, 3> pauses; ///< by server; run after the chat or the conquest has refused a renewed session
const PlayerScoped of_player(by_itself_at, times_continued, next_tap, next_try, pauses);

XmlUrlLoader& game()
{
    return Comm::channel(Server::Game);
}

/// Returns whether the player has touched this device in the last minutes, or waits for a war. Otherwise, they may be
/// on another device.
bool isPlayerHere()
{
    constexpr double longest_pause = 3 * 60'000;

    return Clock::now() - Stage::tappedAt() < longest_pause || GuildWarLogic::isWarExpected();
}

/// Returns whether the client may log in by itself. If the server allows one session per player, two devices that log
/// in by themselves would end each other's sessions for ever. So the client does it only once after each tap.
bool mayLogIn()
{
    return Stage::tappedAt() > by_itself_at && isPlayerHere();
}

void renewLater();

/// Logs in again. If this fails, asks the player to retry, or leads them to the title. If they aren't waiting for the
/// login, calls `renewLater()` instead.
void renew(bool is_awaited)
{
    game().setSession(Session::Renewing);
    const auto entered = [](const Belongings& owned_before) {
        if (Belongings::now().wereTradedSince(owned_before)) {
            ++times_continued;
            // Ignore a tap that is under way or follows at once: the player still sees the outdated screen.
            Stage::drag();
            Stage::changedUnderFinger();
        }
        game().setSession(Session::Valid);
    };
    GameServer::renewSession(entered, is_awaited ? GameServer::Callback() : renewLater);
}

/// Renews the session after the next tap. The tap is handled first, because its requests are more urgent.
void renewAtNextTap()
{
    game().setSession(Session::Waiting);
    next_tap = Listening(Stage::root(), On::Release, [] {
        Clock::later([] {
            if (game().session() == Session::Waiting) renew(false);
        });
    });
}

/// Logs in again a few seconds later, or after the next tap if the player may have left.
void renewLater()
{
    constexpr double pause = 5000;

    game().setSession(Session::Waiting);
    next_try = Clock::after(pause, [] {
        if (game().session() != Session::Waiting) return;
        if (!isPlayerHere()) return renewAtNextTap();
        if (ui().waitsForRetry()) return renewLater(); // until the popup closes, no login can succeed
        renew(false);
    });
}

/// Handles a refusal of the game server.
bool repeatAtGame(Request& request)
{
    if (request.cause == Cause::Client && !mayLogIn()) {
        renewAtNextTap();
        return true;
    }
    if (std::exchange(request.has_caused_login, true)) return false;
    if (request.cause == Cause::Client) by_itself_at = Clock::now();
    renew(request.is_covered);
    return true;
}

/// Handles a refusal of the chat or the conquest server. Only the game server knows whether the session has expired, so
/// the client asks it for the player, which renews the session if necessary.
bool repeatElsewhere(Request& request)
{
    constexpr double longest = 10'000;

    XmlUrlLoader& channel = Comm::channel(request.server);
    const Session needed = request.cause == Cause::Client ? Session::Waiting : Session::Renewing;
    if (request.cause == Cause::Client && pauses[int(request.server)].pending()) return false;
    if (std::exchange(request.has_caused_login, true)) {
        pauses[int(request.server)] = Clock::after(longest, [] {});
        return false;
    }
    channel.setSession(needed);

    const auto goOn = [&channel, needed, is_covered = request.is_covered,
                       is_conquest = request.server == Server::Conquest] {
        const auto end = [&channel, needed] {
            if (channel.session() == needed) channel.setSession(Session::Valid);
        };
        if (channel.session() != needed) return; // a more urgent request has asked again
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

bool repeatAfterLogin(Request& request)
{
    if (!Comm::channel(request.server).maySend(request)) return true; // a renewal is under way or planned
    return request.server == Server::Game ? repeatAtGame(request) : repeatElsewhere(request);
}

void renewAfterFailedReload()
{
    if (game().session() == Session::Valid) renewLater(); // otherwise, the next login reloads the game
}

int timesContinuedElsewhere()
{
    return times_continued;
}
