#include "Rules.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <random>
#include <sstream>

#include "Calendar.h"
#include "Conquests.h"
#include "Events.h"
#include "Guilds.h"
#include "Leagues.h"
#include "Mail.h"
#include "Quests.h"
#include "Raids.h"
#include "Ranking.h"
#include "Tables.h"
#include "squads/Squad.h"

namespace {

constexpr int points_of_level = 20; ///< action points that a new level brings, enough for two battles
constexpr int hour = 3600, special_tax_from = 12, special_tax_to = 22;

/// Restores points that the player has used, such as action points: one every `seconds`, up to the field `most`.
void refill(const Record& who, const char* points, const char* most, const char* countdown, int seconds)
{
    double over = who[countdown].secondsSinceEnd();
    if (who[countdown] == 0 && over > 0) {
        const int come_back = 1 + int(over / seconds);
        who[points] = std::max(int(who[points]), std::min(int(who[most]), who[points] + come_back));
        over -= (come_back - 1) * seconds;
        who[countdown] = 0;
    } else {
        over = 0;
    }
    if (who[points] >= who[most])
        who[countdown] = 0;
    else if (who[countdown] == 0)
        who[countdown].countDown(seconds - over);
}

/// Ends the daily event of the gacha draws. A reward that the player has earned but not taken comes by mail.
void endDraws(World& world)
{
    const Record own = world.the("player_gacha"), event = Tables::find("gacha", "id", 1);
    if (own["buy_count"] == 0 && own["point"] >= event["max_count"])
        Mail::send(world, event["name"].text(), "You had earned this. |", event["reward"].text());
    own["point"] = own["buy_count"] = 0;
}

void beginDay(World& world)
{
    for (const char* count : {"normal_use", "rare_use", "special_enable"}) world.the("player_tax")[count] = 0;
    for (const char* count : {"recruit_count", "friend_recruit_count"}) world.the("player_hero")[count] = 0;
    for (const char* count : {"fast_attack", "velloc_today"}) world.the("player")[count] = 0;
    for (const char* waits : {"enable_vip_daily_reward", "can_attendance"}) world.the("player")[waits] = 1;
    for (const Record& pack : world.all("premium")) {
        // A day of the pack is used up only after the player has collected that day's reward.
        if (pack["possible"] > 0) continue;
        if (pack["left"] >= 0) pack["left"] -= 1;
        pack["possible"] = pack["left"] >= 0;
    }
    endDraws(world);
    Events::beginDay(world);
    Leagues::beginDay(world);
    Guilds::beginDay(world);
    Conquests::beginDay(world);
    Quests::newDay(world);
}

/// Adds a record for each premium pack that can be bought. Its field `left` is the number of days left, or -1 if the
/// player doesn't have the pack.
void offerPacks(World& world)
{
    for (const Record& product : Tables::rows("device")) {
        if (product["days"] <= 0) continue;
        Record pack = world.find("premium", "key", product["key"]);
        if (!pack) {
            pack = world.add("premium");
            pack["key"] = product["key"];
            pack["left"] = -1;
        }
        pack["cash"] = product["daily"];
    }
}

/// Sets `special_enable` to 2 while the player can collect the special tax, and to 0 at other times. If the player has
/// already collected it today, `special_enable` is 1 and doesn't change.
void openSpecialTax(const Record& tax)
{
    const double from = Calendar::at(special_tax_from), to = Calendar::at(special_tax_to), now = secondsNow();
    Calendar::stamp(tax["special_start_date"], from);
    Calendar::stamp(tax["special_end_date"], to);
    if (tax["special_enable"] != 1) tax["special_enable"] = from <= now && now < to ? 2 : 0;
}

/// Updates the chance that the forge succeeds in enhancing equipment. The chance rises and falls slowly, by one step
/// every few minutes.
void updateFire(const Record& forge)
{
    const Record fire = Tables::find("forge", "of", "fire");
    const int low = fire["low"], step = fire["step"], every = fire["every"], steps = (fire["high"] - low) / step;
    const double now = secondsNow();
    const int turn = int(std::fmod(now / every, 2 * steps));
    forge["upgrade_prop"] = low + step * std::min(turn, 2 * steps - turn);
    forge["upgrade_prop_is_increase"] = turn < steps;
    forge["upgrade_prop_remain"].countDownTo(every * std::ceil(now / every));
}

struct Growth {
    const char *table, *level, *exp;
};

constexpr Growth player_growth{"PlayerLevelModelList", "level", "exp"}, vip_growth{"VipModelList", "vip", "vip_exp"},
    hero_growth{"HeroLevelModelList", "level", "exp"};

/// Raises the level while the experience reaches the `next_exp` of this level, and returns whether the level has risen.
/// Levels never fall: if an old saved game has too little experience for its level, the experience is raised.
bool rise(const Record& who, const Growth& growth)
{
    const auto end = [&](int level) { return int(Tables::find(growth.table, "level", level)["next_exp"]); };
    const int before = who[growth.level];
    int level = before;
    if (who[growth.exp] < end(before - 1)) who[growth.exp] = end(before - 1);
    while (who[growth.exp] >= end(level) && Tables::find(growth.table, "level", level + 1)) ++level;
    who[growth.level] = level;
    return level > before;
}

/// Raises the evolution of a piece of equipment while there is enough experience.
void evolve(const Record& piece)
{
    const int step = Tables::find("forge", "of", "evolution")["exp"], most = Tables::value("MaxEquipEnhance");
    const auto next = [&] { return step * (piece["enhance_level"] + 1); };
    while (piece["enhance_exp"] >= next() && piece["enhance_level"] < most) {
        piece["enhance_exp"] -= next();
        piece["enhance_level"] += 1;
    }
    piece["enhance_exp_next"] = next();
}

std::mt19937& luck()
{
    static std::mt19937 numbers(std::random_device{}());
    return numbers;
}

} // namespace

