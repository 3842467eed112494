// Hires, deploys and trains heroes.

#include <algorithm>
#include <cmath>
#include <sstream>

#include "Household.h"
#include "Strength.h"
#include "Tables.h"
#include "nameOf.h"

namespace {

/// Each training adds to the trainers' cooldown. The trainers accept a new training while the cooldown is at most this
/// long, in seconds.
constexpr int cooldown_allowed = 30 * 60;

Record modelOf(int hero_id)
{
    return Tables::find("HeroModelList", "id", hero_id);
}

Record heroOf(const Session& session, int hero_id)
{
    return session.world.find("hero", "hero_id", hero_id);
}

/// Returns the upgrade branch of the hero's tower: "1" or "2".
std::string branchOf(int hero_id)
{
    return hero_id % 2 ? "1" : "2";
}

Record towerOf(const Record& hero, int more = 0)
{
    const std::string branch = branchOf(hero["hero_id"]);
    return Tables::find("HeroUpgradeModelList", "hero_type", modelOf(hero["hero_id"])["type"], "sub_type", branch,
                        "class_level", hero["sub_type" + branch] + more);
}

/// Returns the strength that a hero will soon have: in the team, heroes quickly catch up in level.
double promiseOf(const Record& hero, int level_of_others)
{
    constexpr double soon = 0.6;
    const Record model = modelOf(hero["hero_id"]);
    const double behind = std::max(0, level_of_others - hero["level"]);
    const double more = soon * behind * model["diff_atk"].real() / model["base_atk"].real();
    return Strength::ofHero(hero, "atk") * Strength::ofHero(hero, "speed") * (1 + more);
}

bool isOneOf(const std::vector<int>& heroes, int hero_id)
{
    return std::ranges::count(heroes, hero_id) > 0;
}

/// Returns the heroes that the rebirth of a hero uses up. Never chooses heroes of the team. Returns an empty list if a
/// required hero is missing.
std::vector<int> materialsFor(const Session& session, int hero_id, const std::vector<int>& team)
{
    std::vector<int> materials;
    std::istringstream entries(modelOf(hero_id)["rebirth_material"].text());
    for (std::string entry; std::getline(entries, entry, ',');) {
        const int wanted = std::atoi(entry.c_str());
        int found = 0;
        for (const Record& hero : session.world.all("hero")) {
            const int id = hero["hero_id"];
            const bool fits = wanted > 0 ? id == wanted : modelOf(id)["grade"] == -wanted;
            if (fits && id != hero_id && !isOneOf(team, id) && !isOneOf(materials, id) && hero["train_type"] == 0)
                found = id;
        }
        if (found == 0) return {};
        materials.push_back(found);
    }
    return materials;
}

/// Rates a hero in the pub, mostly by grade. Among heroes of one grade, those of the team are best, because hiring them
/// again gives them an enhancement. New heroes come next.
int worthOf(const Session& session, int hero_id, const std::vector<int>& team)
{
    const Record model = modelOf(hero_id), known = heroOf(session, hero_id);
    if (!Household::mayGrow(session, hero_id)) return model["grade"]; // hiring this hero again would be useless
    return model["grade"] * 10 + (!known ? 3 : isOneOf(team, hero_id) ? 5 : -8);
}

/// Dismisses the hero with the lowest grade outside the team, to make room for a new one.
void sendOneAway(Session& session, const std::vector<int>& team)
{
    int least = 0;
    for (const Record& hero : session.world.all("hero")) {
        const int id = hero["hero_id"];
        if (isOneOf(team, id) || hero["train_type"] != 0) continue;
        if (least == 0 || modelOf(id)["grade"] < modelOf(least)["grade"]) least = id;
    }
    session.ask("hero/doUnequipAll", {{"hero_id", std::to_string(least)}});
    session.ask("hero/doFire", {{"hero_id", std::to_string(least)}});
}

void hire(Session& session)
{
    const std::vector<int> team = Household::team(session);
    int best = 0, most = 0;
    for (int place = 1; place <= 6; ++place) {
        const int worth = worthOf(session, session.world.the("player_hero")["pub" + std::to_string(place)], team);
        if (worth > most) best = place, most = worth;
    }
    if (best == 0) return;
    const int room = Tables::find("VipModelList", "level", session.player()["vip"])["hero_max"];
    if (int(session.world.all("hero").size()) >= room) sendOneAway(session, team);
    session.ask("hero/pub/doHire", {{"pub_idx", std::to_string(best)}});
}

bool mayLearn(const Record& hero)
{
    return bool(Tables::find("HeroLevelModelList", "level", hero["level"] + 1));
}

void buildTowers(Session& session)
{
    const auto price = [&](int id) {
        const Record hero = heroOf(session, id), next = towerOf(hero, 1);
        return next && hero["level"] >= next["req_level"] ? int(next["req_medal"]) : 1'000'000;
    };
    while (true) {
        const std::vector<int> team = Household::team(session);
        const int id = *std::ranges::min_element(team, {}, price);
        if (session.player()["medal"] < price(id)) return;
        const Query query{{"hero_id", std::to_string(id)}, {"sub_type", branchOf(id)}};
        if (!session.ask("hero/doUpgrade", query)) return;
    }
}

} // namespace

