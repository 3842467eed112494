#pragma once

struct Request;

/// The state of the player's session at a server. If a session has expired, the server refuses all requests. They stay
/// in the queue of `XmlUrlLoader` until `logic/Session.cpp` has renewed the session.
enum class Session {
    Valid,
    Waiting,  ///< expired: requests with `Cause::Client` have to wait, for example for the next tap
    Renewing, ///< only requests with `Cause::Login` are sent
    Closed    ///< the account was deleted: no requests are sent
};

/// Called when a server has refused a request because the session has expired. Returns true if the request has to stay
/// in the queue, or false if another login can't help.
bool repeatAfterLogin(Request& request);

/// Called when a reload of the game was refused or its answer was lost, and the player isn't waiting for it. The reload
/// is a login, too, and may have ended the session. Logs in again a few seconds later, or after the next tap if the
/// player may have left.
void renewAfterFailedReload();

/// Returns how often a login has shown that the player had continued the game on another device.
int timesContinuedElsewhere();