void Rules::update(World& world)
{
    const Record player = world.the("player"), raider = world.the("raid_player"), tax = world.the("player_tax");
    refill(player, "ap", "ap_max", "ap_update_remain", hour / 12);
    refill(player, "bp", "bp_max", "bp_update_remain", hour / 2);
    refill(player, "dp", "dp_max", "dp_update_remain", hour);
    refill(raider, "rp", "max_rp", "rp_update_remain", hour);
    refill(world.the("player_mirrin"), "gift_point", "gift_point_max", "gift_update_remain", hour / 2);
    refill(world.the("player_guild"), "gift_point", "gift_point_max", "gift_update_remain", hour / 2);

    if (player["daily_remain"] == 0) {
        if (!player["daily_remain"].text().empty()) beginDay(world);
        player["daily_remain"].countDownTo(Calendar::at(0, 1));
    }
    Quests::begin(world);
    offerPacks(world);
    Events::update(world);
    Raids::update(world);
    Leagues::update(world);
    Guilds::update(world);
    Conquests::update(world);
    Mail::update(world);
    openSpecialTax(tax);
    updateFire(world.the("player_equip"));
    if (tax["normal_remain"] == 0) tax["normal_remain"] = -1; // -1 means that no countdown is running
}

int Rules::random(int below)
{
    return std::uniform_int_distribution(0, below - 1)(luck());
}

void Rules::repeatLuck(int seed)
{
    luck().seed(unsigned(seed));
}

std::string Rules::oneOf(const std::string& words)
{
    std::istringstream stream(words);
    const std::vector<std::string> all{std::istream_iterator<std::string>(stream), {}};
    return all.at(std::size_t(random(int(all.size()))));
}

int Rules::openSlots(const char* slots, int level)
{
    int open = 0;
    for (const Record& row : Tables::rows("PlayerLevelModelList"))
        if (row["level"] <= level) open += row[slots];
    return open;
}

