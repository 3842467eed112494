/*
 * Holds the player's heroes by hero_id, next to lookup tables for models, trainings, levels and
 * upgrades. initList() and renewList() take in a whole list, while the other updates and deletions
 * go hero by hero through updateOne() and deleteOne(). A hero that disappears in renewList() or
 * deleteOne() is also taken out of the training manager. For conquests, setHeroModelList()
 * publishes reduced copies of the models, built from the player's heroes and their equipment.
 */
#include "game/data/HeroData.h"

#include <algorithm>

#include "game/common/InterSwf.h"
#include "game/control/HeroTrainManager.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Pvp.h"
#include "game/data/model/EventModels.h"

std::vector<std::shared_ptr<PubEvent>> HeroData::pub_event_list;

namespace {

Records<&Hero::hero_id> heroes;
std::map<int, std::shared_ptr<HeroModel>> models;
std::map<int, std::shared_ptr<TrainModel>> trainings;
std::map<int, std::shared_ptr<HeroLevelNumModel>> levels;
std::map<std::string, std::shared_ptr<HeroUpgradeModel>> upgrades;
// Must stay below the variables it refers to: within one source file, such objects are constructed
// in the order of their definitions.
const PlayerScoped of_player(HeroData::pub_event_list, heroes);
const ServerScoped of_server(models, trainings, levels, upgrades);

void patchAll(const Element& answer, const char* list)
{
    // Touches just the heroes in the answer; the others keep their records.
    for (const Element& hero : answer.child(list).children("hero")) HeroData::updateOne(hero);
}

} // namespace

void HeroData::initModel(const Element& answer)
{
    models = makeMap(answer.child("hero_model_list").children("hero_model"), &HeroModel::id);
    // Unregisters first, so that loading the tables again doesn't leave the handler registered
    // twice.
    InterSwf::call_get_hero.unregister(&HeroData::setHeroModelList);
    InterSwf::call_get_hero.register_(&HeroData::setHeroModelList);
}

void HeroData::initTrain(const Element& answer)
{
    trainings = makeMap(answer.child("train_model_list").children("train_model"), &TrainModel::id);
}

void HeroData::initLevelModel(const Element& answer)
{
    levels = makeMap(answer.child("hero_level_model_list").children("hero_level_model"), &HeroLevelNumModel::level);
}

void HeroData::initUpgrade(const Element& answer)
{
    upgrades = makeMap(answer.child("hero_upgrade_model_list").children("hero_upgrade_model"), &HeroUpgradeModel::key);
}

std::shared_ptr<const HeroModel> HeroData::getModel(int hero_id)
{
    return findRecord(models, hero_id);
}
std::shared_ptr<const TrainModel> HeroData::getTrain(int train_type)
{
    return findRecord(trainings, train_type);
}
std::shared_ptr<const HeroLevelNumModel> HeroData::getLevelModel(int level)
{
    return findRecord(levels, level);
}

// Reads the books level by level, because each level has its own `book_exp`. `next_exp` is a
// running total, so `exp` isn't reset at a new level. Example: exp 30, next_exp 100, book_exp 20
// and 5 books. Four books raise exp to 110; if the next level has next_exp 200 and book_exp 30,
// the fifth raises it to 140, and the result is 110. Books left over at the last level add
// nothing.
int HeroData::expOfBooks(const Hero& hero, int count)
{
    int exp = hero.exp;
    auto model = getLevelModel(hero.level);
    while (model && getLevelModel(model->level + 1) && count > 0) {
        // Rounds up: 70 missing points at 20 per book are (70 - 1) / 20 + 1 = 4 books.
        const int to_next_level = (model->next_exp - exp - 1) / model->book_exp + 1;
        // At least one book is read, so the loop always ends. The loop condition keeps `count` at
        // 1 or more, as std::clamp needs a lower bound that isn't above the upper one.
        const int read = std::clamp(to_next_level, 1, count);
        exp += read * model->book_exp;
        count -= read;
        while (model && exp >= model->next_exp) model = getLevelModel(model->level + 1);
    }
    return exp - hero.exp;
}

