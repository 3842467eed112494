#pragma once

#include <cstdint>
#include <string>

#include "Field.h"
#include "Reply.h"

/// A battle between two squads, which is decided at once: the same squads and the same seed bring the same battle. The
/// client gets a log of it and shows what that says.
class Fight {
public:
    Fight(Squad own, Squad other, unsigned seed);

    bool won() const;            ///< by the own squad; against a boss: whether it still stands
    std::int64_t damage() const; ///< that the own squad has done
    int frames() const { return field_.frames(); }
    const Field& field() const { return field_; } ///< as the battle has left it

    /// Adds `battle`: its result, the place where it is fought, the squads, and what happened. Places are pictures:
    /// "arena-1" to "-3" by league, "dungeon-1" to "-3", "raid".
    void tell(Reply::Element answer, const std::string& place) const;

private:
    Squad own_, other_;
    unsigned seed_;
    Field field_;
};
