#pragma once

#include <map>
#include <string>

#include "Turn.h"

/// What a client does for its player: it asks the local server, and tells what an answer has changed.
class Session {
public:
    Session(); ///< of a new player

    /// Whether the server has done it. Records of the world are gone when it has not: hold ids. It takes the player a
    /// moment.
    bool ask(const std::string& path, Query query = {});

    void wait(double seconds) { moment_ += seconds, setClock(moment_); }
    void waitFor(int hour); ///< of this day, or of the next one when it has passed

    int has(const std::string& item_key) const;
    void get(int item_id, int count); ///< from the shop, whatever he has paid
    Record player() const { return world.the("player"); }

    World world{"new"};

    /// What came and went, by the request that brought it: books["arena"]["g0"]. Things are called as in reward codes.
    using Books = std::map<std::string, std::map<std::string, double>>;
    Books books;

private:
    void book(const std::string& source, const std::map<std::string, int>& before);

    double moment_;
};
