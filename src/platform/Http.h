#pragma once

#include <functional>
#include <memory>
#include <string>

/// What came of an HTTP exchange.
struct HttpAnswer {
    bool ok = false; ///< the whole answer arrived, with a status below 400
    int status = 0;
    std::string body;
    std::string reason; ///< why not; never holds the address, whose query may hold secrets
};

/// HTTP on the client's one thread: many transfers at once, each told when it is done, from `poll` or `wait` and never
/// from inside the call that started it. Cookies are kept for the run.
class Http {
public:
    using Done = std::function<void(HttpAnswer)>;
    using Progress = std::function<void(double received, double total)>; ///< total 0 while it isn't known

    static void get(const std::string& address, Done done, Progress progress = {});
    static void post(const std::string& address, const std::string& form, Done done);

    /// The next request is sent under this name. One that is sent again keeps its name: a server that has acted on it,
    /// though its answer was lost, tells the answer again and does nothing twice.
    static void nameNext(const std::string& name);

    static void poll();                    ///< moves the transfers, without waiting
    static void wait(double milliseconds); ///< for the network, at most so long; then moves the transfers
    static bool active();                  ///< whether any transfer is under way
    static void reset();                   ///< drops all transfers and cookies: for tests
};
