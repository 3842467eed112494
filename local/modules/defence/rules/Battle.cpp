/*
 * Runs a battle frame by frame: arrivals enter the field, enemies move, towers shoot, bullets and
 * skills strike, and then the outcome is decided. The story can freeze all of this with a line of
 * text or a halt, and gets told when a skill is chosen or cast and when the battle ends. Lives
 * aren't stored but derived from the toll that the enemies have taken. To advise a tutorial, the
 * battle tries skills out on a copy of the enemies.
 */
#include "Battle.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace defence {

namespace {

// One mana comes back every 24 frames, so an unused supply grows from 10 to the limit of 20 in 240
// frames.
constexpr double first_mana = 10, mana_a_frame = 1 / 24.0;
constexpr int frames_a_second = 24;

} // namespace

// The members are initialised in the order of their declaration, not of this list. Enemies need
// the script, towers the field, and bullets the random numbers, so those must stay declared first.
Battle::Battle(const Models& models, const Documents& documents, unsigned seed)
    : models_(models), field_(documents.map), script_(documents.script.text()), chance_(seed),
      enemies_(script_.strength, script_.toll), towers_(models, field_, documents.heroes), bullets_(chance_),
      story_(documents.scenario), mana_(first_mana)
{
}

void Battle::frame()
{
    // Nothing advances while the story waits, not even the frame count, so arrivals are delayed
    // rather than skipped.
    if (waits()) return;
    ++frames_;
    // Comes before enemies_.frame(), so that new enemies take their first step in the frame of
    // their arrival.
    arrive();
    enemies_.frame();
    towers_.frame(enemies_, bullets_);
    bullets_.frame(enemies_);
    skills_.frame(enemies_);
    mana_ = std::min<double>(most_mana, mana_ + mana_a_frame);

    // Defeat is tested first: if the last enemy takes the last life as it leaves, the battle is
    // lost although the field is empty.
    if (lives() == 0)
        end(Outcome::Lost);
    else if (arrived_ == script_.arrivals.size() && enemies_.walking().empty())
        end(Outcome::Won);
    story_.goOn(*this);
}

void Battle::arrive()
{
    // Several arrivals can fall due in one frame. The loop stops at the first one that isn't due,
    // so the script must list them by frame. Arrivals with an unknown enemy or route are skipped
    // but still counted, since victory requires that all have been passed.
    for (; arrived_ < script_.arrivals.size() && script_.arrivals[arrived_].frame <= frames_; ++arrived_) {
        const Script::Arrival& arrival = script_.arrivals[arrived_];
        const EnemyKind* kind = models_.enemy(arrival.enemy);
        const auto route = field_.routes.find(arrival.route);
        if (kind && route != field_.routes.end()) enemies_.arrive(*kind, route->second);
        wave_ = std::max(wave_, arrival.wave);
    }
}

void Battle::end(Outcome outcome)
{
    // The first result stands, and the story hears of it once, although frame() can come here
    // again.
    if (outcome_ != Outcome::Open) return;
    outcome_ = outcome;
    story_.end(*this);
}

void Battle::choose(int tower)
{
    if (!canCast(tower)) return;
    story_.happens("skill_pre", *this);
    story_.goOn(*this);
    if (story_.halts()) story_.pointAt(bestPlaceFor(*towers()[tower].skill));
}

int Battle::hitsOf(const SkillKind& skill, Point at) const
{
    int hits = 0;
    // Works on a copy, so the trial neither hurts nor moves the real enemies. It runs until the
    // skill has ended and adds up the hits of each frame.
    Enemies enemies = enemies_;
    Skills skills;
    for (skills.cast(skill, at, 1); !skills.all().empty(); hits += skills.frame(enemies)) enemies.frame();
    return hits;
}

