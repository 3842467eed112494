#pragma once

#include "game/common/net/XmlUrlLoader.h"

/// The channels to the game server and to the chat server.
class Comm {
public:
    using Callback = std::function<void(const Element& answer)>;
    using Failed = std::function<void()>;

    static void initBase(const std::string& url);
    static void initChat(const std::string& url);
    static bool hasChat(); ///< the server has said where it is

    static bool isIdempotent(); ///< the game server does no action twice

    /// Sends to the game server.
    static void request(std::shared_ptr<Request> request, Parameters parameters);
    static void requestAgain(std::shared_ptr<Request> request); ///< one that has failed
    static std::vector<std::shared_ptr<Request>> takeWaiting(); ///< for the game server, behind another action

    /// Sends to the chat server. A failure is seen only by `failed`.
    static void requestChat(const std::string& page, Callback callback, const Parameters& parameters = {},
                            Failed failed = {}, Request::Kind kind = Request::Kind::Asks);

    static void reset(); ///< forgets who waits for an answer
    static bool waits(); ///< for tests: for an answer, under a cover or quietly
};

/// The channel to the conquest server, whose failures stay unseen.
class CQComm {
public:
    static void initCQ(const std::string& url);
    static void requestCQ(const std::string& page, Comm::Callback callback, const Parameters& parameters = {},
                          Comm::Failed failed = {}, Request::Kind kind = Request::Kind::Asks);
};
