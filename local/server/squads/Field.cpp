/*
 * Fights a battle between two squads frame by frame and logs it as text. The constructor turns the
 * fighters into warriors, and each call of frame() draws the squad bonus when it is due, lets
 * waiting skills land, and then gives the standing warriors their turns. act() chooses between a
 * skill, which waits in casts_ until takeEffect() carries it out, and a blow, which strikes at
 * once. All lost health passes through take(), which keeps it in whole numbers.
 */
#include "Field.h"

#include <algorithm>
#include <cmath>

#include "Tables.h"

using squads::Deed;

namespace {

constexpr int begins = 16,           ///< frames before the first blow
    lands_after = 14;                ///< frames from the start of a skill to its effect
constexpr double between_casts = 24; ///< frames between two skills of a squad, so that viewers can follow
constexpr int favour_comes = 168,    ///< every 168 frames, a random squad gets a bonus
    favour_lasts = 120;              ///< frames for which this bonus lasts
constexpr double calm = 1600;        ///< frames between two blows at a speed of 1
// Chances before runes: to hit, to strike hard and to dodge, and the highest chance to dodge that
// runes can bring.
constexpr double hits = 0.75, hard = 0.12, dodges = 0, most_dodges = 0.6;
constexpr double hard_times = 2, spread = 0.25;
constexpr double alone = 1.25; ///< factor for the blows of guardians, who fight alone

} // namespace

// The side comes as the letter 'a' or 'b'. Letter and place form the name in the log, such as
// "b3", while the field keeps 0 or 1, so that 1 - side is the other squad.
Warrior::Warrior(const Squad& squad, const Fighter& fighter, char side, double endurance)
    : name(side + std::to_string(fighter.place)), side(side - 'a'), place(fighter.place), hero_id(fighter.hero_id),
      level(fighter.level), race(fighter.race())
{
    const Record model = Tables::find("HeroModelList", "id", fighter.hero_id);
    const double lasts = squad.isBoss() ? 1 : endurance;
    // Endurance doesn't change the health of a boss. At least 1 point means that everybody begins
    // standing and that left() has a total to divide by.
    full_hp = hp = std::max(1.0, std::round(fighter.hp * lasts * (1 + squad.rune("Health"))));
    // Rune bonuses are added before they multiply: 10% and 20% give 1.3 times the attack, not
    // 1.32.
    atk = fighter.atk * (1 + squad.rune("Atk") + squad.rune(race + "Atk")) * (fighter.is_guardian ? alone : 1);
    // A speed of 100 with a rune of 25% gives 1600 / 125 = 12.8 frames. The lower limit of 1
    // prevents a division by zero.
    rests = calm / std::max(1.0, fighter.speed * (1 + squad.rune("Spd")));
    // `::` is needed because the fields hide the constants of the same name. The result may exceed
    // 1; the surplus then offsets the foe's dodging.
    hits = ::hits * (1 + squad.rune("HitRate"));
    dodges = std::min(most_dodges, ::dodges + squad.rune("DodgeRate"));
    hard = ::hard + squad.rune("CriRate");
    charges = 1 + squad.rune("SkillRate");
    skills = {SquadSkill::of(model, 2), SquadSkill::of(model, 3)};
}

Field::Field(const Squad& own, const Squad& other, double endurance, unsigned seed) : numbers_(seed)
{
    for (const Squad* squad : {&own, &other})
        for (const Fighter& fighter : squad->fighters) {
            warriors_.emplace_back(*squad, fighter, squad == &own ? 'a' : 'b', endurance);
            // Spreads the first blows over one rest: at a speed of 100, they fall between frames
            // 16 and 32.
            warriors_.back().next = begins + chance() * warriors_.back().rests;
            // Each fighter starts with a random charge. Otherwise all fighters would use their skills at the same time.
            warriors_.back().charge = chance() * SquadSkill::blows;
            if (!fighter.is_guardian) drawForm(warriors_.back());
            warriors_.back().is_beside_own_race = squad->isBesideOwnRace(fighter);
        }
    for (Warrior& warrior : warriors_)
        warrior.atk *= Odds::timesOf(warrior.form) * (warrior.is_beside_own_race ? Odds::more : 1);
}

