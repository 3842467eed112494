/*
 * Works out from the client's own data how far a quest condition has come. `of()` finds the rule
 * with the condition's name, calls its function with the condition's value and compares the result
 * with the required count. The rules read the player, the heroes, the equipment and the stars of
 * stages at the moment of the call, so nothing has to be kept up to date here.
 */
#include "game/data/QuestReach.h"

#include <algorithm>
#include <functional>
#include <map>

#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"

namespace {

template <class List, class Test>
int count(const List& list, Test test)
{
    return int(std::count_if(list.begin(), list.end(), [&](const auto& entry) { return test(*entry); }));
}

int heroes(const std::function<bool(const Hero&)>& test)
{
    return count(HeroData::getHeroList(), test);
}
int pieces(const std::function<bool(const Equip&)>& test)
{
    return count(EquipData::getAllEquipList(), test);
}

// An unknown section counts as no stars, so its condition is simply not met.
int starsOf(int section_id, int stage)
{
    const auto section = AttackData::getSection(section_id);
    return section ? section->stars(stage) : 0;
}

struct Rule {
    // Depending on the rule, `value` is a minimum level, a hero's id or a section's id. Rules
    // about a single field of the player ignore it.
    std::function<int(int value)> reached;
    bool shows_count;
    bool any_is_enough = false; ///< whether any value above 0 meets the condition; otherwise, `max_count` is required
};

// Lets the rules read fields without a null check before the login. `of()` makes sure that this
// empty player never meets a condition.
const Player& player()
{
    static const Player nobody;
    return GameData::player ? *GameData::player : nobody;
}

const std::map<std::string, Rule>& rules()
{
    static const std::map<std::string, Rule> the = {
        {"WinRankingPvpReach", {[](int) { return player().win; }, true}},
        {"PlayerLevelReach", {[](int) { return player().level; }, false}},
        {"ClearDungeonReach", {[](int) { return player().dungeon_last_level; }, false}},
        {"EnhanceEquipLevelReach",
         {[](int level) { return pieces([=](const Equip& piece) { return piece.level >= level; }); }, true}},
        {"HeroLevelReach",
         {[](int level) { return heroes([=](const Hero& hero) { return hero.level >= level; }); }, true}},
        {"HeroExistReach", {[](int id) { return heroes([=](const Hero& hero) { return hero.hero_id == id; }); }, true}},
        {"TowerLevelReach",
         {[](int step) {
              // A hero counts once even if both values suffice. For step 3, heroes with (3,0),
              // (4,4) and (2,2) give 2, which meets a `max_count` of 2.
              return heroes([=](const Hero& hero) { return hero.sub_type1 >= step || hero.sub_type2 >= step; });
          },
          true}},
        {"GodEquipReach",
         {[](int level) {
              return pieces([=](const Equip& piece) {
                  // A piece without a model is not counted.
                  const auto model = piece.model();
                  return model && model->is_god > 0 && piece.level >= level;
              });
          },
          true}},
        {"GuildReach", {[](int) { return player().guild_id; }, false, true}},
        {"VipLevelReach", {[](int) { return player().vip; }, true}},
        {"CashUseReach", {[](int) { return player().cash_use; }, true}},
        {"ClearDefence10StageReach", {[](int section_id) { return starsOf(section_id, 10); }, false, true}},
        {"ClearDefence20StageReach", {[](int section_id) { return starsOf(section_id, 20); }, false, true}},
    };
    return the;
}

} // namespace

QuestReach QuestReach::of(const Quest::Condition& condition)
{
    const auto rule = rules().find(condition.name);
    // The default result has `known` and `met` false, so the caller leaves the condition to the
    // server.
    if (rule == rules().end()) return {};
    const int reached = rule->second.reached(condition.value);
    // For `GuildReach` the value is an id, not an amount: guild 57 yields 57, and only being above
    // 0 matters.
    const bool met = rule->second.any_is_enough ? reached > 0 : reached >= condition.max_count;
    // Without the player test, a `max_count` of 0 would be met by the empty player, since 0 >= 0.
    return {reached, met && GameData::player, rule->second.shows_count, true};
}