bool Household::mayGrow(const Session& session, int hero_id)
{
    const Record known = heroOf(session, hero_id);
    return !known || known["enhance"] < modelOf(hero_id)["max_enhance"];
}

/// Returns the two strongest heroes of each race (Heaven, Dark, Nature, Mortal), because each race is strong against
/// different enemies. If the player has fewer than two heroes of a race, adds strong heroes of other races.
std::vector<int> Household::team(const Session& session)
{
    constexpr std::size_t towers = 8;
    constexpr int of_each_race = 2;

    Records heroes = session.world.all("hero");
    int highest = 1;
    for (const Record& hero : heroes) highest = std::max(highest, int(hero["level"]));
    std::ranges::stable_sort(heroes, std::greater(), [&](const Record& hero) { return promiseOf(hero, highest); });
    std::map<std::string, int> chosen;
    std::vector<int> team, others;
    for (const Record& hero : heroes)
        (chosen[modelOf(hero["hero_id"])["type"].text()]++ < of_each_race ? team : others).push_back(hero["hero_id"]);
    team.insert(team.end(), others.begin(), others.end());
    team.resize(std::min(team.size(), towers));
    return team;
}

void Household::deploy(Session& session, int section_id)
{
    const std::string id = std::to_string(section_id);
    if (!session.world.find("section", "section_id", id)) session.ask("defence/SectionData", {{"section_id", id}});
    std::string branches(8, '0');
    Query query{{"section_id", id}};
    bool is_new = false;
    const std::vector<int> heroes = team(session);
    for (std::size_t place = 0; place < branches.size(); ++place) {
        const int hero = place < heroes.size() ? heroes[place] : 0;
        if (hero > 0) branches[place] = branchOf(hero)[0];
        const std::string field = "h" + std::to_string(place + 1);
        query.emplace(field, std::to_string(hero));
        is_new = is_new || session.world.find("section", "section_id", id)[field] != hero;
    }
    query.emplace("sub_type", branches);
    if (is_new) session.ask("defence/doDeploy", query);
}

std::string Household::wish(const Session& session)
{
    const std::vector<int> defenders = team(session);
    for (const int id : defenders)
        if (const int next = modelOf(id)["rebirth_hero"]; next > 0 && mayGrow(session, next))
            return nameOf(modelOf(next));
    for (const int id : defenders)
        if (heroOf(session, id)["enhance"] < modelOf(id)["max_enhance"])
            return "an enhancement for " + nameOf(modelOf(id));
    for (const int id : defenders)
        if (const Record next = towerOf(heroOf(session, id), 1)) return nameOf(next);
    for (const Record& piece : session.world.all("equip")) {
        const Record model = Tables::find("EquipModelList", "id", piece["equip_id"]);
        if (piece["hero_id"] > 0 && piece["level"] < model["max_level"]) return "a better " + nameOf(model);
    }
    return "nothing";
}

