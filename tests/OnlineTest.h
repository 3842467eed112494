#pragma once

#include "ClientTest.h"

/// A client that plays against the local server, which runs beside the tests. Who sets KORVANTH_GUEST joins another
/// test's players there.
class OnlineTest : public ClientTest {
protected:
    OnlineTest();
    ~OnlineTest() override;
    void TearDown() override;

    /// Lets frames and answers come until it is true; false when that takes too long.
    static bool until(const std::function<bool()>& condition);
    static bool untilShown(const std::string& key);

    void waitForCover() override; ///< and for what is asked quietly: any answer takes a spinner away

    /// Starts, and comes as far as the town, which has all that it asks for.
    void login();

    /// The client shows what the server knows.
    void expectTruth(const std::string& after);

    /// Begins as another player: "new".
    static void beginAs(const std::string& account) { ask("begin", account); }

    /// Spoils the next answers to a path, such as "game/auth/UserLogin": "cut", "status", "drip", "lost" after the
    /// server has acted, or "answer" with a body.
    static void spoil(const std::string& path, const std::string& kind, int times = 1, const std::string& body = "");

    /// Our own server knows a request that is sent again, and the price that the player has seen. Without this, tests
    /// play on one that knows the protocol alone.
    static void playAtHome() { behave(""); }

    static void behave(const std::string& habits); ///< of the server: Spoiler.h has them

    /// Changes the player's game behind the client's back: "hero.111.train_remain=1".
    static void set(const std::string& change);

    /// The requests that the server has got since the last call, with their parameters, one a line.
    static std::string seen();

    /// What the server answers to somebody else who plays on it, or to a third: "game/guild/GuildMain".
    static std::string asOther(const std::string& page, const std::string& who = "the other");

    /// Asks the server for what only tests want to know.
    static std::string ask(const std::string& path, const std::string& body = "");
};
