/*
 * Loads a game from an XML file and hands out its records, which are the children of the root
 * element with their fields as attributes. Lookups by kind go through `rootOf()`, which picks
 * either this game's tree or the common one. `textToKeep()` stamps the time of saving, and
 * `resume()` reads it back to correct the clock. `root_` points into `document_`, so it must be
 * set again whenever the document is replaced.
 */
#include "World.h"

#include <algorithm>
#include <filesystem>
#include <sstream>
#include <stdexcept>
#include <string_view>

#include "Calendar.h"
#include "Files.h"
#include "Names.h"

namespace {

constexpr const char* kept_at = "kept_at";

// A kind that isn't listed here, such as "war", is looked up in the player's own game unless the
// caller asks `common()` for it.
constexpr std::string_view shared_kinds[] = {"guild",    "guild_member", "guild_gift", "guild_lock",
                                             "founding", "clan",         "clan_board"};

/// Whether a player has only one record of this kind, such as "player" or "raid_player".
bool isSingle(const std::string& kind)
{
    return kind.find("player") != std::string::npos;
}

} // namespace

World::World(const std::string& account)
{
    const std::string name = file("world/" + account + ".xml");
    if (const auto result = document_.load_file(name.c_str()); !result)
        throw std::runtime_error(name + ": " + result.description());
    root_ = document_.document_element();
    root_.append_attribute("account") = account.c_str();
}

World& World::own_common()
{
    // Loaded at the first call. If loading throws, the next call tries again.
    static World the("common");
    return the;
}

World& World::operator=(const World& other)
{
    document_.reset(other.document_);
    root_ = document_.document_element();
    return *this;
}

bool World::resume(const std::string& text)
{
    pugi::xml_document kept;
    // A text that can't be parsed leaves the current game untouched.
    const auto root = kept.load_string(text.c_str()) ? kept.child("world") : pugi::xml_node();
    if (!root) return false;
    const std::string account = root.attribute("account").value();
    const bool is_known = std::filesystem::is_regular_file(file("world/" + account + ".xml"));
    // The defaults below must come from the start file of the saved account.
    if (is_known && account != root_.attribute("account").value()) *this = World(account);
    // Adds fields that the saved game lacks, with their starting values; saved values stay. Other
    // kinds are skipped, because their records may have been removed during play.
    for (const auto begun : root_.children()) {
        if (!isSingle(begun.name())) continue;
        auto known = root.child(begun.name());
        if (!known) known = pugi::xml_node(root).append_child(begun.name());
        for (const auto field : begun.attributes())
            if (!known.attribute(field.name())) known.append_copy(field);
    }
    // This frees the nodes that the loop above reads, so it must come after it.
    document_.reset(kept);
    root_ = document_.document_element();
    // Without `kept_at`, this is negative and no time is moved.
    const double ahead = root_.attribute(kept_at).as_double() - secondsNow();
    if (ahead > 0) {
        turnBack(ahead);
        // Otherwise, resuming from a later `text()` would turn the times back again.
        root_.attribute(kept_at) = std::to_string(secondsNow()).c_str();
    }
    return true;
}

/// Moves all times in the game back by `seconds`. Called if the system clock was ahead when the game was saved:
/// otherwise, countdowns would last too long, and past events would be in the future. The day still ends at midnight.
void World::turnBack(double seconds)
{
    constexpr std::string_view day = "daily_remain";

    for (const auto record : root_.children())
        for (const auto field : record.attributes()) {
            Record::Field value(record, field.name());
            const double end = value.ends();
            // Saved at 5000 with an end at 5600, a countdown has 600 seconds left. Resumed at
            // 3000, it is moved back by 2000 to 3600, so 600 seconds are left again.
            if (end > 0) value.countDownTo(field.name() == day ? std::min(end, Calendar::at(0, 1)) : end - seconds);
            if (Calendar::isMoment(field.name()) && value.real() > 0) Calendar::stamp(value, value.real() - seconds);
        }
}

std::string World::text() const
{
    std::ostringstream text;
    document_.save(text, " ");
    return text.str();
}

std::string World::textToKeep()
{
    const bool is_first = !root_.attribute(kept_at);
    (is_first ? root_.append_attribute(kept_at) : root_.attribute(kept_at)) = std::to_string(secondsNow()).c_str();
    return text();
}

pugi::xml_node World::rootOf(std::string_view kind) const
{
    return std::ranges::count(shared_kinds, kind) > 0 ? common().root_ : root_;
}

Records World::all(const char* kind) const
{
    Records records;
    for (const auto record : rootOf(kind).children(kind)) records.emplace_back(record);
    if (records.empty()) Names::expect(kind);
    return records;
}

Record World::the(const char* kind) const
{
    // Creates a missing record, so the result is never empty, and even this const method can
    // change the document.
    auto record = rootOf(kind).child(kind);
    if (!record) {
        Names::expect(kind);
        record = rootOf(kind).append_child(kind);
    }
    return Record(record);
}

Record World::add(const char* kind)
{
    Names::expect(kind);
    return Record(rootOf(kind).append_child(kind));
}

Record World::add(const Record& like)
{
    return Record(rootOf(like.node().name()).append_copy(like.node()));
}

void World::set(const std::string& change)
{
    // In "item.17.count=5", `dot` is 4, `last` is 7 and `equals` is 13: the record is 17 and the
    // field is "count". In "player.vip=3", `dot` and `last` are the same. Searching backwards from
    // the equals sign ignores dots in the value.
    const std::size_t dot = change.find('.'), last = change.rfind('.', change.find('=')), equals = change.find('=');
    if (dot == std::string::npos || equals == std::string::npos)
        throw std::runtime_error("\"" + change + "\" is not like player.vip=3");
    const std::string kind = change.substr(0, dot), field = change.substr(last + 1, equals - last - 1);
    Record record = the(kind.c_str());
    if (last > dot)
        for (const Record& one : all(kind.c_str()))
            if (one.node().first_attribute().value() == change.substr(dot + 1, last - dot - 1)) record = one;
    record[field] = change.substr(equals + 1);
}
