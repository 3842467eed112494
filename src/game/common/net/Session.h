#pragma once

#include <functional>
#include <memory>

struct Request;

/// The state of the player's session at a server. If a session has expired, the server refuses all requests. They stay
/// in the queue of `XmlUrlLoader` until the client has renewed the session. `logic/Session.cpp` decides when it does
/// so.
enum class Session {
    Valid,
    Waiting,  ///< expired: requests with `Cause::Client` have to wait, for example for the next tap
    Renewing, ///< only requests with `Cause::Login` are sent
};

/// Called when a server has refused a request because the session has expired. Returns true if the request stays in the
/// queue, or false if another login can't help.
bool repeatAfterLogin(const std::shared_ptr<Request>& request);

/// Calls `renewed` after the login that is under way has reloaded the game, before the queued actions are sent. Returns
/// false if there is no such login.
bool afterLogin(const std::function<void()>& renewed);

/// Returns whether a login after the time `since`, see `Clock::now()`, has shown that the player continued the game on
/// another device.
bool wasContinuedElsewhere(double since);
