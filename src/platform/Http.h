#pragma once

#include <functional>
#include <memory>
#include <string>

/// The result of a request.
struct HttpAnswer {
    bool ok = false;       ///< whether the complete answer arrived, with a status below 400
    bool was_sent = false; ///< whether the server may have received the last attempt
    int status = 0;
    std::string body;
    bool is_idempotent = false; ///< whether the server supports idempotency keys, which let it ignore repeated actions
    bool is_unsaved = false;    ///< whether a download failed because it couldn't be stored
    std::string reason;         ///< why the request failed; never contains the address, whose parameters may be secret
};

/// Sends HTTP requests without blocking. Many can be in flight at the same time. `Done` is called from `poll` or
/// `wait`, never from the call that starts the request. Cookies are kept until the program ends.
class Http {
public:
    using Done = std::function<void(HttpAnswer)>;
    using Progress = std::function<void(double received, double total)>; ///< `total` is 0 while it is unknown

    /// Returns an address without its login and parameters, which can be secret. For the log.
    static std::string withoutSecrets(const std::string& address);

    static void setLanguage(const std::string& language); ///< the language for the servers' answers, such as "zh-cn"

    /// Sends a request that changes nothing. If the connection breaks, the request is sent again, up to twice.
    static void get(const std::string& address, Done done);

    /// Downloads a file of any size into the storage, under the name `file`. The file keeps its old content until the
    /// download is complete. If the connection breaks, the client tries for half a minute to continue where the
    /// download stopped. If the server can't do that, or if the file has changed, the download starts again.
    static void download(const std::string& address, const std::string& file, Done done, Progress progress = {});

    /// Sends a request that changes something. It is sent only once, on a new connection. To retry it, use the same
    /// idempotency key: a server that supports keys then repeats its answer instead of carrying out the action again.
    static void act(const std::string& address, const std::string& key, Done done);

    /// Sends a form. Doesn't send the form again if the connection breaks.
    static void post(const std::string& address, const std::string& form, Done done);

    /// Continues all transfers without waiting. Returns how many requests are unfinished. Those that pause before the
    /// next attempt don't count.
    static int poll();
    static int wait(double milliseconds); ///< waits for the network, at most this long, and then polls
    static bool active();                 ///< whether any request is unfinished, even if it pauses
    static void reset();                  ///< drops all requests and cookies; for tests
};
