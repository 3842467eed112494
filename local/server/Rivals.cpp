#include "Rivals.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <utility>

#include "Guilds.h"
#include "Rules.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

constexpr int first_id = 5000, weakest_grade = 2, best_grade = 6;

Records rules(const char* kind)
{
    Records rows = Tables::rows("rivals");
    std::erase_if(rows, [&](const Record& row) { return row.node().name() != std::string(kind); });
    return rows;
}

std::vector<std::string> namesOf(const Record& row)
{
    return StringUtil::split(row["names"].text(), " ");
}

/// Random numbers that are the same in each game, so that the simulated players never change.
class Dice {
public:
    explicit Dice(int rival) : numbers_(unsigned(rival) + 1) { numbers_.discard(5); }
    int below(int end) { return int(numbers_() % unsigned(end)); }

private:
    std::minstd_rand numbers_;
};

/// Chooses a hero whose grade fits the strength of the simulated player. `faith` is the race that their guild prefers,
/// such as "Heaven": in about half of the calls, only heroes of this race are considered. Returns 0 if no hero fits.
int chooseHero(const Rival& rival, const std::string& faith, Dice& dice)
{
    const int grade =
        std::clamp(weakest_grade + int((best_grade - weakest_grade + 1) * rival.might) - dice.below(2), 1, best_grade);
    const bool wants_faith = !faith.empty() && dice.below(2) > 0;
    Records heroes = Tables::rows("HeroModelList");
    std::erase_if(heroes, [&](const Record& hero) {
        const auto known = std::ranges::find(rival.squad.fighters, int(hero["id"]), &Fighter::hero_id);
        return hero["grade"] != grade || known != rival.squad.fighters.end() ||
               (wants_faith && !hero["type"].is(faith));
    });
    return heroes.empty() ? 0 : int(heroes[dice.below(int(heroes.size()))]["id"]);
}

void gather(Rival& rival, const std::string& faith, Dice& dice)
{
    const int places = Rules::openSlots("squad_slot", rival.level);
    while (int(rival.squad.fighters.size()) < places) {
        const int hero_id = chooseHero(rival, faith, dice);
        if (hero_id == 0) continue;
        const int level = std::max(1, rival.level * (75 + dice.below(25)) / 100);
        const int enhance = int(Tables::find("HeroModelList", "id", hero_id)["max_enhance"] * rival.might);
        rival.squad.fighters.push_back(Squads::fighter(hero_id, level, enhance));
        rival.squad.fighters.back().place = int(rival.squad.fighters.size());
    }
}

/// Makes the heroes stronger or weaker, as equipment would, so that players of any strength find equal opponents.
void equip(Rival& rival, const Record& people)
{
    const double weakest = people["weakest"], strongest = people["strongest"];
    const double share = weakest * std::pow(strongest / weakest, rival.might) / rival.squad.power();
    for (Fighter& fighter : rival.squad.fighters) {
        fighter.hp *= share;
        fighter.atk *= share;
    }
}

/// Fills the rune slots of a simulated player, who has only one rune of each type, like real players.
void setRunes(Rival& rival, Dice& dice)
{
    constexpr int best_level = 4;

    const int level = 1 + int((best_level - 1) * rival.might);
    for (int slot = Rules::openSlots("rune_slot", rival.level); slot > 0; --slot) {
        const Records& runes = Tables::rows("RuneModelList");
        const std::string type = runes[dice.below(int(runes.size()))]["type"].text();
        rival.squad.runes[type] = Tables::find("RuneModelList", "type", type, "level", level)["value"].real();
    }
}

/// Chooses the guild for a simulated player. The first guilds get many members, the last ones only a few.
std::size_t guildOf(int number, std::size_t guilds)
{
    constexpr double crowding = 1.6;
    return std::size_t(double(guilds) * std::pow(std::fmod(number * std::numbers::phi, 1), crowding));
}

std::vector<Rival> gatherAll()
{
    std::vector<std::pair<std::string, Record>> words;
    for (const Record& temper : rules("temper"))
        for (const std::string& word : namesOf(temper)) words.emplace_back(word, temper);
    const std::vector<std::string> beasts = namesOf(rules("beasts").front());
    const Records guilds = rules("guild");
    const Record people = rules("people").front();

    std::vector<Rival> rivals;
    for (int number = 0; number < people["count"]; ++number) {
        const auto place = std::size_t(number);
        const auto& [word, temper] = words[place % words.size()];
        const Record guild = number % 3 > 0 ? guilds[guildOf(number, guilds.size())] : Record();
        const double might = 1 - number / double(people["count"] - 1);
        Rival rival{.id = first_id + number,
                    .name = word + beasts[place % beasts.size()],
                    .guild_name = guild["name"].text(),
                    .level = people["to"] + int((people["from"] - people["to"]) * might),
                    .might = might,
                    .temper = temper};
        Dice dice(number);
        gather(rival, guild["heroes"].text(), dice);
        equip(rival, people);
        setRunes(rival, dice);
        rival.squad.name = rival.name;
        rival.power = rival.squad.power();
        rivals.push_back(std::move(rival));
    }
    return rivals;
}

} // namespace

void Rival::write(const World& world, Reply::Element row) const
{
    row.set("id", id);
    row.set("name", name);
    row.set("guild_name", Guilds::nameFor(world, *this));
    row.set("level", level);
}

const std::vector<Rival>& Rivals::all()
{
    static const std::vector<Rival> the = gatherAll();
    return the;
}

const Rival& Rivals::find(int id)
{
    const auto known = std::ranges::find(all(), id, &Rival::id);
    return known == all().end() ? all().front() : *known;
}

const Rival* Rivals::named(const std::string& name)
{
    const auto known = std::ranges::find(all(), StringUtil::folded(name),
                                         [](const Rival& rival) { return StringUtil::folded(rival.name); });
    return known == all().end() ? nullptr : &*known;
}
