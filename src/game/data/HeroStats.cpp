// The strength of heroes, and the orders in which screens sort them.

#include <algorithm>
#include <array>

#include "game/Config.h"
#include "game/data/EquipData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "lib/Number.h"

namespace {

/// A stat: its base, and its growth with each level.
struct Stat {
    // Pointers to members let one function compute all four stats. The base is whole, but the
    // growth may be a fraction.
    int HeroModel::*base;
    double HeroModel::*growth;
};

constexpr Stat atk{&HeroModel::base_atk, &HeroModel::diff_atk}, speed{&HeroModel::base_speed, &HeroModel::diff_speed},
    range{&HeroModel::base_range, &HeroModel::diff_range}, hp{&HeroModel::base_hp, &HeroModel::diff_hp};

int baseOf(int hero_id, Stat stat)
{
    const auto model = HeroData::getModel(hero_id);
    // An unknown hero id gives 0.
    return model ? (*model).*stat.base : 0;
}

int atLevel(int hero_id, Stat stat, int level)
{
    const auto model = HeroData::getModel(hero_id);
    // Level 1 gives the bare base, since growth counts from the second level. Base 100 and growth
    // 2.5 at level 4 give 100 + 3 * 2.5 = 107.5, truncated to 107.
    return model ? toInt32((*model).*stat.base + (level - 1) * (*model).*stat.growth) : 0;
}

/// Returns a stat of the player's hero. Truncates it twice: after adding the levels, and after the enhancement.
int ownStat(int hero_id, Stat stat, int enhance_less)
{
    const auto hero = HeroData::getHero(hero_id);
    // For a hero the player doesn't own, the result is the stat at level 1.
    if (!hero) return baseOf(hero_id, stat);
    const int levelled = atLevel(hero_id, stat, hero->level);
    // Returns before `enhance_less` is used, so leaving out enhancements can't push an unenhanced
    // hero below the plain level value.
    if (hero->enhance <= 0) return levelled;
    // Each enhancement adds the same share of the levelled value; they don't compound. If the
    // factor were 0.05, a value of 107 with 3 enhancements, 1 left out, would give 107 * 1.1 =
    // 117.7, truncated to 117.
    return toInt32(levelled * (1 + (hero->enhance - enhance_less) * Config::HERO_ENHANCE_FACTOR));
}

// Sums one stat over the equipment ids that the hero wears. `stat` is the EquipData function that
// looks up a single piece. A hero the player doesn't own gives 0.
int equipped(int hero_id, int (*stat)(int equip_id))
{
    const auto hero = HeroData::getHero(hero_id);
    int sum = 0;
    if (hero)
        for (const int piece : hero->equip) sum += stat(piece);
    return sum;
}

// Sort keys

int deployed(const Hero& hero)
{
    return hero.getCurrentSectionDeploy();
}
int level(const Hero& hero)
{
    return hero.level;
}
int power(const Hero& hero)
{
    return hero.power;
}
int experience(const Hero& hero)
{
    return hero.exp;
}
int training(const Hero& hero)
{
    return hero.train_type;
}

int grade(const Hero& hero)
{
    const auto model = hero.model();
    // Without a model the grade counts as 0, so the key stays usable for every hero.
    return model ? model->grade : 0;
}

/// Returns the attack for sorting. It differs slightly from the attack that screens show: it is truncated only once,
/// and includes the weapon but no other equipment.
int attack(const Hero& hero)
{
    const auto model = hero.model();
    if (!model) return 0;
    // Example with base 101, growth 2.5, level 4, 1 enhancement and a factor of 0.1: 108.5 * 1.1 =
    // 119.35, so 119 without a weapon. ownStat() truncates 108.5 to 108 first and gets 118.
    const double own =
        (model->base_atk + model->diff_atk * (hero.level - 1)) * (1 + hero.enhance * Config::HERO_ENHANCE_FACTOR);
    return toInt32(own + EquipData::getAtk(hero.getEquip(1)));
}

using Key = int (*)(const Hero& hero);

/// Compares by the first key that differs. The hero with the greater value goes first.
int compare(const Hero& a, const Hero& b, std::initializer_list<Key> keys)
{
    // Later keys are computed only on a tie. With the keys grade and level, a hero of grade 5 and
    // level 1 goes before one of grade 4 and level 30.
    for (const Key key : keys) {
        const int of_a = key(a), of_b = key(b);
        if (of_a != of_b) return of_a > of_b ? -1 : 1;
    }
    return 0;
}

template <std::size_t Count>
HeroData::Order orderOf(const std::array<HeroData::Order, Count>& orders, int mode)
{
    // A mode outside the array selects the first order, so entry 0 must be the screen's default.
    return orders[mode >= 0 && mode < int(Count) ? std::size_t(mode) : 0];
}

} // namespace

