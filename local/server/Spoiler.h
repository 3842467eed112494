#pragma once

#include <map>
#include <optional>
#include <random>
#include <string>

namespace httplib {
struct Request;
struct Response;
} // namespace httplib

/// Spoils the server's answers, to test how the client copes with a bad network or server.
class Spoiler {
public:
    /// A fault that a test orders for the next answers.
    struct Order {
        /// With most kinds, the server ignores the request, and the client gets:
        ///     cut      half an answer, then the connection ends
        ///     status   an answer with the status 500
        ///     drip     an answer that arrives byte by byte
        ///     large    a list of 100,000 mails, 10 MB
        ///     crowd    10,000 lines of chat, the last of 1 MB
        ///     answer   the text in `body`
        ///     nothing  an empty answer
        /// With these kinds, the server carries out the request, but its answer is spoilt:
        ///     lost     the client gets the status 504 instead
        ///     late     the answer is half a second late
        ///     held     the answer arrives only after the next order, such as one for 0 `times`
        ///     changed  parts of the answer are missing, repeated or replaced by nonsense
        std::string kind;
        std::string body; ///< sent instead of the server's answer; the kind "changed" damages this text, too
        int times = 1;    ///< the number of answers to spoil
    };

    /// Spoils the next answers to a path, or to all paths in a folder such as "game/". An order for 0 `times` cancels
    /// the earlier order for this path.
    void order(const std::string& path, const Order& order);

    /// Changes how the server treats all requests, until the next call. `habits` can contain these words:
    ///     strict   the server ignores additions to the protocol: idempotency keys and the parameter `price`
    ///     slow     answers are delayed, and overtake each other
    ///     faulty7  about one in four answers of the game server has a fault; the number is the random seed
    ///     patchy7  one in five answers of the game, conquest and chat servers is lost or late; 7 is the random seed
    ///     single   a login ends the session of all other clients, as on a server that allows one session per player
    ///     brief20  with "single": the session also ends 20 seconds after the login
    void behave(const std::string& habits);

    /// Whether `behave()` was called with this word, such as "slow", before the current request arrived.
    static bool is(const char* habit);
    static int number(const char* habit); ///< returns the number after the word, such as 20 for "brief20"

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
