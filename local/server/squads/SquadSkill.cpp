/*
 * Reads skills from the tables, finds the lasting effects they leave, and describes both for
 * players. The descriptions are put together from phrase tables, whose keys are the same words
 * that the skill data uses. A target or effect without a phrase throws an exception, so a new one
 * needs an entry here as well.
 */
#include "SquadSkill.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Tables.h"

using squads::Deed;

namespace {

// The texts below state some of these values in words: "Halves their speed" for Slow and "half the
// damage" for Ward. Change both together.
constexpr StatusEffect status_effects[] = {
    {Deed::Slow, 96, 0, 1, 0.5},     {Deed::Burn, 72, 0.08, 1, 1}, {Deed::Shock, 96, 0, 1.15, 1},
    {Deed::Poison, 120, 0.05, 1, 1}, {Deed::Stun, 36, 0, 1, 0},    {Deed::Ward, 96, 0, 0.5, 1},
};

struct Phrase {
    const char *name, *words;
};

constexpr Phrase struck[] = {
    {"one", "the foe ahead"}, {"far", "a foe behind the front row"},
    {"three", "three foes"},  {"front", "the front row"},
    {"back", "the back row"}, {"all", "all foes"},
};

/// Texts about lasting effects. "%" stands for the share of damage, "#" for the seconds. Each part up to "|" is
/// translated separately.
constexpr Phrase lasting[] = {
    {"slow", " Halves their speed for # s. |"},
    {"burn", " Burns them: % more each second for # s. |"},
    {"shock", " Lays them open: % more damage for # s. |"},
    {"poison", " Poisons them: % more each second for # s. |"},
    {"stun", " Stuns them for # s. |"},
};

constexpr Phrase helped[] = {
    {"weakest", "the weakest friend"}, {"front", "the front row of friends"}, {"all", "all friends"}};

template <std::size_t Count>
std::string wordsOf(const Phrase (&phrases)[Count], const std::string& name)
{
    for (const Phrase& phrase : phrases)
        if (phrase.name == name) return phrase.words;
    throw std::runtime_error("there are no words for \"" + name + "\"");
}

std::string percent(double share)
{
    // Rounding matters, because 1.15 - 1 is slightly less than 0.15 in binary and would be cut to
    // 14%.
    return std::to_string(std::lround(share * 100)) + "%";
}

std::string secondsOf(int frames)
{
    // Counts in tenths, to show one decimal only if needed: 36 frames give 15 tenths, "1.5", and
    // 96 give 40, "4".
    const int tenths = int(std::lround(frames * 10 / SquadSkill::frames_a_second));
    return std::to_string(tenths / 10) + (tenths % 10 ? "." + std::to_string(tenths % 10) : "");
}

/// Describes the effect that a skill leaves behind. `times` multiplies its damage.
std::string leftBehind(const std::string& name, double times)
{
    if (name.empty()) return "";
    const StatusEffect& effect = StatusEffect::of(name);
    // Only damage over time grows with `times`: Burn by the third skill shows 0.08 * 2 = 16%, but
    // Shock shows 15% for either skill.
    const double share = effect.damage > 0 ? effect.damage * times : effect.takes - 1;
    std::string words = wordsOf(lasting, name);
    // Slow and Stun have no "%" in their text, whereas the next step needs a "#" in each one.
    if (const std::size_t at = words.find('%'); at != std::string::npos) words.replace(at, 1, percent(share));
    return words.replace(words.find('#'), 1, secondsOf(effect.frames));
}

} // namespace

const StatusEffect& StatusEffect::of(const std::string& name)
{
    const auto* known = std::find_if(std::begin(status_effects), std::end(status_effects),
                                     [&](const StatusEffect& effect) { return wordOf(effect.deed) == name; });
    if (known == std::end(status_effects)) throw std::runtime_error("there is no effect \"" + name + "\"");
    // The reference points into the static table, so it stays valid, and its address can identify
    // the effect, as in the keys of `Warrior::effects`.
    return *known;
}

SquadSkill SquadSkill::of(const Record& hero_model, int number)
{
    const Record skill(hero_model.node().child(("skill" + std::to_string(number) + "_data").c_str()));
    // Without the child node, `on` stays empty, which makes the skill false as a condition.
    return skill ? of(Tables::find("skills", "id", skill["id"])) : SquadSkill();
}

SquadSkill SquadSkill::of(const Record& skill)
{
    return {.on = skill["on"].text(),
            .damage = skill["damage"].real(),
            .leaves = skill["leaves"].text(),
            .helps = skill["helps"].text(),
            .heals = skill["heals"].real()};
}

std::string SquadSkill::words(int place) const
{
    // A damage of 1.5 is shown as 150% for the second skill and 300% for the third. An empty skill
    // can't be described, because `wordsOf()` throws.
    const double times = place == place_once ? once : 1;
    const std::string when = place == place_once ? "Once a battle" : "After " + std::to_string(blows) + " blows";
    const std::string text = when + ": strikes " + wordsOf(struck, on) + " for " + percent(damage * times) +
                             " of the hero's attack. |" + leftBehind(leaves, times);
    if (helps.empty()) return text;

    const std::string friends = wordsOf(helped, helps);
    if (heals > 0) return text + " Heals " + friends + " by " + percent(heals * times) + " of the attack. |";
    // The protection ignores `times`: it lasts 96 frames, shown as 4 s, for both skills.
    return text + " Wards " + friends + ": half the damage for " + secondsOf(StatusEffect::of("ward").frames) + " s. |";
}
