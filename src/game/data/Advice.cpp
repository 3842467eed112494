#include "game/data/Advice.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <vector>

#include "game/Config.h"
#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/QuestData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/data/model/SectionModel.h"
#include "lib/L.h"

namespace {

struct Defender {
    std::shared_ptr<Hero> hero;
    int branch;    ///< the upgrade branch of the hero's tower: 1 for A, 2 for B
    int place = 0; ///< the number of the tower place; 0 for an idle hero

    std::shared_ptr<const HeroUpgradeModel> step(int number) const
    {
        return HeroData::getUpgrade(hero->model()->type, branch, number);
    }
    int built() const { return branch == 1 ? hero->sub_type1 : hero->sub_type2; }

    /// Returns the tower's strength after `more` upgrades, relative to the tower's first level. All kinds of towers are
    /// assumed to be equally strong at the first level.
    double tower(int more = 0) const
    {
        const auto first = step(1), now = step(built() + more);
        return first && now ? now->atk * now->speed / (first->atk * first->speed) : 1;
    }
};

/// Rates the hero's strength in battle by attack, speed and tower. `more_atk` and `more_speed` are added to the hero's
/// values.
double force(const Defender& defender, double more_atk = 0, double more_speed = 0)
{
    const int id = defender.hero->hero_id;
    return (HeroData::getAtk(id) + HeroData::getEquipAtk(id) + more_atk) *
           (HeroData::getSpeed(id) + HeroData::getEquipSpeed(id) + more_speed) * defender.tower();
}

struct Words {
    const char* key;
    double weight = 1;
};

/// The text and the weight of each `Advice::Kind`. Advice that costs silver, time or heroes has half the weight. The
/// first advice has the weight 0: it is only given if no other advice would help.
constexpr Words words[] = {
    {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_SKILLS", 0},    {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_GIFT"},
    {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_SUMMON"},       {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_PLACE"},
    {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_WEAR"},         {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_COLLECT"},
    {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_READ"},         {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_TRAIN", 0.5},
    {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_FORGE", 0.5},   {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_TOWER"},
    {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_REBIRTH", 0.5}, {"UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_REPLACE"},
};
static_assert(std::size(words) == std::size_t(Advice::Kind::Replace) + 1);

/// The best advice found so far. Advice that adds no damage is ignored.
struct Best {
    double worth = 0;
    Advice::Step step;

    void consider(Advice::Kind kind, double gain, const std::shared_ptr<Hero>& hero = {},
                  const std::shared_ptr<Equip>& piece = {})
    {
        gain *= words[int(kind)].weight;
        if (!(gain > worth)) return; // also rejects NaN, which results from zeros in a table
        worth = gain;
        step = {.kind = kind, .hero = hero, .piece = piece};
    }

    bool costs() const { return words[int(step.kind)].weight < 1; }

    Advice::Step withText()
    {
        const auto nameOf = [](const auto& hero) { return hero ? hero->model()->name : ""; };
        step.text = L::g(words[int(step.kind)].key, nameOf(step.hero), nameOf(step.replaced));
        return step;
    }
};

void considerTower(Best& best, const Defender& defender)
{
    const auto next = defender.step(defender.built() + 1);
    if (!next || defender.hero->level < next->req_level || GameData::player->medal < next->req_medal) return;
    best.consider(Advice::Kind::Tower, force(defender) * (defender.tower(1) / defender.tower() - 1), defender.hero);
}

/// Reduces `more_atk` by the share of the player's silver (in the protocol: `gold`) that it costs. If 100 points of
/// attack cost a quarter of the silver, returns 75. Returns 0 if they cost more than half of the silver.
double worthOf(double more_atk, double silver)
{
    const double share = silver / std::max(1, GameData::player->gold);
    return share > 0.5 ? 0 : more_atk * (1 - share);
}

/// Returns how worthwhile it is to enhance the piece: the attack that the piece would gain, reduced by the price as in
/// `worthOf()`.
double worthOfForging(const Equip& piece)
{
    constexpr double tries = 1.5; // expected tries for each level, because some tries fail
    const auto model = piece.model();
    double most = 0, spent = 0;
    Equip next = piece;
    while (model && next.level < model->max_level) {
        const auto price = EquipData::getLevelModelByEquip(next);
        if (!price) break;
        spent += tries * price->upgrade_cost;
        const double worth = worthOf((++next.level - piece.level) * model->diff_atk, spent);
        if (worth <= most) break;
        most = worth;
    }
    return most;
}

/// Considers two kinds of advice: wearing better pieces from the storage, and enhancing one of the worn pieces. A hero
/// who wears a complete set keeps it, because a single better piece would end its bonus.
void considerEquipment(Best& best, const Defender& defender)
{
    const int id = defender.hero->hero_id;
    const double now = force(defender), range = HeroData::getRange(id) + HeroData::getEquipRange(id),
                 hp = HeroData::getHp(id) + HeroData::getEquipHp(id);
    double found = 0, forged = 0;
    bool has_set = false;
    std::shared_ptr<Equip> to_be_forged;
    for (int slot = 1; slot <= Hero::slots; ++slot) {
        const auto worn = EquipData::getEquip(defender.hero->getEquip(slot));
        const Equip nothing; // has no stats
        const Equip& old = worn ? *worn : nothing;
        double most = now;
        for (const auto& piece : EquipData::getUnequipedList()) {
            const auto model = piece->model();
            if (!model || model->getSlot() != slot || !model->chkUse(*defender.hero)) continue;
            const double then = force(defender, piece->atk() - old.atk(), piece->speed() - old.speed());
            // "Equip best" ignores pieces that cost too much range for a tower, or too much health for a squad.
            if (then * (range + piece->range() - old.range()) >= now * range &&
                then * (hp + piece->hp() - old.hp()) >= now * hp)
                most = std::max(most, then);
        }
        found += most - now;
        if (const double more = worn ? worthOfForging(*worn) : 0; more > forged) forged = more, to_be_forged = worn;
        const auto set = worn ? EquipData::getEquipSet(worn->equip_id) : nullptr;
        has_set = has_set || (set && defender.hero->chkSetEquip(*set) >= set->max_count);
    }
    if (!has_set) best.consider(Advice::Kind::Wear, found, defender.hero);
    best.consider(Advice::Kind::Forge, force(defender, forged) - now, defender.hero, to_be_forged);
}

/// Returns how many levels the hero would gain from `exp`, including fractions.
double levelsToLearn(const Hero& hero, int exp)
{
    double levels = 0;
    int begins = hero.exp;
    for (int level = hero.level; exp > 0; ++level) {
        const auto model = HeroData::getLevelModel(level);
        if (!model || !HeroData::getLevelModel(level + 1)) break;
        const int missing = std::max(1, model->next_exp - begins);
        levels += std::min(1.0, double(exp) / missing);
        exp -= missing;
        begins += missing;
    }
    return levels;
}

void considerTraining(Best& best, const Defender& defender)
{
    const Hero& hero = *defender.hero;
    const auto consider = [&](Advice::Kind kind, int exp, int silver = 0) {
        const double more = worthOf(levelsToLearn(hero, exp) * hero.model()->diff_atk, silver);
        best.consider(kind, force(defender, more) - force(defender), defender.hero);
    };
    const auto expOf = [](int type) {
        const auto kind = HeroData::getTrain(type);
        return kind ? kind->getTotalExp() : 0;
    };
    if (hero.train_type > 0 && hero.train_remain <= 0) return consider(Advice::Kind::Collect, expOf(hero.train_type));
    const auto price = HeroData::getLevelModel(hero.level);
    const auto vip = GameData::getVip();
    if (!price ||
        (GameData::player_hero.trainersRest() && ItemData::getItemCountByKey(Config::COOL_INIT_ITEM_KEY) == 0))
        return;
    const int books = ItemData::getItemCountByKey(Config::TRAIN_INSTANT_ITEM_KEY);
    consider(Advice::Kind::Read, HeroData::expOfBooks(hero, books));
    if (hero.train_type > 0 || !vip || GameData::player->count_train >= vip->train_max) return;
    consider(Advice::Kind::Train, expOf(Hero::BasicTraining), price->train1_gold);
    consider(Advice::Kind::Train, expOf(Hero::RareTraining), price->train2_gold);
    if (ItemData::getItemCountByKey(Config::SPECIAL_TRAIN_TICKET_ITEM_KEY) >= price->train3_item)
        consider(Advice::Kind::Train, expOf(Hero::SpecialTraining));
}

/// Returns whether `hero` can be reborn. A rebirth consumes other heroes, who must not be in training, in the squad or
/// on a tower of `section`.
bool mayBeReborn(const Hero& hero, const Section& section)
{
    const auto model = hero.model();
    const auto result = HeroData::getModel(model->rebirth_hero);
    const auto known = HeroData::getHero(model->rebirth_hero); // the rebirth would enhance this hero
    if (hero.train_type > 0 || !result || (known && known->enhance >= result->max_enhance)) return false;
    HeroData::HeroList idle = HeroData::getHeroList();
    std::erase_if(idle, [&](const auto& one) {
        return one->hero_id == hero.hero_id || one->train_type > 0 || one->squad_idx > 0 || !one->model() ||
               section.getValidHero(one->hero_id);
    });
    return std::ranges::all_of(model->rebirth_material, [&](int material) {
        const auto found = std::ranges::find_if(idle, [&](const auto& one) {
            return material > 0 ? one->hero_id == material : one->model()->grade == -material;
        });
        if (found == idle.end()) return false;
        idle.erase(found);
        return true;
    });
}

/// Considers the advice to let a hero be reborn and then defend a tower. `instead_of` is the damage of the tower's
/// present defender, or 0 if there is none.
void considerRebirth(Best& best, const Defender& defender, const Section& section, double instead_of)
{
    const Hero& hero = *defender.hero;
    if (HeroData::getHero(hero.model()->rebirth_hero) || !mayBeReborn(hero, section)) return;
    const double now = HeroData::getAtkRebirth(hero.hero_id, hero.level),
                 then = HeroData::getAtkRebirth(hero.model()->rebirth_hero, hero.level);
    best.consider(Advice::Kind::Rebirth,
                  force(defender, HeroData::getAtk(hero.hero_id) * (then / now - 1)) - instead_of, defender.hero);
}

} // namespace

std::shared_ptr<Hero> Advice::toBeReborn()
{
    const auto section = AttackData::getSection(AttackData::mSelectSectionId);
    const auto heroes = HeroData::getHeroListWithNormal();
    const auto found = std::ranges::find_if(
        heroes, [&](const auto& hero) { return section && hero->model() && mayBeReborn(*hero, *section); });
    return found == heroes.end() ? nullptr : *found;
}

Advice::Step Advice::afterDefeatAt(int section_id)
{
    constexpr double share_of_beginners = 0.5; ///< damage of a new hero, relative to the weakest defender

    Best best;
    const auto section = AttackData::getSection(section_id);
    if (!section || !GameData::player) return best.withText();

    std::vector<Defender> defenders;
    for (int place = 0; place < Section::places; ++place)
        if (const auto hero = HeroData::getHero(section->heroes()[place]); hero && hero->model())
            defenders.push_back({hero, std::max(1, section->types[place]), place + 1});
    for (const Defender& defender : defenders) {
        considerTower(best, defender);
        considerEquipment(best, defender);
        considerTraining(best, defender);
        considerRebirth(best, defender, *section, force(defender));
    }

    // An idle hero would take an empty tower place, or replace the weakest defender.
    const auto weakest = std::ranges::min_element(defenders, {}, [](const Defender& one) { return force(one); });
    std::vector<int> empty;
    if (const auto model = section->model())
        for (const auto& [place, position] : model->tower_map)
            if (std::ranges::count(defenders, place, &Defender::place) == 0) empty.push_back(place);
    const bool replaces = empty.empty() && !defenders.empty();
    const double instead_of = replaces ? force(*weakest) : 0;
    bool is_anybody_idle = false;
    for (const auto& hero : HeroData::getHeroList())
        if (hero->model() && !section->getValidHero(hero->hero_id)) {
            const Defender idle{hero, hero->sub_type2 > hero->sub_type1 ? 2 : 1};
            best.consider(replaces ? Advice::Kind::Replace : Advice::Kind::Place, force(idle) - instead_of, hero);
            considerRebirth(best, idle, *section, instead_of);
            is_anybody_idle = true;
        }
    if (!empty.empty() && !is_anybody_idle && !defenders.empty()) {
        const int beginners = std::min(int(empty.size()), GameData::player_hero.freeSummons());
        best.consider(Advice::Kind::Summon, force(*weakest) * share_of_beginners * beginners);
    }
    if (best.costs() && QuestData::getCompleQuestExist() == QuestData::RewardWaits)
        best.step = {.kind = Advice::Kind::Gift};
    if (best.step.kind == Advice::Kind::Place && !empty.empty()) best.step.place = empty.front();
    if (best.step.kind == Advice::Kind::Replace) best.step.place = weakest->place, best.step.replaced = weakest->hero;
    return best.withText();
}