/// Decides at random whether the hero has a good day, is tired, or neither.
void Field::drawForm(Warrior& warrior)
{
    constexpr double in_form = 0.25, tired = 0.25;
    // One draw decides both: below 0.25 is a good day, above 0.75 a tired one, and the half
    // between is neither.
    const double day = chance();
    warrior.form = day < in_form ? 1 : day > 1 - tired ? -1 : 0;
}

bool Field::stands(int side) const
{
    return left(side) > 0;
}

// The fallen still count in the total: if one of two warriors with 100 health has fallen and the
// other has 50, the result is 0.25. A side without warriors gets 0 and so doesn't stand.
double Field::left(int side) const
{
    double left = 0, all = 0;
    for (const Warrior& warrior : warriors_)
        if (warrior.side == side) {
            left += warrior.hp;
            all += warrior.full_hp;
        }
    return all > 0 ? left / all : 0;
}

void Field::frame()
{
    ++frame_;
    favour();
    // Skills land before anybody acts in this frame, and also if their caster has fallen in the
    // meantime.
    for (std::size_t i = 0; i < casts_.size(); ++i)
        if (casts_[i].frame == frame_) takeEffect(Cast(casts_[i]));
    std::erase_if(casts_, [&](const Cast& cast) { return cast.frame <= frame_; });
    for (Warrior& warrior : warriors_) {
        if (warrior.stands()) sufferEffects(warrior);
        // Checks again whether the warrior stands, because the effects in the line above may have
        // felled him.
        if (warrior.stands() && warrior.next <= frame_) act(warrior);
    }
}

/// Every seven seconds, gives a random squad a bonus: it strikes harder for five seconds.
void Field::favour()
{
    if (frame_ % favour_comes != 0) return;
    favoured_ = chance() < 0.5 ? 0 : 1;
    // The bonus ends 48 frames before the next draw, so two bonuses never overlap.
    favoured_until_ = frame_ + favour_lasts;
    addLine(favoured_ ? "b" : "a", Deed::Favoured, nullptr, {double(favour_lasts)});
}

void Field::act(Warrior& warrior)
{
    double speed = 1;
    // Only the slowest effect counts; speeds aren't multiplied with each other.
    for (const auto& [effect, active] : warrior.effects)
        if (active.until > frame_) speed = std::min(speed, effect->speed);
    // Returns before `next` is moved, so a warrior whose turn came while stunned acts as soon as
    // the effect ends.
    if (speed == 0) return; // a stunned fighter can't act
    warrior.next = frame_ + warrior.rests / speed;
    // The pause applies to the whole squad, but the caster's own charges shorten it: with 1.8, he
    // waits 13.3 frames instead of 24.
    const bool has_turn = frame_ >= cast_[warrior.side] + between_casts / warrior.charges;
    if (has_turn && usesThirdSkill(warrior)) {
        warrior.has_used_third = true;
        return cast(warrior, 3);
    }
    // The skill itself charges the next one, too. So a bonus of 80% lets skills come 1.8 times as often.
    const bool casts = has_turn && warrior.charge >= SquadSkill::blows && warrior.skills[0];
    // With charges of 1, a cast lowers the charge by exactly `blows`. Subtracting instead of
    // setting it to 0 keeps any surplus for the next skill.
    warrior.charge += warrior.charges - (casts ? SquadSkill::blows + 1 : 0);
    if (casts) return cast(warrior, 2);
    blow(warrior);
}

/// Whether it is time for the third skill: the hero or the other squad has lost a quarter of their health.
bool Field::usesThirdSkill(const Warrior& warrior) const
{
    constexpr int not_before = 96;
    constexpr double hurt = 0.75;
    if (warrior.has_used_third || !warrior.skills[1] || frame_ < not_before) return false;
    return warrior.hp < hurt * warrior.full_hp || left(1 - warrior.side) < hurt;
}

