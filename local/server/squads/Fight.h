#pragma once

#include <cstdint>
#include <string>

#include "Field.h"
#include "Reply.h"

/// A battle between two squads. The constructor plays all of it; the same squads and seed always give the same battle.
/// The client gets the log and replays it.
class Fight {
public:
    Fight(Squad own, Squad other, unsigned seed);

    bool won() const;            ///< whether the player's squad has won
    std::int64_t damage() const; ///< returns how much damage the own squad has done
    int frames() const { return field_.frames(); }
    const Field& field() const { return field_; } ///< the state at the end of the battle

    /// Adds the element `battle` with the result, the squads and the log. `place` names the background picture:
    /// "arena-1" to "arena-3", "depth-1" to "depth-10", or "raid-207" with the id of the boss.
    void write(Reply::Element answer, const std::string& place) const;

private:
    Squad own_, other_;
    unsigned seed_;
    Field field_;
};
