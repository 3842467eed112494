#include "Traveller.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iterator>
#include <sstream>

#include "Rules.h"
#include "Strength.h"
#include "Tables.h"

namespace {

constexpr double tries = 1.3;           ///< three battles in ten are fought again, for a star that was missing
constexpr double taxes_a_day = 7;       ///< three of the town, some of them great, and the threefold one of the market
constexpr double fire = 0.8;            ///< the forge's, for who waits until it burns well
constexpr int lessons = 5;              ///< battles in which the guide leads
constexpr int friends = 2, legends = 3; ///< types of summons

Record modelOf(const Record& hero)
{
    return Tables::find("HeroModelList", "id", hero["hero_id"]);
}

/// He has built one of his two towers.
std::string lineOf(const Record& hero)
{
    return hero["hero_id"] % 2 ? "1" : "2";
}

std::string typeOf(const Record& hero)
{
    return modelOf(hero)["type"].text();
}

int gradeOf(const Record& hero)
{
    return modelOf(hero)["grade"];
}

Record towerOf(const Record& hero, int more = 0)
{
    const std::string line = lineOf(hero);
    return Tables::find("HeroUpgradeModelList", "hero_type", typeOf(hero), "sub_type", line, "class_level",
                        hero["sub_type" + line] + more);
}

/// All kinds of towers are worth the same, at each of their steps.
double strengthOf(const Record& hero)
{
    const Record tower = towerOf(hero), first = towerOf(hero, 1 - hero["sub_type" + lineOf(hero)]);
    return Strength::ofHero(hero, "atk") * Strength::ofHero(hero, "speed") * tower["atk"].real() *
           tower["speed"].real() / (first["atk"].real() * first["speed"].real());
}

std::pair<int, int> promiseOf(const Record& hero)
{
    return {gradeOf(hero), hero["exp"]};
}

double attackOf(const Traveller::Equipment& equipment)
{
    const Record weapon = Tables::find("EquipModelList", "equip_type", "Weapon", "grade", equipment.grade);
    return weapon["base_atk"].real() + (equipment.level - 1) * weapon["diff_atk"].real();
}

/// What the next level of a piece costs on average.
double priceOf(const Traveller::Equipment& equipment)
{
    return Tables::find("EquipLevelModelList", "grade", equipment.grade, "level", equipment.level)["upgrade_cost"] /
           fire;
}

/// Raises so many pieces together as far as the silver reaches.
void enhance(Traveller::Equipment& equipment, std::size_t pieces, double& silver)
{
    const int most = Tables::find("EquipModelList", "equip_type", "Weapon", "grade", equipment.grade)["max_level"];
    for (double price; equipment.level < most && silver >= (price = double(pieces) * priceOf(equipment));
         ++equipment.level)
        silver -= price;
}

/// How often a kind of card is among the three of a victory, which are all different.
double inHand(const Record& card)
{
    constexpr double all = 100;
    const auto is = [](const Record& one, const Record& other) { return one.node() == other.node(); };
    double missed = 0;
    for (const Record& first : Tables::rows("cards"))
        for (const Record& second : Tables::rows("cards")) {
            if (is(first, card) || is(second, card) || is(first, second)) continue;
            const double after_one = all - first["chance"], after_two = after_one - second["chance"];
            missed += first["chance"] / all * (second["chance"] / after_one) * (1 - card["chance"] / after_two);
        }
    return 1 - missed;
}

} // namespace

Traveller::Traveller()
{
    constexpr int guest = 2; ///< the grade of who comes in the guide's first lesson
    for (const Record& hero : world_.all("hero")) came_[gradeOf(hero)] += 1;
    meetOne(guest);
    points_ = world_.the("player")["ap"];
}