void Field::blow(Warrior& warrior)
{
    Warrior* foe = foeOf(warrior);
    if (!foe) return;
    // One draw decides everything. With hits of 0.75, a foe who dodges 0.1 and hard of 0.12, up to
    // 0.12 strikes hard, up to 0.65 hits, and more misses.
    const double luck = chance();
    if (luck > warrior.hits - foe->dodges) return addLine(warrior.name, Deed::Misses, foe);
    const bool smites = luck < warrior.hard;
    damage(warrior, smites ? Deed::Smites : Deed::Hits, *foe, warrior.atk * (smites ? hard_times : 1));
}

void Field::cast(Warrior& warrior, int place)
{
    addLine(warrior.name, Deed::Casts, nullptr, {double(place)});
    cast_[warrior.side] = frame_;
    // Stores only who casts and which skill. The targets are chosen when it lands, so they can
    // differ from those who stood at the cast.
    casts_.push_back({frame_ + lands_after, std::size_t(&warrior - warriors_.data()), place});
}

void Field::takeEffect(const Cast& cast)
{
    Warrior& warrior = warriors_[cast.who];
    const SquadSkill& skill = warrior.skills[cast.place - 2];
    const double atk = warrior.atk * (cast.place == SquadSkill::place_once ? SquadSkill::once : 1);
    // Below 1, the hit chance is ignored: hits of 0.75 against a dodge of 0.1 still land 90% of
    // the time. Hits of 1.05 make it 95%.
    for (Warrior* foe : struckBy(warrior, skill.on)) {
        // Skills only miss if they are dodged.
        if (chance() > std::max(1.0, warrior.hits) - foe->dodges) {
            addLine(warrior.name, Deed::Misses, foe);
            continue;
        }
        damage(warrior, Deed::Strikes, *foe, skill.damage * atk);
        if (foe->stands() && !skill.leaves.empty()) applyEffect(*foe, StatusEffect::of(skill.leaves), atk);
    }
    for (Warrior* friendly : helpedBy(warrior, skill.helps)) {
        if (skill.heals == 0) {
            applyEffect(*friendly, StatusEffect::of("ward"), 0);
            continue;
        }
        // Heals no more than what is missing. Whoever has full health gets no line in the log.
        const double heals = std::min(std::round(skill.heals * atk), friendly->full_hp - friendly->hp);
        if (heals <= 0) continue;
        friendly->hp += heals;
        addLine(warrior.name, Deed::Heals, friendly, {heals, friendly->hp});
    }
}

void Field::damage(const Warrior& by, Deed deed, Warrior& whom, double amount)
{
    // Effects stay in the map after they have ended, so their time must be checked. Active factors
    // multiply: 1.15 and 0.5 give 0.575.
    for (const auto& [effect, active] : whom.effects)
        if (active.until > frame_) amount *= effect->takes;
    if (by.side == favoured_ && frame_ < favoured_until_) amount *= Odds::more;
    amount *= by.timesAgainst(whom);
    // Varies the amount by up to a quarter either way: 100 becomes 75 to 125. take() has to run
    // before the log line, which shows the health that is left.
    const double taken = take(whom, amount * (1 + spread * (2 * chance() - 1)));
    addLine(by.name, deed, &whom, {taken, whom.hp});
    if (!whom.stands()) addLine(whom.name, Deed::Falls);
}

void Field::applyEffect(Warrior& whom, const StatusEffect& effect, double atk)
{
    // The address of the effect is the key, so it must outlive the warrior. The same effect again
    // replaces the old entry, even a stronger one, and starts its time anew.
    whom.effects[&effect] = {frame_ + effect.frames, atk * effect.damage};
    addLine(whom.name, effect.deed, nullptr, {double(effect.frames)});
}

