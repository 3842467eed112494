#pragma once

#include "game/common/net/XmlUrlLoader.h"

/// The channels to the game server and to the chat server.
class Comm {
public:
    using Callback = std::function<void(const Element& answer)>;
    using Failed = std::function<void()>;

    static void initBase(const std::string& url);
    static void initChat(const std::string& url);
    static bool hasChat(); ///< whether the game server has named a chat server

    static bool isIdempotent(); ///< whether the game server supports idempotency keys

    static XmlUrlLoader& channel(Request::Server server);

    /// Completes a new request and sends it to the server that it names.
    static void request(std::shared_ptr<Request> request, Parameters parameters);
    static void send(const std::shared_ptr<Request>& request); ///< sends a complete request, for example once more
    /// Marks the answers that are still awaited as outdated, so that the client asks these questions again. Call this
    /// when the player's game has changed without an action on this channel, for example at the beginning of a new day.
    static void outdateAnswers();
    /// Removes and returns the requests that wait until an earlier request is answered.
    static std::vector<std::shared_ptr<Request>> takeWaiting();

    /// Sends a request to the chat server. After a failure, `failed` is called; no retry popup appears.
    static void requestChat(const std::string& page, Callback callback, const Parameters& parameters = {},
                            Failed failed = {}, Request::Kind kind = Request::Kind::Asks);

    /// Drops all requests without calling their callbacks, also those that wait in the retry popup.
    static void reset();
};

/// The channel to the conquest server. Failures are handled as in `Comm::requestChat()`.
class CQComm {
public:
    static void initCQ(const std::string& url);
    static bool hasCQ(); ///< whether the game server has named a conquest server
    static void requestCQ(const std::string& page, Comm::Callback callback, const Parameters& parameters = {},
                          Comm::Failed failed = {}, Request::Kind kind = Request::Kind::Asks);
};
