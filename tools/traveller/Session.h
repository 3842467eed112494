#pragma once

#include <map>
#include <string>

#include "Turn.h"

/// Acts as the client of a simulated player: sends requests to the local server's code, and records what the player
/// gets and spends.
class Session {
public:
    Session(); ///< begins with a new player

    /// Sends a request and returns whether it was carried out. After a refusal, don't use any `Record` from before the
    /// request: find it again by its id. Each request takes a moment of game time.
    bool ask(const std::string& path, Query query = {});

    void wait(double seconds)
    {
        moment_ += seconds;
        setClock(moment_);
    }
    void waitFor(int hour); ///< lets time pass until this hour, today or tomorrow

    int has(const std::string& item_key) const;
    Record player() const { return world.the("player"); }

    World world{"new"};

    /// What the player got, minus what they spent. books["pvp/ranking"]["g0"] is the silver from all requests whose
    /// path begins with "pvp/ranking/".
    using Books = std::map<std::string, std::map<std::string, double>>;
    Books books;

private:
    void book(const std::string& source, const std::map<std::string, int>& before);

    double moment_;
};