/// Applies the damage of fire and poison, once a second.
void Field::sufferEffects(Warrior& warrior)
{
    // An effect of 72 frames that lands in frame 100 hurts in frames 100, 124 and 148, but not in
    // 172, when it is over. This damage bypasses damage(), so wards, bonuses and chance don't
    // alter it.
    double damage = 0;
    for (const auto& [effect, active] : warrior.effects)
        if (active.until > frame_ && (active.until - frame_) % int(SquadSkill::frames_a_second) == 0)
            damage += active.damage;
    if (damage == 0) return;
    const double taken = take(warrior, damage);
    addLine(warrior.name, Deed::Loses, nullptr, {taken, warrior.hp});
    if (!warrior.stands()) addLine(warrior.name, Deed::Falls);
}

double Field::take(Warrior& from, double amount)
{
    // Even the weakest hit takes 1 point, but never more than is left, so health can't fall below
    // 0.
    const double taken = std::min(from.hp, std::max(1.0, std::round(amount)));
    from.hp -= taken;
    taken_[from.side] += taken;
    return taken;
}

void Field::addLine(const std::string& who, Deed what, const Warrior* whom, std::initializer_list<double> numbers)
{
    log_ += std::to_string(frame_) + " " + who + " " + wordOf(what);
    if (whom) log_ += " " + whom->name;
    for (const double number : numbers) log_ += " " + std::to_string(std::int64_t(number));
    log_ += "\n";
}

// Targets

std::vector<Warrior*> Field::row(int side, bool front)
{
    // If the wanted row is empty, the other one is returned, so the result is empty only when the
    // whole side has fallen.
    std::vector<Warrior*> here, there;
    for (Warrior& warrior : warriors_)
        if (warrior.side == side && warrior.stands()) (warrior.inFront() == front ? here : there).push_back(&warrior);
    return here.empty() ? there : here;
}

/// Returns the enemy in the nearest column of the front row. If the front row is empty, chooses from the back row.
Warrior* Field::foeOf(const Warrior& warrior)
{
    const auto foes = row(1 - warrior.side, true);
    // Places count from 1 with four to a row, so 2 and 6 are in the same column. Of two equally
    // near foes, min_element() takes the one that comes first in warriors_.
    const auto away = [&](const Warrior* foe) { return std::abs((foe->place - 1) % 4 - (warrior.place - 1) % 4); };
    const auto nearest = std::min_element(foes.begin(), foes.end(),
                                          [&](const Warrior* a, const Warrior* b) { return away(a) < away(b); });
    return nearest == foes.end() ? nullptr : *nearest;
}

std::vector<Warrior*> Field::struckBy(const Warrior& warrior, const std::string& on)
{
    const int side = 1 - warrior.side;
    if (on == "front") return row(side, true);
    if (on == "back") return row(side, false);
    if (on == "one") {
        Warrior* foe = foeOf(warrior);
        return foe ? std::vector{foe} : std::vector<Warrior*>();
    }
    std::vector<Warrior*> foes = row(side, false);
    if (on == "far") {
        // The index stays inside the list only as long as chance() is below 1.
        if (!foes.empty()) foes = {foes[std::size_t(chance() * double(foes.size()))]};
        return foes;
    }
    foes.clear();
    for (Warrior& foe : warriors_)
        if (foe.side == side && foe.stands()) foes.push_back(&foe);
    constexpr std::size_t three = 3;
    // Removes foes at random until three are left. For "all", the loop doesn't run and everybody
    // is struck.
    while (on == "three" && foes.size() > three)
        foes.erase(foes.begin() + std::ptrdiff_t(chance() * double(foes.size())));
    return foes;
}

std::vector<Warrior*> Field::helpedBy(const Warrior& warrior, const std::string& helps)
{
    if (helps.empty()) return {};
    if (helps == "front") return row(warrior.side, true);
    std::vector<Warrior*> friends;
    for (Warrior& one : warriors_)
        if (one.side == warrior.side && one.stands()) friends.push_back(&one);
    // The check for an empty list protects the line below, which dereferences the result of
    // min_element().
    if (helps == "all" || friends.empty()) return friends;
    // Compares shares, not points: 50 of 100 is weaker than 30 of 40.
    return {*std::min_element(friends.begin(), friends.end(), [](const Warrior* a, const Warrior* b) {
        return a->hp / a->full_hp < b->hp / b->full_hp;
    })};
}
