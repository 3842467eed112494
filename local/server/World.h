#pragma once

#include <string>
#include <string_view>

#include "Record.h"

/// One player's game: records by their kinds, "player", "hero", "item".
class World {
public:
    explicit World(const std::string& account); ///< as a file of world/ begins it: "returning"

    /// What all players of this server share: records, like those of a game. Where one game is kept, it is kept there.
    /// Their guilds stand there, too, whichever game is asked for them.
    static World& common() { return common_ ? *common_ : own_common(); }
    static void keepCommonIn(World& game) { common_ = &game; }

    World(const World& other) { *this = other; }
    World& operator=(const World& other);

    /// Goes on with a game that was kept. What the player record and its likes have got since then is taken from the
    /// account's beginning. False when the text is damaged.
    bool resume(const std::string& text);
    std::string text() const;
    std::string textToKeep(); ///< with the moment

    Records all(const char* kind) const;
    Record the(const char* kind) const; ///< of which a player has one; made when it is missing
    Record add(const char* kind);
    Record add(const Record& like); ///< a copy
    static void remove(const Record& record) { record.node().parent().remove_child(record.node()); }

    /// find("hero", "squad_idx", 3); an empty one when there is none.
    template <class... Fields>
    Record find(const char* kind, const Fields&... fields) const
    {
        return findIn(all(kind), fields...);
    }

    void
    set(const std::string& change); ///< "player.vip=3", "hero.111.level=5": a record may be named by its first field

private:
    static World& own_common();
    pugi::xml_node rootOf(std::string_view kind) const;
    void turnBack(double seconds);

    static inline World* common_ = nullptr;
    pugi::xml_document document_;
    pugi::xml_node root_;
};