Point Battle::bestPlaceFor(const SkillKind& skill) const
{
    constexpr int seconds = 3;                  ///< how far to look ahead
    constexpr Rect in_sight{30, 30, 1220, 560}; ///< the area of the screen without the controls

    Point best;
    // Starts below zero so that even a point without hits is better than none. Only a greater
    // number replaces it, so the first of equal points wins.
    int most = -1;
    for (const int number : enemies_.walking())
        for (int ahead = 0; ahead <= seconds; ++ahead) {
            const Enemy& enemy = enemies_[number];
            // Speed is in pixels per frame: at speed 2, each second looked ahead adds 48 pixels.
            // Slowing, haste and stuns are left out of this estimate.
            const Point at = enemy.route->at(enemy.way + ahead * frames_a_second * enemy.kind->speed);
            if (!in_sight.contains(at)) continue;
            if (const int hits = hitsOf(skill, at); hits > most) best = at, most = hits;
        }
    return best;
}

/// Returns whether the tower's skill can be cast. While a tutorial waits for the player to cast a skill, neither the
/// mana nor the time since the last cast matters.
bool Battle::canCast(int number) const
{
    if (outcome_ != Outcome::Open || number < 0 || std::size_t(number) >= towers().size()) return false;
    const Tower& tower = towers()[number];
    return tower.skill && (story_.halts() || (tower.rests == 0 && mana_ >= tower.skill->cost));
}

bool Battle::cast(int number, Point at)
{
    if (!canCast(number) || story_.line()) return false;
    Tower& tower = towers_.all()[number];
    // While a tutorial waits for the player to cast a skill, refuse a cast that would miss all enemies. If no enemy can
    // be hit anywhere, accept any point.
    const SkillKind& skill = *tower.skill;
    if (story_.halts() && hitsOf(skill, at) == 0 && hitsOf(skill, bestPlaceFor(skill)) > 0) return false;
    skills_.cast(skill, at, tower.hero.hero_atk);
    // A tutorial allows a cast without enough mana, so the difference can be negative.
    mana_ = std::max(0.0, mana_ - skill.cost);
    tower.rests = skill.delay * frames_a_second;
    story_.happens("skill", *this);
    story_.goOn(*this);
    return true;
}

void Battle::nextLine()
{
    story_.nextLine();
    story_.goOn(*this);
}

void Battle::giveUp()
{
    outcome_ = Outcome::Lost;
    story_.silence();
}

void Battle::addLine(const std::string& line)
{
    story_.addLine(line);
}

std::pair<int, int> Battle::toll() const
{
    // The set is sorted, so its first and last elements are the fewest and the most lives.
    std::set<int> all;
    for (const Script::Arrival& arrival : script_.arrivals)
        if (const EnemyKind* kind = models_.enemy(arrival.enemy)) all.insert(int(std::ceil(kind->atk * script_.toll)));
    return all.empty() ? std::pair{0, 0} : std::pair{*all.begin(), *all.rbegin()};
}

int Battle::lives() const
{
    // Rounds up, so a fraction of a life still counts as one: a toll of 19.2 leaves 1 life, and
    // only a toll of 20 loses the battle.
    return std::max(0, int(std::ceil(most_lives - enemies_.toll())));
}

int Battle::stars() const
{
    if (outcome_ != Outcome::Won) return 0;
    // With 20 lives at the start, 20 left give three stars, 10 to 19 give two, and fewer give one.
    return lives() == most_lives ? 3 : 2 * lives() >= most_lives ? 2 : 1;
}

const Enemy* Battle::boss() const
{
    const Enemy* greatest = nullptr;
    for (const int number : enemies_.walking()) {
        const Enemy& enemy = enemies_[number];
        if (enemy.walks() && enemy.kind->isBoss() && (!greatest || enemy.full_hp > greatest->full_hp))
            greatest = &enemy;
    }
    return greatest;
}

bool Battle::hasSkills() const
{
    return std::any_of(towers().begin(), towers().end(), [](const Tower& tower) { return tower.skill; });
}

void Battle::show(int skill, Point at, double atk)
{
    if (const SkillKind* kind = models_.skill(skill)) skills_.cast(*kind, at, atk);
}

} // namespace defence