void Rules::copyToOrg(World& world)
{
    struct Twin {
        const char *kind, *field, *before;
    };
    constexpr Twin twins[] = {{"player", "gold", "org_gold"},
                              {"player", "level", "org_level"},
                              {"item", "count", "org_count"},
                              {"rune", "count", "org_count"},
                              {"hero", "enhance", "org_enhance"},
                              {"equip", "level", "org_level"},
                              {"equip", "enhance_level", "org_enhance_level"}};
    Calendar::stamp(world.the("player")["last_check_at"], world.the("player")["looked_at"].real());
    for (const auto& [kind, field, before] : twins)
        for (const Record& record : world.all(kind)) record[before] = int(record[field]);
}

void Rules::grow(World& world)
{
    const Record player = world.the("player"), tax = world.the("player_tax");
    rise(player, vip_growth);
    const Record vip = Tables::find("VipModelList", "level", player["vip"]);
    player["ap_max"] = vip["ap_max"];
    player["bp_max"] = vip["bp_max"];
    tax["normal_max"] = vip["tax_max"];
    const int before = player["level"];
    if (rise(player, player_growth)) player["ap"] += points_of_level * (player["level"] - before);

    const int level = player["level"];
    player["prev_exp"] = int(Tables::find("PlayerLevelModelList", "level", level - 1)["next_exp"]);
    player["next_exp"] = Tables::find("PlayerLevelModelList", "level", level)["next_exp"];
    player["rune_slot_max"] = openSlots("rune_slot", level);
    player["squad_slot_max"] = openSlots("squad_slot", level);
    tax["base_tax_gold"] = 160 + 40 * level;

    const Record squad = world.the("player_pvp");
    const Records heroes = world.all("hero");
    for (const Record& hero : heroes) hero["squad_idx"] = 0;
    for (int place = 1; place <= 8; ++place)
        if (const Record hero = findIn(heroes, "hero_id", squad["hero" + std::to_string(place)]))
            hero["squad_idx"] = place;

    player["hero_ladder"] = std::to_string(Ranking::starsOf(world));
    player["count_train"] = 0;
    for (const Record& hero : heroes) {
        rise(hero, hero_growth);
        player["count_train"] += hero["train_type"] > 0;
        hero["power"] = Squads::fighter(world, hero).power();
    }
    for (const Record& piece : world.all("equip")) {
        const int grade = Tables::find("EquipModelList", "id", piece["equip_id"])["grade"];
        piece["sell_cost"] = Tables::find("EquipLevelModelList", "grade", grade, "level", piece["level"])["sell_cost"];
        evolve(piece);
    }
}

int Rules::missedDays(const World& world)
{
    constexpr double most = 100; // a longer absence is probably a wrong clock

    // The countdown `daily_remain` has ended at the midnight after the last visit.
    const double midnight = secondsNow() - world.the("player")["daily_remain"].secondsSinceEnd();
    return int(std::lround(std::clamp((Calendar::at(0) - midnight) / (24 * hour), 0.0, most)));
}

std::string Rules::times(const std::string& reward, int count)
{
    std::istringstream words(reward);
    std::string product;
    for (std::string word; words >> word;) {
        const std::size_t amount = word.find('*') + 1;
        product += word.substr(0, amount) + std::to_string(count * std::atoi(word.c_str() + amount)) + " ";
    }
    return product;
}

int Rules::withBonuses(const World& world, const char* what, int amount)
{
    int strongest = 0;
    for (const Record& piece : world.all("equip"))
        if (piece["hero_id"] > 0 &&
            Tables::find("ImbueModelList", "id", piece["imbue_id"]).is("type", std::string(what)))
            strongest = std::max(strongest, int(piece["imbue_value"]));
    const int hundredths = amount * strongest;
    return Guilds::withBuff(world, what, amount + hundredths / 100 + (random(100) < hundredths % 100));
}
