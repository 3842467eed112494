#pragma once

#include <map>
#include <optional>
#include <random>
#include <string>

namespace httplib {
struct Request;
struct Response;
} // namespace httplib

/// Spoils answers, as tests have ordered it. Kinds:
///     cut      the connection ends in the middle of the answer
///     status   the answer has the status 500
///     drip     the answer comes in small pieces
///     large    the answer is a list of 100,000 mails, 10 MB
///     crowd    the answer is 10,000 lines of chat, the last of 1 MB
///     answer   the answer is what the test says
///     nothing  the answer is empty
/// With these, the server does what was asked:
///     lost     the answer doesn't arrive
///     late     it arrives after half a second
///     changed  some of it is missing, twice there, or has become nonsense; so does what a test says
///
/// These are habits, which the server has until they are taken back:
///     strict   it knows the protocol alone: neither a request that it has answered before, nor the player's price
///     slow     its answers take a while, and overtake each other
///     faulty7  it spoils each fourth answer or so, in one way or another; the number begins another row of faults
class Spoiler {
public:
    struct Order {
        std::string kind, body;
        int times = 1;
    };

    /// For the next requests of a path, or of all paths below "game/"; none of them takes an earlier order back.
    void order(const std::string& path, const Order& order) { orders_[path] = order; }

    /// "strict slow"
    void behave(const std::string& habits);

    /// Whether the server has this habit for the request that this thread serves.
    static bool is(const char* habit);

    /// Answers in place of the server; false when that has to do it.
    bool answer(const std::string& path, httplib::Response& response);

    /// Spoils what the server has answered to the request that this thread serves.
    static void spoil(httplib::Response& response);

private:
    std::optional<Order> orderFor(const std::string& path);

    std::map<std::string, Order> orders_;
    std::string habits_;
    std::mt19937 faults_;
};
