#pragma once

#include <map>
#include <optional>
#include <random>
#include <string>

namespace httplib {
struct Request;
struct Response;
} // namespace httplib

/// Spoils answers, to test how the client copes with a bad network or server. A test orders the kind of fault:
///     cut      the connection ends in the middle of the answer
///     status   the answer has the status 500
///     drip     the answer arrives byte by byte
///     large    the answer is a list of 100,000 mails, 10 MB
///     crowd    the answer contains 10,000 lines of chat, the last of 1 MB
///     answer   the answer is the `body` of the order
///     nothing  the answer is empty
/// With the following kinds, the server carries out the request, and then spoils its answer:
///     lost     the answer is lost: its status is 504
///     late     the answer is half a second late
///     changed  parts of the answer are missing, repeated or replaced by nonsense
/// An order of the kind `changed` can contain a `body`. Then the request isn't carried out, and the client gets this
/// text with some parts changed.
///
/// Habits change how the server treats all requests, until a test sets other habits:
///     strict   the server ignores additions to the protocol: idempotency keys and the parameter `price`
///     slow     answers are delayed, and overtake each other
///     faulty7  about one in four answers of the game server has a fault; the number is the seed
class Spoiler {
public:
    struct Order {
        std::string kind, body;
        int times = 1;
    };

    /// Spoils the next answers to a path, or to all paths in a folder such as "game/". An order for 0 `times` cancels
    /// the earlier order for this path.
    void order(const std::string& path, const Order& order) { orders_[path] = order; }

    /// Changes how the server treats all requests: behave("strict slow") sets two habits, behave("") ends all.
    void behave(const std::string& habits);

    /// Whether a habit of the server, such as "slow", was set when the request of this thread arrived.
    static bool is(const char* habit);

    /// Answers the request with a fault if a test has ordered one. Returns false if the server has to answer.
    bool answer(const std::string& path, httplib::Response& response);

    /// Spoils the server's answer to the request that this thread serves.
    static void spoil(httplib::Response& response);

private:
    std::optional<Order> orderFor(const std::string& path);

    std::map<std::string, Order> orders_;
    std::string habits_;
    std::mt19937 faults_;
};