void Traveller::win(const Record& stage)
{
    if (++battles_ == lessons + 1) {
        for (const Record& lesson : Tables::rows("quests"))
            if (lesson.is("group_type", "Tutorial")) take(lesson["reward"].text());
        visit();
    }
    const double cost = tries * Tables::value("ValueAttakAP");
    for (; points_ < cost; ++visits_, visit()) points_ = world_.the("player")["ap_max"];
    points_ -= cost;

    const int exp = int(std::lround(tries * stage["exp"]));
    world_.the("player")["exp"] += exp;
    for (const Record& hero : team()) hero["exp"] += exp;
    take("g0*" + stage["gold"].text() + " m0*" + stage["medal"].text(), tries);
    takeOneOf(stage["display_reward"].text(), tries);
    for (const Record& card : Tables::rows("cards")) takeOneOf(card["one_of"].text(), inHand(card));
    if (const Record place = Tables::find("SectionModelList", "id", stage["section_id"]);
        place["stage_count"] == stage["idx"])
        for (const char* reward : {"reward1", "reward2", "reward3", "reward4"}) take(place[reward].text());

    const Record player = world_.the("player");
    const int before = player["ap"];
    Rules::grow(world_);
    points_ += player["ap"] - before; // a new level brings some
}

/// All that is there to do twice a day.
void Traveller::visit()
{
    constexpr double part = 0.5; ///< of what a day brings

    Rules::grow(world_);
    silver.earn(taxes_a_day * world_.the("player_tax")["base_tax_gold"] * part);
    for (const Record& quest : Tables::rows("quests"))
        if (quest.is("group_type", "Daily")) take(quest["reward"].text() + " " + quest["basic_reward"].text(), part);
    const Records& days = Tables::rows("attendance");
    for (const Record& day : days) take(day["reward"].text(), part / double(days.size()));
    summon(friends, Tables::value("MaxFriendRecruitFree") * part);
    summon(legends, Tables::value("MaxRecruitFree") * part);
    train();
    buildTowers();
    forge();
}

void Traveller::take(const std::string& reward_code, double times)
{
    std::istringstream words(reward_code);
    for (std::string word; words >> word;) {
        char letter = 0;
        int id = 0, count = 0;
        std::sscanf(word.c_str(), "%c%d*%d", &letter, &id, &count);
        const double amount = count * times;
        if (letter == 'g') silver.earn(amount);
        if (letter == 'm') medals.earn(amount);
        if (letter == 'i') takeItem(Tables::find("ItemModelList", "id", id), amount);
        if (letter == 'e' && Tables::find("EquipModelList", "id", id)["base_atk"] > 0) pieces_[id / 10] += amount;
    }
}

void Traveller::takeOneOf(const std::string& things, double times)
{
    std::istringstream words(things);
    take(things, times / double(std::distance(std::istream_iterator<std::string>(words), {})));
}

/// Uses it for what it is good for.
void Traveller::takeItem(const Record& model, double count)
{
    if (model.is("key", "ApPotion")) points_ += count * Tables::value("ValueAttakAP");
    if (model.is("key", "Recruit1")) summon(friends, count);
    if (model.is("key", "Recruit3")) summon(legends, count);
    if (model.is("type", "HeroPiece")) {
        double& parts = parts_["hero" + model["piece_id"].text()];
        for (parts += count / model["compose_cnt"]; parts >= 1; --parts) meet(model["piece_id"]);
    }
}

/// Each summon calls six heroes, and the best of them joins: for certain a rare one when its gauge is full.
void Traveller::summon(int type, double times)
{
    constexpr int offers = 6, grades = 6;

    const Record rules = findIn(Tables::rows("temple"), "type", type);
    const double full = 1 / double(Tables::value(rules["full"].text().c_str()));
    double up_to = 0; // so many of those who come are of this grade at most
    for (int grade = 1; grade <= grades; ++grade) {
        const std::string name = "grade" + std::to_string(grade);
        const double below = std::pow(up_to, offers);
        up_to += rules[name] / 1000.0;
        const double chance = std::pow(up_to, offers) - below;
        double& parts = parts_[name];
        for (parts += times * std::lerp(chance, rules["certain"] == grade, full); parts >= 1; --parts) meetOne(grade);
    }
}

/// They come in their order, and then the same again.
void Traveller::meetOne(int grade)
{
    Records heroes = Tables::rows("HeroModelList");
    std::erase_if(heroes, [&](const Record& hero) { return hero["grade"] != grade; });
    std::ranges::stable_sort(heroes, {}, [](const Record& hero) { return hero["id"] % 100; });
    meet(heroes[std::size_t(came_[grade]++) % heroes.size()]["id"]);
}

