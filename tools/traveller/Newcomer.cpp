#include "Newcomer.h"

#include <algorithm>
#include <vector>

#include "Actions.h"
#include "Household.h"
#include "Quests.h"
#include "Strength.h"
#include "Tables.h"
#include "game/Config.h"
#include "game/data/Advice.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/Value.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/logic/GameServer.h"
#include "lib/Xml.h"

namespace {

constexpr int towers = 8;

using Towers = std::vector<int>; ///< the ids of the heroes on the eight towers; 0: no hero

std::string towerAt(int place)
{
    return "h" + std::to_string(place);
}

Towers towersAt(const Session& session, int section_id)
{
    const Record section = session.world.find("section", "section_id", section_id);
    Towers heroes;
    for (int place = 1; place <= towers; ++place) heroes.push_back(section[towerAt(place)]);
    return heroes;
}

void build(Session& session, int section_id, const Towers& heroes)
{
    std::string lines;
    Query query{{"section_id", std::to_string(section_id)}};
    for (const int hero : heroes) {
        lines += hero > 0 ? '1' : '0';
        query.emplace(towerAt(int(lines.size())), std::to_string(hero));
    }
    query.emplace("sub_type", lines);
    session.ask("defence/doDeploy", query);
}

/// Updates the client's data with the server's current answers, so that the client's advice and checks can be used.
void lookAtScreen(Session& session, int section_id)
{
    const auto answer = [&](const char* path) { return Element::parse(Actions::answer(session.world, path, {})).root; };
    if (!GameData::player) {
        for (const std::string& page : GameServer::modelPages())
            GameServer::readModel(page, Element::parse(Tables::answer(page, "en")).root);
        Value::init(answer("auth/DeviceLogin"));
    }
    GameData::updateForStart(answer("auth/UserLogin"));
    AttackData::mSelectSectionId = section_id;
}

// Actions that improve a hero. `mayTrain()`, for example, returns whether the client offers the action `train()`.

bool isDressed(const Hero& hero)
{
    return std::ranges::any_of(hero.equip, [](int piece) { return piece > 0; });
}

bool wearBest(Session& session, const std::string& hero)
{
    return session.ask("hero/doAutoEquip", {{"hero_id", hero}});
}

bool mayRead(const Hero&)
{
    return !GameData::player_hero.trainersRest() &&
           (ItemData::getItemCountByKey(Config::TRAIN_INSTANT_ITEM_KEY) > 0 || !GameData::tutorialIsOver());
}

bool read(Session& session, const std::string& hero)
{
    return session.ask("hero/train/doTrainInstant", {{"hero_id", hero}});
}

bool mayTrain(const Hero& hero)
{
    return hero.train_type == 0 && !GameData::player_hero.trainersRest() &&
           GameData::player->count_train < GameData::getVip()->train_max;
}

/// Starts the best training that the player can pay.
bool train(Session& session, const std::string& hero)
{
    const int level = session.world.find("hero", "hero_id", hero)["level"];
    const int price = Tables::find("HeroLevelModelList", "level", level)["train2_gold"];
    const int type = session.has("SpecialTrain") > 0     ? Hero::SpecialTraining
                     : session.player()["gold"] >= price ? Hero::RareTraining
                                                         : Hero::BasicTraining;
    return session.ask("hero/train/doTrain", {{"hero_id", hero}, {"type", std::to_string(type)}});
}

bool mayBuild(const Hero& hero)
{
    const auto next = HeroData::getUpgrade(hero.model()->type, 1, hero.sub_type1 + 1);
    return next && hero.level >= next->req_level && GameData::player->medal >= next->req_medal;
}

bool buildHigher(Session& session, const std::string& hero)
{
    return session.ask("hero/doUpgrade", {{"hero_id", hero}, {"sub_type", "1"}});
}

/// Upgrades a piece of equipment. If possible, uses a charm, which prevents a failure.
bool forge(Session& session, const Record& piece)
{
    // Charms are free during the tutorial, while `tutorial` is 0.
    const bool is_safe = session.has("ProtectEquipUpgrade") > 0 || session.player()["tutorial"] == 0;
    return session.ask("equip/doUpgrade", {{"equip_id", piece["id"].text()}, {"enable", is_safe ? "true" : "false"}});
}

bool forgeLeast(Session& session, const std::string& hero)
{
    const Records worn = Strength::wornBy(session.world, session.world.find("hero", "hero_id", hero));
    const auto level = [](const Record& piece) { return int(piece["level"]); };
    return forge(session, *std::ranges::min_element(worn, {}, level));
}

/// An action that a hero can do to advance quests with this `goal`. `followQuests()` handles goals without such an
/// action.
struct Step {
    const char* goal;
    bool (*may)(const Hero& hero);
    bool (*go)(Session& session, const std::string& hero);
};

constexpr Step steps[] = {{"AutoEquipCount", nullptr, wearBest},
                          {"TrainInstantCount", mayRead, read},
                          {"HeroTrainCount", mayTrain, train},
                          {"HeroLevelReach", mayTrain, train},
                          {"TowerUpgradeCount", mayBuild, buildHigher},
                          {"TowerLevelReach", mayBuild, buildHigher},
                          {"TryEnhanceEquipCount", isDressed, forgeLeast},
                          {"EnhanceEquipLevelReach", isDressed, forgeLeast}};

/// Carries out the action for this goal with the first hero on the training page who can do it. The page lists deployed
/// heroes before others.
bool goOneStep(Session& session, const std::string& goal)
{
    const auto step = std::ranges::find(steps, goal, &Step::goal);
    if (step == std::end(steps)) return false;
    lookAtScreen(session, session.player()["last_section"]);
    const HeroData::HeroList heroes = HeroData::getHeroListWithTrainIdx(0);
    const auto first = std::ranges::find_if(heroes, [&](const auto& hero) { return !step->may || step->may(*hero); });
    return first != heroes.end() && step->go(session, std::to_string((*first)->hero_id));
}

/// Summons six heroes and hires the first one.
bool callHero(Session& session, const char* type)
{
    if (!session.ask("hero/pub/doRareSummon", {{"type", type}})) return false;
    // Summoning and hiring are two tutorial quests. The second begins when the first reward is claimed.
    Household::claimQuests(session);
    return session.ask("hero/pub/doHire", {{"pub_idx", "1"}});
}

/// Summons legends and hires the first one, if the player has a free summon left today, or a scroll.
bool callLegend(Session& session)
{
    const bool is_free = session.world.the("player_hero")["recruit_count"] < Tables::value("MaxRecruitFree");
    return (is_free || session.has("Recruit3") > 0) && callHero(session, "3");
}

void followQuests(Session& session)
{
    constexpr const char* sports[] = {"TryRankingPvp", "TryDungeon", "RaidBattleCount"};

    std::vector<std::string> goals;
    const auto reach = [&](const std::string& goal) {
        if (goal == "HeroPubCount" || goal == "HeroHireCount") return callHero(session, "2");
        if (goal == "DeployTowerCount") Newcomer::deploy(session, session.player()["last_section"]);
        return goOneStep(session, goal);
    };
    do {
        Household::claimQuests(session);
        goals.clear();
        for (const Record& quest : Quests::open(session.world))
            if (quest["seq_state"] < Quests::Ready) goals.push_back(Quests::row(quest)["cond1"].text());
    } while (std::ranges::any_of(goals, reach));
    if (std::ranges::find_first_of(goals, sports) != goals.end()) Sports::play(session);
}

/// Gives the hero a tower place. If another hero has a tower there, replaces this hero.
void place(Session& session, int section_id, int place, int hero_id)
{
    Towers heroes = towersAt(session, section_id);
    heroes.at(std::size_t(place - 1)) = hero_id;
    build(session, section_id, heroes);
}

} // namespace