std::shared_ptr<const HeroUpgradeModel> HeroData::getUpgrade(const std::string& hero_type, int sub_type,
                                                             int class_level)
{
    // makeKey() must build the same string as the `key` field by which initUpgrade() sorted the
    // rows, or the lookup finds nothing.
    return findRecord(upgrades, HeroUpgradeModel::makeKey(hero_type, sub_type, class_level));
}

std::vector<std::shared_ptr<const HeroModel>> HeroData::getHeroModelList()
{
    std::vector<std::shared_ptr<const HeroModel>> list;
    for (const auto& [id, model] : models) list.push_back(model);
    return list;
}

void HeroData::initList(const Element& answer)
{
    heroes.replace(answer.child("hero_list").children("hero"));
}

void HeroData::renewList(const Element& answer)
{
    // Taken before the renewal, because afterwards the missing heroes can no longer be found.
    const HeroList before = getHeroList();
    heroes.renew(answer.child("hero_list").children("hero"));
    for (const auto& hero : before)
        if (!getHero(hero->hero_id)) HeroTrainManager::getManager().removeHero(*hero);
}

std::shared_ptr<Hero> HeroData::updateOne(const Element& element)
{
    return heroes.patch(element);
}

void HeroData::updateList(const Element& answer)
{
    patchAll(answer, "hero_list");
}
void HeroData::updateEnhanceList(const Element& answer)
{
    patchAll(answer, "hero_enhance_list");
}

std::shared_ptr<Hero> HeroData::deleteOne(const Element& element)
{
    const auto hero = heroes.remove(element);
    // The removed record is still held here, since the training manager and the arena squad need
    // it or its id.
    if (!hero) return nullptr;
    HeroTrainManager::getManager().removeHero(*hero);
    GameData::player_pvp.dismiss(hero->hero_id);
    return hero;
}

void HeroData::deleteList(const Element& answer)
{
    for (const Element& hero : answer.child("hero_list").children("hero")) deleteOne(hero);
}

std::shared_ptr<Hero> HeroData::getHero(int hero_id)
{
    return heroes.find(hero_id);
}
HeroData::HeroList HeroData::getHeroList()
{
    return heroes.all();
}

HeroData::HeroList HeroData::getHeroListByGrade(int grade)
{
    HeroList list = getHeroList();
    // Heroes without a model are dropped too, whatever grade is asked for.
    std::erase_if(list, [grade](const auto& hero) { return !hero->model() || hero->model()->grade != grade; });
    return list;
}

bool HeroData::chkTrainComplete()
{
    const HeroList all = getHeroList();
    // The check of `train_type` is needed because a hero who isn't training may have no time
    // remaining either.
    return std::any_of(all.begin(), all.end(),
                       [](const auto& hero) { return hero->train_type > 0 && hero->train_remain <= 0; });
}

bool HeroData::chkPubEvent(int)
{
    // The argument has no influence: one featured hero is enough for true.
    return !pub_event_list.empty();
}

void HeroData::updatePubEventList(const Element& answer)
{
    pub_event_list = makeList<PubEvent>(answer.child("pub_event_list").children("pub_event"));
}

void HeroData::setHeroModelList()
{
    InterSwf::call_hero_model_list.update(getCQHeroModelList());
}

std::vector<std::shared_ptr<const HeroModel>> HeroData::getCQHeroModelList()
{
    constexpr int share = 4; // in conquests, heroes fight with a quarter of their strength

    std::vector<std::shared_ptr<const HeroModel>> list;
    for (const auto& hero : getHeroList()) {
        if (!hero->model()) continue;
        const auto model = std::make_shared<HeroModel>(*hero->model()); // a copy, because the table must not change
        model->hero_level = hero->level;
        // Adds hero and equipment before the integer division, so the remainder is lost once: (150
        // + 53) / 4 = 50. Dividing each part first would give 37 + 13 = 50 here, but for 151 + 53
        // it would give 50 instead of 51.
        model->g_atk = (getAtk(hero->hero_id) + getEquipAtk(hero->hero_id)) / share;
        model->g_hp = (getHp(hero->hero_id) + getEquipHp(hero->hero_id)) / share;
        list.push_back(model);
    }
    return list;
}
