#pragma once

#include "ClientTest.h"

/// A client that plays against the local server, which runs beside the tests. If KORVANTH_GUEST is set, the client
/// joins the players of another test on the same server.
class OnlineTest : public ClientTest {
protected:
    OnlineTest();
    ~OnlineTest() override;
    void TearDown() override;

    /// Runs frames until the condition is true. Returns false after a time-out. All answers arrive before the next
    /// frame, so that a busy machine doesn't look like a slow server. To simulate a slow server, use the fault "held".
    static bool until(const std::function<bool()>& condition);
    static void receiveAnswers(); ///< waits for all answers except held ones, while the game's clock stands still
    static bool untilShown(const std::string& key);
    static void pass(double minutes); ///< lets time pass while nobody touches the screen

    /// Waits until all requests are answered, all downloads are complete, and the loading cover has disappeared.
    void waitForCover() override;

    /// Logs in and waits until the town has loaded everything.
    void login();

    static std::string downloads(); ///< returns the address of the folder from which the client downloads files
    /// Restarts the client. The server then sends `list` as the list of files to download.
    void startWithList(const std::string& list);

    /// Expects the client's data to be the same as the server's.
    void expectSameAsServer(const std::string& after);

    /// Gives the player on the server the state of an account in local/server/world, such as "new" or "returning".
    static void beginAs(const std::string& account) { ask("begin", account); }

    /// Replaces the next answers to a path, such as "game/auth/UserLogin", by a fault. `kind` names the fault, such as
    /// "lost" or "cut"; see Spoiler.h. The kind "answer" sends `body` instead.
    static void spoil(const std::string& path, const std::string& kind, int times = 1, const std::string& body = "");
    /// What a server answers after the session has expired; for `spoil()`.
    static constexpr const char* session_expired = "<r><message type='4'>invalid_session</message></r>";

    /// Enables two features that only the local server has: it recognises a request that is sent again, and checks the
    /// price that the player has seen. By default, the server does only what the protocol demands.
    static void useLocalFeatures() { behave(""); }

    /// Sets the server's habits, such as "strict slow" for a slow server that knows only the protocol. See Spoiler.h.
    static void behave(const std::string& habits);

    /// Changes the player's state on the server without telling the client. For example, "hero.111.train_remain=1"
    /// changes the hero 111.
    static void set(const std::string& change);

    /// Stops the server's clock until the end of the test. Then simulated players don't chat or fight while a busy
    /// machine runs the test. Returns the server's time, in seconds since 1970.
    static double stopClock();

    /// Returns the requests that the server has received since the last call, with their parameters, one per line.
    static std::string newRequests();
    /// Waits for a request whose path or parameters contain the text, and that `newRequests()` hasn't returned yet.
    static bool untilAsked(const std::string& text);

    /// Sends the request `page`, such as "game/guild/GuildMain", as another player, and returns the server's answer.
    static std::string asOther(const std::string& page, const std::string& who = "the other");

    /// Sends a request that only tests use, and returns the answer.
    static std::string ask(const std::string& path, const std::string& body = "");
};