void Traveller::meet(int hero_id)
{
    Record hero = world_.find("hero", "hero_id", hero_id);
    if (hero) {
        hero["enhance"] = std::min<int>(modelOf(hero)["max_enhance"], hero["enhance"] + 1);
        return;
    }
    hero = world_.add("hero");
    hero["hero_id"] = hero_id;
    hero["level"] = hero["sub_type1"] = hero["sub_type2"] = 1;
}

Records Traveller::team() const
{
    constexpr int of_each_type = 2;
    Records heroes = world_.all("hero"), team;
    std::ranges::stable_sort(heroes, std::greater(), strengthOf);
    std::map<std::string, int> chosen;
    for (const Record& hero : heroes)
        if (chosen[typeOf(hero)]++ < of_each_type) team.push_back(hero);

    std::ranges::stable_sort(heroes, std::greater(), promiseOf);
    for (const Record& hero : heroes) {
        const auto isHe = [&](const Record& other) { return other["hero_id"].is(hero["hero_id"]); };
        if (std::ranges::any_of(team, isHe)) continue;
        const auto worst = std::find_if(team.rbegin(), team.rend(),
                                        [&](const Record& other) { return typeOf(other) == typeOf(hero); });
        if (gradeOf(*worst) >= gradeOf(hero)) continue;
        *worst = hero;
        break;
    }
    return team;
}

/// Those who know least learn most.
void Traveller::train()
{
    constexpr int better_training = 2, at_once = 3;
    const Record kind = Tables::find("TrainModelList", "id", better_training);
    Records heroes = team();
    std::ranges::stable_sort(heroes, {}, [](const Record& hero) { return int(hero["exp"]); });
    heroes.resize(std::min<std::size_t>(heroes.size(), at_once));
    for (const Record& hero : heroes) {
        const int price = Tables::find("HeroLevelModelList", "level", hero["level"])["train2_gold"];
        if (silver.left < price) continue;
        silver.left -= price;
        hero["exp"] += kind["total_time"] / kind["tick_time"] * kind["tick_exp"];
    }
}

/// The cheapest step of all comes first.
void Traveller::buildTowers()
{
    const auto price = [](const Record& hero) { return int(towerOf(hero, 1)["req_medal"]); };
    while (true) {
        Records heroes = team();
        std::erase_if(heroes, [](const Record& hero) {
            const Record next = towerOf(hero, 1);
            return !next || hero["level"] < next["req_level"];
        });
        const auto builder = std::ranges::min_element(heroes, {}, price);
        if (builder == heroes.end() || medals.left < price(*builder)) return;
        medals.left -= price(*builder);
        (*builder)["sub_type" + lineOf(*builder)] += 1;
    }
}

/// When there are enough pieces of a better grade, he saves until they are as good as the old ones.
void Traveller::forge()
{
    constexpr int pieces_of_hero = 3;
    const std::size_t worn = team().size() * pieces_of_hero;
    if (pieces_[equipment_.grade + 1] < double(worn)) return enhance(equipment_, worn, silver.left);
    Equipment better{equipment_.grade + 1, 1};
    double left = silver.left;
    enhance(better, worn, left);
    if (attackOf(better) < attackOf(equipment_)) return;
    equipment_ = better;
    silver.left = left;
}

World Traveller::gameAt(int section_id) const
{
    constexpr int attacking[] = {1, 4, 5}; ///< weapons, gauntlets and brooches

    World game = world_;
    for (const Record& known : game.all("section")) game.remove(known);
    const Record section = game.add("section");
    section["section_id"] = section_id;
    std::string lines;
    for (const Record& hero : team()) {
        lines += lineOf(hero);
        section["h" + std::to_string(lines.size())] = hero["hero_id"];
        for (const int type : attacking) {
            const Record piece = game.add("equip");
            piece["hero_id"] = hero["hero_id"];
            piece["equip_id"] = equipment_.grade * 10 + type;
            piece["level"] = equipment_.level;
        }
    }
    section["sub_type"] = lines;
    return game;
}