int HeroData::getBaseAtk(int hero_id)
{
    return baseOf(hero_id, atk);
}
int HeroData::getBaseSpeed(int hero_id)
{
    return baseOf(hero_id, speed);
}
int HeroData::getBaseRange(int hero_id)
{
    return baseOf(hero_id, range);
}
int HeroData::getBaseHp(int hero_id)
{
    return baseOf(hero_id, hp);
}
int HeroData::getAtk(int hero_id, int enhance_less)
{
    return ownStat(hero_id, atk, enhance_less);
}
int HeroData::getSpeed(int hero_id, int enhance_less)
{
    return ownStat(hero_id, speed, enhance_less);
}
int HeroData::getHp(int hero_id, int enhance_less)
{
    return ownStat(hero_id, hp, enhance_less);
}
int HeroData::getAtkRebirth(int hero_id, int level)
{
    return atLevel(hero_id, atk, level);
}
int HeroData::getSpeedRebirth(int hero_id, int level)
{
    return atLevel(hero_id, speed, level);
}
int HeroData::getRangeRebirth(int hero_id, int level)
{
    return atLevel(hero_id, range, level);
}
int HeroData::getHpRebirth(int hero_id, int level)
{
    return atLevel(hero_id, hp, level);
}
int HeroData::getEquipAtk(int hero_id)
{
    return equipped(hero_id, EquipData::getAtk);
}
int HeroData::getEquipSpeed(int hero_id)
{
    return equipped(hero_id, EquipData::getSpeed);
}
int HeroData::getEquipRange(int hero_id)
{
    return equipped(hero_id, EquipData::getRange);
}
int HeroData::getEquipHp(int hero_id)
{
    return equipped(hero_id, EquipData::getHp);
}

int HeroData::getRange(int hero_id)
{
    const auto hero = getHero(hero_id);
    // Range grows with the level but not with enhancements, so this doesn't use ownStat(). A hero
    // the player doesn't own counts as level 1.
    return atLevel(hero_id, range, hero ? hero->level : 1);
}

int HeroData::sortHeroPage(const Hero& a, const Hero& b)
{
    // The other hero page orders move their own key to the front and use nearly the same keys to
    // break ties.
    return compare(a, b, {deployed, grade, level, power, experience});
}

int HeroData::sortHeroPageGrade(const Hero& a, const Hero& b)
{
    return compare(a, b, {grade, deployed, level, power, experience});
}

int HeroData::sortHeroPageAttack(const Hero& a, const Hero& b)
{
    return compare(a, b, {attack, deployed, grade, level, experience});
}

int HeroData::sortHeroPageLevel(const Hero& a, const Hero& b)
{
    return compare(a, b, {level, deployed, grade, power, experience});
}

int HeroData::sortHeroTrainPage(const Hero& a, const Hero& b)
{
    // The training orders add `training` as a key. It leads here, but in the three orders below it
    // comes second, after the key the player sorts by.
    return compare(a, b, {training, deployed, grade, level, power, experience});
}

int HeroData::sortHeroTrainPageGrade(const Hero& a, const Hero& b)
{
    return compare(a, b, {grade, training, deployed, level, power, experience});
}

int HeroData::sortHeroTrainPageAttack(const Hero& a, const Hero& b)
{
    return compare(a, b, {attack, training, deployed, grade, level, experience});
}

int HeroData::sortHeroTrainPageLevel(const Hero& a, const Hero& b)
{
    return compare(a, b, {level, training, deployed, grade, power, experience});
}

// Takes the list by value, so the caller's list keeps its order.
HeroData::HeroList HeroData::sorted(HeroList heroes, Order order)
{
    // A stable sort keeps equal heroes in the order of their ids. Heroes without a model go last.
    std::stable_sort(heroes.begin(), heroes.end(), [order](const auto& a, const auto& b) {
        const bool known_a = a->model() != nullptr, known_b = b->model() != nullptr;
        // If just one hero has a model, that one goes first. Otherwise the order decides, and `<
        // 0` makes equal heroes compare as false, as std::stable_sort requires.
        return known_a != known_b ? known_a : order(*a, *b) < 0;
    });
    return heroes;
}

HeroData::HeroList HeroData::getHeroListWithSort(int mode)
{
    constexpr int grade_reversed = 4;
    // The last entry repeats the grade order for `grade_reversed`; without it, mode 4 would fall
    // back to the default order.
    static constexpr std::array<Order, 5> orders = {sortHeroPage, sortHeroPageGrade, sortHeroPageAttack,
                                                    sortHeroPageLevel, sortHeroPageGrade};
    HeroList heroes = sorted(getHeroList(), orderOf(orders, mode));
    if (mode != grade_reversed) return heroes;
    // sorted() has put heroes without a model at the end, so the first one found marks where the
    // reversal must stop. If all have models, the whole list is reversed.
    const auto unknown = std::find_if(heroes.begin(), heroes.end(), [](const auto& hero) { return !hero->model(); });
    // Grades 5, 4, 3 and an unknown hero become 3, 4, 5 and the unknown hero. The tie-breaking
    // keys are reversed as well, so within a grade the lower level goes before the higher one if
    // both are equally deployed.
    std::reverse(heroes.begin(), unknown);
    return heroes;
}

HeroData::HeroList HeroData::getHeroListWithTrainIdx(int mode)
{
    // There is no reversed order here: mode 4 gives the default order, unlike on the hero page.
    static constexpr std::array<Order, 4> orders = {sortHeroTrainPage, sortHeroTrainPageGrade, sortHeroTrainPageAttack,
                                                    sortHeroTrainPageLevel};
    return sorted(getHeroList(), orderOf(orders, mode));
}