void Household::callHeroes(Session& session)
{
    struct Kind {
        const char *type, *used, *free, *ticket;
    };
    constexpr Kind kinds[] = {{"2", "friend_recruit_count", "MaxFriendRecruitFree", "Recruit1"},
                              {"3", "recruit_count", "MaxRecruitFree", "Recruit3"}};
    for (const auto& [type, used, free, ticket] : kinds)
        while (session.world.the("player_hero")[used] < Tables::value(free) || session.has(ticket) > 0) {
            if (!session.ask("hero/pub/doRareSummon", {{"type", type}})) break;
            // Summoning and hiring are two tutorial quests. The second begins when the first reward is claimed.
            claimQuests(session);
            hire(session);
        }
}

/// Carries out all possible rebirths, first those of the team. Uses up only heroes outside the team.
void Household::rebirthHeroes(Session& session)
{
    const std::vector<int> defenders = team(session);
    std::vector<int> candidates = defenders, others;
    for (const Record& hero : session.world.all("hero"))
        if (!isOneOf(defenders, hero["hero_id"])) others.push_back(hero["hero_id"]);
    std::ranges::stable_sort(others, std::greater(), [](int id) { return int(modelOf(id)["grade"]); });
    candidates.insert(candidates.end(), others.begin(), others.end());
    for (const int id : candidates) {
        const int next = modelOf(id)["rebirth_hero"];
        if (next == 0 || heroOf(session, id)["train_type"] != 0 || !mayGrow(session, next)) continue;
        const std::vector<int> materials = materialsFor(session, id, defenders);
        if (materials.empty()) continue;
        Query query{{"hero_id", std::to_string(id)}};
        for (const int material : materials) query.emplace("material_id", std::to_string(material));
        if (session.ask("hero/doRebirth", query)) return rebirthHeroes(session);
    }
}

void Household::endTrainings(Session& session)
{
    std::vector<std::string> done;
    for (const Record& hero : session.world.all("hero"))
        if (hero["train_type"] != 0 && hero["train_remain"] == 0) done.push_back(hero["hero_id"].text());
    for (const std::string& id : done) session.ask("hero/train/doTrainComplete", {{"hero_id", id}});
}

/// Trains the heroes of the team, those with the least experience first. Trains other heroes only when the team can't
/// learn more.
void Household::teach(Session& session)
{
    endTrainings(session);
    const auto levelOf = [&](int id) { return int(heroOf(session, id)["exp"]); };
    std::vector<int> pupils = team(session);
    const auto isDone = [&](int id) { return !mayLearn(heroOf(session, id)); };
    if (std::ranges::all_of(pupils, isDone))
        for (const Record& hero : session.world.all("hero")) pupils.push_back(hero["hero_id"]);
    std::erase_if(pupils, isDone);
    const auto tired = [&] { return session.world.the("player_hero")["trainup_remain"] > cooldown_allowed; };
    while (!pupils.empty() && session.has("TrainInstant") > 0) {
        if (tired() && (session.has("Accelerate") == 0 || !session.ask("hero/train/doTrainAccelerate"))) break;
        const int id = *std::ranges::min_element(pupils, {}, levelOf);
        if (!session.ask("hero/train/doTrainInstant", {{"hero_id", std::to_string(id)}})) break;
    }
    std::ranges::sort(pupils, {}, levelOf);
    for (const int id : pupils) {
        const Record vip = Tables::find("VipModelList", "level", session.player()["vip"]);
        if (session.player()["count_train"] >= vip["train_max"] || tired()) break;
        const Record hero = heroOf(session, id);
        if (hero["train_type"] != 0) continue;
        const int price = Tables::find("HeroLevelModelList", "level", hero["level"])["train2_gold"];
        const char* type = session.has("SpecialTrain") > 0 ? "3" : session.player()["gold"] >= price ? "2" : "1";
        session.ask("hero/train/doTrain", {{"hero_id", std::to_string(id)}, {"type", type}});
    }
    buildTowers(session);
}
