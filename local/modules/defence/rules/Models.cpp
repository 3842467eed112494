/*
 * Turns table rows into records with limited numbers and resolved references. Each `setData()`
 * reads the columns through `Bean`, then clamps numbers and derives enums and lists from codes and
 * words. The `Models` constructor builds the rows first and links them afterwards: bullets and
 * shots to the bullets they release, towers to their shots, enemies to the kind they summon. These
 * links are plain pointers into the maps, so they must not outlive the rows.
 */
#include "Models.h"

#include <algorithm>
#include <cmath>

#include "lib/StringUtil.h"

namespace defence {

namespace {

// Reaches in the tables are squared, so this limit stands for 2000 pixels.
constexpr double most_hp = 1e9, most_reach = 2000 * 2000;
constexpr int most_frames = 240; ///< limit for frame numbers in the tables

BulletKind::Flight flightOf(const std::string& type)
{
    using enum BulletKind::Flight;
    static const std::map<std::string, BulletKind::Flight> flights = {
        {"line", Line},      {"arc", Arc},   {"semicircle1", SwingLeft}, {"semicircle2", SwingRight},
        {"hoaming", Homing}, {"self", Cloud}};
    const auto found = flights.find(type);
    return found == flights.end() ? Instant : found->second;
}

EnemyKind::Skill skillOf(const std::string& word)
{
    using enum EnemyKind::Skill;
    static const std::map<std::string, EnemyKind::Skill> skills = {
        {"heal1", Heal}, {"haste1", Haste}, {"consume1", Consume}, {"summon1", Summon}, {"summon2", SummonGroup}};
    const auto found = skills.find(word);
    return found == skills.end() ? None : found->second;
}

} // namespace

void BulletKind::setData(const Element& row)
{
    Bean::setData(row);
    mag = within(mag, 0, 1000);
    range = within(range, -1, most_reach);
    hit_frame = std::clamp(hit_frame, 1, most_frames);
    flight = flightOf(type);
    // The tens digit of `attr` chooses a pair of powers, the ones digit one of the two: 11 gives 0
    // (`Light`), 32 gives 2 * 2 + 1 = 5 (`Wisp`). The clamps keep the result within 0 to 7,
    // whatever the table says.
    power = Power(std::clamp(attr / 10 - 1, 0, 3) * 2 + std::clamp(attr % 10 - 1, 0, 1));
    ailment = ailmentOf(debuff);
    only_releases = hit_image.empty() && !row.children("fire").empty();
}

void Effect::setData(const Element& row)
{
    Bean::setData(row);
    start_frame = std::clamp(start_frame, 1, most_frames);
    atk = within(atk, 0, 1000);
    range = within(range, 0, most_reach);
    ailment = Ailment(std::clamp(add, 0, ailments - 1));
    // Without damage `hits` stays empty, so `Skills::frame()` never strikes with this effect, even
    // if the row lists hit frames.
    if (atk == 0) return;
    for (const std::string& frame : StringUtil::split(hit_frame, ","))
        hits.push_back(std::clamp(xml::integer(frame), 1, most_frames));
}

int Effect::lasts() const
{
    constexpr int least = 24, fades = 10;
    // `Skills::frame()` removes an effect that is older than this, so the result must not lie
    // before the last hit. A last hit in frame 30 gives 40; one in frame 5 gives 24.
    return hits.empty() ? least : std::max(least, *std::max_element(hits.begin(), hits.end()) + fades);
}

void SkillKind::setData(const Element& row)
{
    Bean::setData(row);
    for (const Element& effect : row.child("effect_list").children("effect")) effects.emplace_back().setData(effect);

    // Shift all effects that cause damage by the same distance. The first one then lies where the skill is cast.
    const auto first =
        std::find_if(effects.begin(), effects.end(), [](const Effect& effect) { return effect.atk > 0; });
    // `first` is dereferenced only for an effect with damage, and then it exists. Damaging effects
    // with `cx` 100 and 130 get the x offsets 0 and 30; the others keep their own coordinates.
    for (Effect& effect : effects)
        effect.offset = effect.atk > 0 ? Point{double(effect.cx - first->cx), double(effect.cy - first->cy)}
                                       : Point{double(effect.cx), double(effect.cy)};
}

double SkillKind::reach() const
{
    double widest = 0;
    for (const Effect& effect : effects)
        if (effect.atk > 0) widest = std::max(widest, effect.range);
    return std::sqrt(widest);
}

void EnemyKind::setData(const Element& row)
{
    Bean::setData(row);
    speed = within(speed, 0.3, 100);
    hp = within(hp, 1, most_hp);
    armor = within(armor, 0, 0.95);
    nature = Nature::of(extra);
    does = skillOf(skill);
}

Models::Models(const Element& towers, const Element& shots, const Element& bullets, const Element& skills,
               const Element& enemies)
    : bullets_(makeMap(bullets.child("bullet_list").children("bullet"), &BulletKind::key)),
      towers_(makeMap(towers.child("tower_list").children("tower"), &TowerKind::key)),
      skills_(makeMap(skills.child("skill_list").children("skill"), &SkillKind::id)),
      enemies_(makeMap(enemies.child("enemy_list").children("enemy"), &EnemyKind::id))
{
    // This needs a pass of its own, because a bullet may release one from a later row.
    for (const Element& row : bullets.child("bullet_list").children("bullet"))
        bullets_[row.text("key")]->releases = releasesOf(row);
    for (const Element& row : shots.child("shot_list").children("shot"))
        shots_[row.text("key")] = {row.text("target") == "single", releasesOf(row)};
    for (const auto& [key, tower] : towers_) {
        const auto shot = shots_.find(tower->base_shot);
        if (shot != shots_.end()) tower->shot = &shot->second;
        tower->debuff_prop = within(tower->debuff_prop, 0, 1);
    }
    for (const auto& [id, kind] : enemies_) kind->summons = enemy(kind->skill_param);
}

std::vector<Release> Models::releasesOf(const Element& row) const
{
    std::vector<Release> releases;
    for (const Element& fire : row.children("fire")) {
        const BulletKind* bullet = find(bullets_, fire.text("bullet"));
        if (!bullet) continue;
        const int frame = fire.integer("frame");
        const double reach = fire.child("range") ? within(fire.real("range"), -1, most_reach) : -1;
        // A negative frame means `at_hit`, while 0 becomes 1 and 300 becomes 240.
        releases.push_back(
            {bullet, frame < 0 ? at_hit : std::clamp(frame, 1, most_frames), {fire.real("x"), fire.real("y")}, reach});
    }
    return releases;
}

} // namespace defence
