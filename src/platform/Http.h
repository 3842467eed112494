#pragma once

#include <functional>
#include <memory>
#include <string>

/// What came of an HTTP exchange.
struct HttpAnswer {
    bool ok = false; ///< the whole answer arrived, with a status below 400
    int status = 0;
    std::string body;
    bool is_idempotent = false; ///< the server has looked at the idempotency key of an action, and does none twice
    std::string reason;         ///< why not; never holds the address, whose query may hold secrets
};

/// HTTP on the client's one thread: many transfers at once, each told when it is done, from `poll` or `wait` and never
/// from inside the call that started it. Cookies are kept for the run.
class Http {
public:
    using Done = std::function<void(HttpAnswer)>;
    using Progress = std::function<void(double received, double total)>; ///< total 0 while it isn't known

    static void speak(const std::string& language); ///< in which answers are wished: "zh-cn"

    /// For questions, which change nothing: one whose connection breaks is sent again, up to twice.
    static void get(const std::string& address, Done done, Progress progress = {});

    /// For what changes something: it is sent once, on a connection of its own. Who sends it again gives it the same
    /// idempotency key: a server that looks at keys tells the lost answer again, and does nothing twice.
    static void act(const std::string& address, const std::string& key, Done done);
    static void post(const std::string& address, const std::string& form, Done done); ///< once, too

    static void poll();                    ///< moves the transfers, without waiting
    static void wait(double milliseconds); ///< for the network, at most so long; then moves the transfers
    static bool active();                  ///< whether any transfer is under way
    static void reset();                   ///< drops all transfers and cookies: for tests
};
