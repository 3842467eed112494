/*
 * Turns the numbers of the heroes' skills into texts for clients, and sets the strength of the
 * skills in battle. `describe()` looks up each number in two tables: "skills" gives the name and
 * picture, and the defence table gives the figures from which `effectOf()` and `priceOf()` write
 * sentences. `strengthen()` writes the attack values that such sentences quote, so it has to run
 * on that table before `describe()` reads it.
 */
#include "Skills.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

#include "Language.h"
#include "Tables.h"
#include "lib/StringUtil.h"
#include "squads/SquadSkill.h"

namespace {

struct Circle {
    int radius; ///< circles up to this radius are called `name`
    const char* name;
};

// Sorted by radius, because the search takes the first entry that is wide enough: a reach of 120
// is "a wide circle". The last entry has to cover every reach in the table.
constexpr Circle circles[] = {
    {50, "a narrow circle"}, {100, "a circle"}, {150, "a wide circle"}, {10'000, "a huge circle"}};

// The index is the value of `add` in an effect.
constexpr const char* leaves_behind[] = {"",
                                         " Slows them. |",
                                         " Sets them on fire. |",
                                         " Lays them open to further hits. |",
                                         " Poisons them. |",
                                         " Stuns them. |"};

Record inBattle(const std::string& number)
{
    for (const auto skill : Tables::rows("DefenceSkill").front().node().children())
        if (Record(skill)["id"].is(number)) return Record(skill);
    return {};
}

/// Describes the effect of a skill. Each part of the text ends with a bar, and is translated separately:
/// "Strikes everyone in a wide circle: 4 hits of 160% of the hero's attack. | Slows them. |"
std::string effectOf(const Record& skill)
{
    int places = 0, hits = 0;
    double atk = 0, reach = 0;
    int ailment = 0;
    for (const auto node : skill.node().child("effect_list").children("effect")) {
        const Record effect(node);
        // Effects without an attack don't count as places, and don't replace the figures of those
        // that strike.
        if (effect["atk"].real() == 0) continue;
        ++places;
        // If several effects strike, the text quotes the figures of the last one.
        atk = effect["atk"].real();
        // The table holds the square of the radius: 22500 gives 150, "a wide circle".
        reach = std::sqrt(effect["range"].real());
        ailment = effect["add"];
        hits = int(StringUtil::split(effect["hit_frame"].text(), ",").size());
    }
    const Circle& circle = *std::ranges::find_if(circles, [&](const Circle& it) { return reach <= it.radius; });
    std::string text = std::string("Strikes everyone in ") + circle.name + ": ";
    if (hits > 1) text += std::to_string(hits) + " hits of ";
    // Rounded, because a product such as 0.29 * 100 lies slightly below 29 and would be cut to 28.
    text += withNumbers("#% of the hero's attack.", {int(std::lround(atk * 100))}) + " |";
    if (places > 1) text += " Falls on " + std::to_string(places) + " places at once. |";
    if (ailment < 0 || ailment >= int(std::size(leaves_behind)))
        throw std::runtime_error("no words tell what skill " + skill["id"].text() + " leaves behind");
    return text + leaves_behind[ailment];
}

/// Describes the price of a hero's first skill, which is used only in the defence.
std::string priceOf(const Record& skill)
{
    return " Takes " + skill["cost"].text() + " mana, then rests for " + skill["delay"].text() + " s. |";
}

} // namespace

void Skills::strengthen(pugi::xml_node skills)
{
    for (const pugi::xml_node skill : skills.children("skill")) {
        const Record known = Tables::find("skills", "id", Record(skill)["id"]);
        // Effects with an attack of 0 stay as they are, so that `effectOf()` goes on skipping
        // them.
        for (const pugi::xml_node effect : skill.child("effect_list").children("effect"))
            if (Record(effect)["atk"].real() > 0) effect.child("atk").text().set(known["blow"].text().c_str());
    }
}

void Skills::describe(pugi::xml_node heroes)
{
    for (pugi::xml_node hero : heroes.children("hero_model")) {
        std::istringstream numbers(hero.attribute("skills").value());
        int place = 0;
        // The position in the list names the new element: "12 40" leads to `skill1_data` and
        // `skill2_data`.
        for (std::string number; numbers >> number;) {
            const Record known = Tables::find("skills", "id", number), skill = inBattle(number);
            if (!known || !skill) throw std::runtime_error("there is no skill " + number);
            const Record data(hero.append_child(("skill" + std::to_string(++place) + "_data").c_str()));
            data["id"] = number;
            data["name"] = known["name"].text();
            data["image"] = known["image"].text();
            data["desc"] = place == 1 ? effectOf(skill) + priceOf(skill) : SquadSkill::of(known).words(place);
        }
        // Without the attribute, a second call finds no numbers and adds nothing.
        hero.remove_attribute("skills");
    }
}
