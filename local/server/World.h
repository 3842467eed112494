#pragma once

#include <string>
#include <string_view>

#include "Record.h"

/// The game of one player: records of several kinds, such as "player", "hero" and "item".
class World {
public:
    explicit World(const std::string& account); ///< reads world/new.xml if `account` is "new"

    /// Returns the records that all players of this server share, such as wars. If the server has only one player,
    /// these records are saved in the player's game. For guilds and clans, the functions below use these shared records
    /// instead of the player's own: `all("guild")` returns the same guilds for every player.
    static World& common() { return common_ ? *common_ : own_common(); }
    static void keepCommonIn(World& game) { common_ = &game; }

    World(const World& other) { *this = other; }
    World& operator=(const World& other);

    /// Loads a saved game. Old saved games can lack fields of the player records: such fields are taken from a new
    /// game. Returns false if the text is damaged.
    bool resume(const std::string& text);
    std::string text() const; ///< returns the game as XML
    std::string textToKeep(); ///< adds the current time to the game, and returns the text of its file

    Records all(const char* kind) const;
    Record the(const char* kind) const; ///< returns the first record of this kind, which is added if there is none
    Record add(const char* kind);
    Record add(const Record& like); ///< adds a copy of the record
    static void remove(const Record& record) { record.node().parent().remove_child(record.node()); }

    /// Finds a record by its fields: find("hero", "squad_idx", 3). Returns an empty record if there is none.
    template <class... Fields>
    Record find(const char* kind, const Fields&... fields) const
    {
        return findIn(all(kind), fields...);
    }

    /// Changes a field: "player.vip=3", or "hero.111.level=5" for the hero whose first field is 111.
    void set(const std::string& change);

private:
    static World& own_common();
    pugi::xml_node rootOf(std::string_view kind) const;
    void turnBack(double seconds);

    static inline World* common_ = nullptr;
    pugi::xml_document document_;
    pugi::xml_node root_;
};
