#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "game/common/net/Request.h"
#include "game/common/net/Session.h"

/// A channel to one server. Queues requests, sends a few at a time, and passes each answer to `Request::ended`.
/// Shows the loading cover while the player waits for an answer.
class XmlUrlLoader {
public:
    void init(const std::string& key, const std::string& url);
    bool hasAddress() const { return !url.empty(); }
    std::shared_ptr<Request> request(std::shared_ptr<Request> request);
    bool isIdempotent() const { return is_idempotent; } ///< whether the server supports idempotency keys
    void outdateAnswers() { ++turns; }                  ///< see `Comm::outdateAnswers()`
    void reset();                                       ///< drops all requests without calling their callbacks

    Session session() const { return session_; }
    void setSession(Session session);
    bool maySend(const Request& request) const; ///< whether the state of the session lets the request be sent

    bool isActing() const; ///< whether an action, or a question that takes turns with them, is in flight or waits
    /// Removes the requests that wait for their turn. The caller has to send them again, in the same order.
    std::vector<std::shared_ptr<Request>> takeWaiting();

private:
    static constexpr int MAX_REQ = 5; ///< how many other requests may be in flight when a request is sent

    bool isAwaited(const Request& request) const;
    void serve();
    void updateCover();
    void send(const std::shared_ptr<Request>& request);
    void complete(const std::shared_ptr<Request>& request, const std::string& body);
    void fail(const std::shared_ptr<Request>& request, const std::string& reason, bool may_be_done = true);
    std::string tag(const Request& request, const char* event) const;

    std::string key, url;
    std::deque<std::shared_ptr<Request>> queue;
    int turns = 0; ///< counts actions, logins and calls of `outdateAnswers()`; all of them outdate the awaited answers
    bool is_idempotent = false, is_reading_turn = false;
    Session session_ = Session::Valid;
    int covers_ = 0; ///< number of requests for which the loading cover is shown
};
