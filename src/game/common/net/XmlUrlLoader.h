#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "game/common/net/Request.h"

/// A channel to one server: sends its requests in order, a few at a time, and hands each answer to whoever asked.
class XmlUrlLoader {
public:
    void init(const std::string& key, const std::string& url);
    std::shared_ptr<Request> request(std::shared_ptr<Request> request); ///< queues it, also one that has failed before
    bool waits() const;                                                 ///< for an answer
    bool isIdempotent() const { return is_idempotent; }                 ///< the server does no action twice
    void reset() { queue.clear(); }

    /// What waits for its turn leaves the queue: who takes it sends it again, in the same order.
    std::vector<std::shared_ptr<Request>> takeWaiting();

private:
    static constexpr int MAX_REQ = 5; ///< on their way when one more may leave

    void serve();
    void send(const std::shared_ptr<Request>& request);
    void complete(const std::shared_ptr<Request>& request, const std::string& body);
    void fail(const std::shared_ptr<Request>& request, const std::string& reason);
    std::string tag(const Request& request, const char* event) const;

    std::string key, url;
    std::deque<std::shared_ptr<Request>> queue;
    int turns = 0; ///< that are over
    bool is_idempotent = false, is_reading_turn = false;
};
