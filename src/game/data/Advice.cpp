#include "game/data/Advice.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "game/Config.h"
#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "lib/L.h"

namespace {

struct Defender {
    std::shared_ptr<Hero> hero;
    int line; ///< of his towers

    std::shared_ptr<const HeroUpgradeModel> step(int number) const
    {
        return HeroData::getUpgrade(hero->model()->type, line, number);
    }
    int built() const { return line == 1 ? hero->sub_type1 : hero->sub_type2; }

    /// All kinds of towers are worth the same at their first step.
    double tower(int more = 0) const
    {
        const auto first = step(1), now = step(built() + more);
        return first && now ? now->atk * now->speed / (first->atk * first->speed) : 1;
    }
};

/// What his blows do in a while, with so much more attack.
double force(const Defender& defender, double more_atk = 0)
{
    const int id = defender.hero->hero_id;
    return (HeroData::getAtk(id) + HeroData::getEquipAtk(id) + more_atk) *
           (HeroData::getSpeed(id) + HeroData::getEquipSpeed(id)) * defender.tower();
}

/// The best so far. A step that adds nothing is none.
struct Best {
    double gain = 0;
    Advice::Step step{L::g("UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_SKILLS"), nullptr};

    void consider(double more, const char* key, const Defender& defender, bool is_rebirth = false)
    {
        if (more <= gain) return;
        gain = more;
        step = {L::g(key, defender.hero->model()->name), is_rebirth ? defender.hero : nullptr};
    }
};

void considerTower(Best& best, const Defender& defender)
{
    const auto next = defender.step(defender.built() + 1);
    if (!next || defender.hero->level < next->req_level || GameData::player->medal < next->req_medal) return;
    best.consider(force(defender) * (defender.tower(1) / defender.tower() - 1),
                  "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_TOWER", defender);
}

/// How many levels the player's silver brings a piece. Some tries fail.
int levelsToForge(const Equip& piece)
{
    constexpr double tries = 1.5;
    const auto model = piece.model();
    Equip next = piece;
    for (double silver = GameData::player->gold; model && next.level < model->max_level; ++next.level) {
        const auto price = EquipData::getLevelModelByEquip(next);
        if (!price || (silver -= tries * price->upgrade_cost) < 0) break;
    }
    return next.level - piece.level;
}

/// What lies in the storage, and what the forge would make of a piece that he wears.
void considerEquipment(Best& best, const Defender& defender)
{
    double found = 0, forged = 0;
    for (int slot = 1; slot <= Hero::slots; ++slot) {
        const auto worn = EquipData::getEquip(defender.hero->getEquip(slot));
        const int now = worn ? worn->atk() : 0;
        int most = now;
        for (const auto& piece : EquipData::getUnequipedList())
            if (const auto model = piece->model(); model && model->getSlot() == slot && model->chkUse(*defender.hero))
                most = std::max(most, piece->atk());
        found += most - now;
        if (worn) forged = std::max(forged, double(worn->atk_by_level(levelsToForge(*worn)) - now));
    }
    const double now = force(defender);
    best.consider(force(defender, found) - now, "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_WEAR", defender);
    best.consider(force(defender, forged) - now, "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_FORGE", defender);
}

/// How many levels the books of the storage bring.
int levelsToRead(const Hero& hero)
{
    constexpr int exp_of_book = 300;
    const int exp = hero.exp + exp_of_book * ItemData::getItemCountByKey(Config::TRAIN_INSTANT_ITEM_KEY);
    int level = hero.level;
    for (auto model = HeroData::getLevelModel(level);
         model && model->next_exp <= exp && HeroData::getLevelModel(level + 1); model = HeroData::getLevelModel(level))
        ++level;
    return level - hero.level;
}

/// A training brings about two levels.
void considerTraining(Best& best, const Defender& defender)
{
    constexpr int levels = 2;
    const auto price = HeroData::getLevelModel(defender.hero->level);
    const auto vip = GameData::getVip();
    const bool has_room = vip && GameData::player->count_train < vip->train_max;
    const bool may_learn = HeroData::getLevelModel(defender.hero->level + 1) && defender.hero->train_type == 0;
    if (!may_learn || !price) return;
    const int trained = has_room && GameData::player->gold >= price->train1_gold ? levels : 0;
    const int learnt = std::max(trained, levelsToRead(*defender.hero));
    best.consider(force(defender, learnt * defender.hero->model()->diff_atk) - force(defender),
                  "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_TRAIN", defender);
}

/// Whether those who don't defend the place are enough for it. Who is in training or in the squad can't be sacrificed.
bool mayBeReborn(const Hero& hero, const Section& section)
{
    const auto model = hero.model();
    if (hero.train_type > 0 || model->rebirth_hero == 0 || HeroData::getHero(model->rebirth_hero)) return false;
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

/// He keeps his level, his tower and what he wears. An idle hero takes the place of one whose force is `instead_of`.
void considerRebirth(Best& best, const Defender& defender, const Section& section, double instead_of)
{
    const Hero& hero = *defender.hero;
    if (!mayBeReborn(hero, section)) return;
    const double now = HeroData::getAtkRebirth(hero.hero_id, hero.level),
                 then = HeroData::getAtkRebirth(hero.model()->rebirth_hero, hero.level);
    best.consider(force(defender, HeroData::getAtk(hero.hero_id) * (then / now - 1)) - instead_of,
                  "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_REBIRTH", defender, true);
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
    Best best;
    const auto section = AttackData::getSection(section_id);
    if (!section || !GameData::player) return best.step;

    std::vector<Defender> defenders;
    for (int place = 0; place < Section::places; ++place)
        if (const auto hero = HeroData::getHero(section->heroes()[std::size_t(place)]); hero && hero->model())
            defenders.push_back({hero, std::max(1, section->types[std::size_t(place)])});
    for (const Defender& defender : defenders) {
        considerTower(best, defender);
        considerEquipment(best, defender);
        considerTraining(best, defender);
        considerRebirth(best, defender, *section, force(defender));
    }

    // Who has nothing to do takes a free place, or that of the weakest.
    double weakest = 0;
    if (defenders.size() >= Section::places) {
        const auto last = std::ranges::min_element(defenders, {}, [](const Defender& one) { return force(one); });
        weakest = force(*last);
    }
    for (const auto& hero : HeroData::getHeroList())
        if (hero->model() && !section->getValidHero(hero->hero_id)) {
            const Defender idle{hero, hero->sub_type2 > hero->sub_type1 ? 2 : 1};
            best.consider(force(idle) - weakest, "UI_POPUP_ATTACK_LOSE_TEXT_ADVICE_PLACE", idle);
            considerRebirth(best, idle, *section, weakest);
        }
    return best.step;
}