void Newcomer::keepHouse(Session& session)
{
    Household::endTrainings(session);
    Household::collect(session);
    Household::open(session);
    if (session.player()["tutorial"] > 0) {
        while (callLegend(session)) {
        }
        while (goOneStep(session, "TrainInstantCount")) {
        }
    }
    followQuests(session);
}

void Newcomer::followAdvice(Session& session, int section_id)
{
    lookAtScreen(session, section_id);
    const Advice::Step advice = Advice::afterDefeatAt(section_id);
    const std::string hero = advice.hero ? std::to_string(advice.hero->hero_id) : "";
    switch (advice.kind) {
    case Advice::Kind::CastSkills:
    case Advice::Kind::Gift:
        break; // newcomers cast skills and collect gifts anyway
    case Advice::Kind::Summon:
        callHero(session, "2");
        break;
    case Advice::Kind::Place:
    case Advice::Kind::Replace:
        place(session, section_id, advice.place, advice.hero->hero_id);
        break;
    case Advice::Kind::Wear:
        wearBest(session, hero);
        break;
    case Advice::Kind::Collect:
        Household::endTrainings(session);
        break;
    case Advice::Kind::Read:
        while (read(session, hero)) {
        }
        break;
    case Advice::Kind::Train:
        train(session, hero);
        break;
    case Advice::Kind::Forge:
        for (const int kept = session.player()["gold"] / 2; session.player()["gold"] > kept;)
            if (!forge(session, session.world.find("equip", "id", advice.piece->id))) break;
        break;
    case Advice::Kind::Tower:
        buildHigher(session, hero);
        break;
    case Advice::Kind::Rebirth:
        Household::rebirthHeroes(session);
        break;
    }
}

/// Gives each tower without a hero to a hero without a tower. In a new section of the campaign, the heroes first take
/// the same towers as in the previous section.
void Newcomer::deploy(Session& session, int section_id)
{
    if (!session.world.find("section", "section_id", section_id))
        session.ask("defence/SectionData", {{"section_id", std::to_string(section_id)}});
    const Towers before = towersAt(session, section_id);
    const bool is_new = std::ranges::count(before, 0) == towers && section_id > 1;
    Towers heroes = is_new ? towersAt(session, section_id - 1) : before;
    for (const Record& hero : session.world.all("hero"))
        if (const auto free = std::ranges::find(heroes, 0);
            free != heroes.end() && std::ranges::count(heroes, int(hero["hero_id"])) == 0)
            *free = hero["hero_id"];
    if (heroes != before) build(session, section_id, heroes);
}
