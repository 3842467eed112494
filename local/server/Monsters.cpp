/*
 * Writes a description for each monster by matching its id with a row of the engine's enemy table,
 * then translating that row's trait and skill words into sentences through a fixed list of
 * phrases. A word without a phrase raises an exception, so a new trait or skill in the table needs
 * an entry here too.
 */
#include "Monsters.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "Tables.h"

namespace {

struct Phrase {
    std::string word, text;
};

/// What the engine's words for traits and skills mean to players.
const Phrase phrases[] = {
    {"fly", "Flies. |"},
    {"larmor", "Lightly armoured. |"},
    {"harmor", "Heavily armoured. |"},
    {"fire", "Of fire. |"},
    {"ice", "Of ice. |"},
    {"plant", "A plant. |"},
    {"mollusc", "Soft. |"},
    {"immune", "Immune. |"},
    {"heal1", "Heals others. |"},
    {"haste1", "Makes others faster. |"},
    {"consume1", "Devours others, and gains their health. |"},
    {"summon1", "Calls reinforcements. |"},
    {"summon2", "Calls reinforcements. |"},
};

// Joins the phrases in the order traits, skills, shield. An enemy with extra "fly", armor 0.4 and
// skill "heal1" yields the words "fly larmor heal1", and so "Flies. | Lightly armoured. | Heals
// others. |".
std::string detailOf(const Record& enemy)
{
    constexpr double noticeable_armor = 0.3; // the share of damage that the armour stops

    std::string detail;
    const auto add = [&](const std::string& text) { detail += (detail.empty() ? "" : " ") + text; };
    std::string traits = enemy["extra"].text();
    // Searching for "armor" finds both "larmor" and "harmor", so an enemy with either word doesn't
    // get a second armour phrase.
    if (enemy["armor"].real() >= noticeable_armor && traits.find("armor") == std::string::npos) traits += " larmor";
    std::istringstream words(traits + " " + enemy["skill"].text());
    for (std::string word; words >> word;) {
        const auto known = std::ranges::find(phrases, word, &Phrase::word);
        if (known == std::end(phrases)) throw std::runtime_error("no phrase describes monsters with \"" + word + "\"");
        add(known->text);
    }
    if (enemy["shield_count"] > 0)
        add("A shield stops " + enemy["shield_count"].text() + " hits. Skills break it at once. |");
    return detail.empty() ? "No special abilities. |" : detail;
}

} // namespace

void Monsters::describe(pugi::xml_node monsters)
{
    const pugi::xml_node enemies = Tables::rows("DefenceEnemy").front().node();
    for (const pugi::xml_node node : monsters.children("monster_model")) {
        const Record monster(node);
        const pugi::xml_node enemy =
            enemies.find_child([&](pugi::xml_node row) { return monster["id"].is(Record(row)["id"]); });
        monster["detail"] = detailOf(Record(enemy));
    }
}
