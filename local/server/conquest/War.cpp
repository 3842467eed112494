#include "War.h"

#include <algorithm>
#include <cmath>

#include "Bot.h"

namespace conquest {

namespace {

constexpr double tick_seconds = 1.0 / ticks_a_second;
constexpr int paid_every = 5 * ticks_a_second;

} // namespace

War::War(Land land, const std::vector<std::vector<Soldier>>& armies, unsigned seed)
    : land_(std::move(land)), numbers_(seed), heroes_(seats * heroes_each), players_(seats), holdings_(places),
      casts_(places)
{
    constexpr int each = seats / teams, longest = 9 * ticks_a_second, shortest = 4 * ticks_a_second;
    int count = 0;
    for (const auto& army : armies)
        for (const Soldier& soldier : army) {
            typical_.atk += soldier.atk;
            typical_.hp += soldier.hp;
            ++count;
        }
    typical_.atk /= std::max(1, count);
    typical_.hp /= std::max(1, count);
    for (int player = 0; player < seats; ++player) {
        players_[player].team = player / each;
        players_[player].pause = shortest + below(longest - shortest + 1);
        players_[player].acts_at = below(shortest);
        arm(player, armies.at(std::size_t(player)));
    }
    for (int team = 0; team < teams; ++team) holdings_[land_.homeOf(team)].team = team;
}

/// Sets a player's heroes. Their strength is moved towards the average, so that weaker players can contribute, too.
void War::arm(int player, const std::vector<Soldier>& army)
{
    constexpr double kept = 0.15; // exponent for the ratio of a hero to the average; 0 would make all heroes equal
    const auto fair = [](double own, double typical) { return own > 0 ? typical * std::pow(own / typical, kept) : 0; };
    const int team = players_[player].team, home = land_.homeOf(team);
    for (std::size_t i = 0; i < heroes_each; ++i) {
        Soldier soldier = i < army.size() ? army[i] : Soldier();
        soldier.atk = fair(soldier.atk, typical_.atk);
        soldier.hp = fair(soldier.hp, typical_.hp);
        heroes_[std::size_t(player) * heroes_each + i] = {
            .own = soldier, .player = player, .team = team, .hp = soldier.hp, .place = home, .goal = home};
    }
}

void War::playTo(int tick)
{
    while (now_ < std::min(tick, war_ticks)) this->tick();
}

void War::tick()
{
    ++now_;
    comeBack();
    walk();
    fight();
    shoot();
    rest();
    take();
    if (now_ % paid_every == 0) pay();
    const int first = below(seats);
    for (int i = 0; i < seats; ++i) {
        const int player = (first + i) % seats;
        Player& one = players_[player];
        if (now_ < one.acts_at) continue;
        giveOrders(*this, player);
        one.acts_at = now_ + one.pause;
    }
}

/// Revives fallen heroes at home.
void War::comeBack()
{
    for (Hero& hero : heroes_) {
        if (!hero.isThere() || !hero.hasFallen() || now_ < hero.since + back_after) continue;
        hero.hp = hero.own.hp;
        hero.place = hero.goal = land_.homeOf(hero.team);
    }
}

bool War::meetsEnemies(const Hero& hero) const
{
    return std::ranges::any_of(heroes_, [&](const Hero& other) {
        return other.team != hero.team && other.stands() && other.place == hero.place;
    });
}

void War::setOff(Hero& hero)
{
    hero.next = land_.next(hero.team, hero.place, hero.goal);
    hero.since = now_;
}

/// Moves the heroes. A hero who meets enemies at a place stays there until they are gone, or until the next order.
void War::walk()
{
    for (Hero& hero : heroes_) {
        if (hero.next == nobody || hero.hasFallen() || now_ < hero.since + road_ticks) continue;
        hero.place = hero.next;
        hero.next = nobody;
    }
    for (Hero& hero : heroes_)
        if (hero.stands() && hero.place != hero.goal && !meetsEnemies(hero)) setOff(hero);
}

void War::damage(Hero& hero, double amount, int by_player)
{
    constexpr double for_fall = 10, for_damage = 5;
    const double before = hero.hp;
    hero.hp = std::max(0.0, hero.hp - amount);
    double& score = players_[by_player].score;
    score += for_damage * (before - hero.hp) / hero.own.hp;
    if (before == 0 || !hero.hasFallen()) return;
    score += for_fall;
    ++players_[by_player].felled;
    hero.since = hero.led_until = now_;
    hero.next = nobody;
    hero.has_order = false;
}

/// Lets each hero strike a random enemy at the same place. All blows land at the same time.
void War::fight()
{
    constexpr double damage_a_second = 0.35, least = 0.7, luck = 0.6, bravery = 1.6;
    struct Blow {
        Hero* whom;
        double amount;
        int by;
    };
    std::vector<Blow> blows;
    std::array<std::vector<Hero*>, places> standing;
    for (Hero& hero : heroes_)
        if (hero.stands()) standing[hero.place].push_back(&hero);
    for (const auto& there : standing)
        for (const Hero* hero : there) {
            std::vector<Hero*> enemies;
            std::ranges::copy_if(there, std::back_inserter(enemies),
                                 [&](const Hero* other) { return other->team != hero->team; });
            if (enemies.empty()) continue;
            const double amount = damage_a_second * tick_seconds * hero->own.atk * (least + luck * share()) *
                                  strength(hero->team) * (now_ < hero->brave_until ? bravery : 1);
            blows.push_back({enemies[below(int(enemies.size()))], amount, hero->player});
        }
    for (const Blow& blow : blows) damage(*blow.whom, blow.amount, blow.by);
}

/// Lets each tower strike the enemy with the least health at its place or at a neighbouring one.
void War::shoot()
{
    constexpr double damage_a_second = 0.03;
    for (int place = 0; place < places; ++place) {
        Holding& tower = holdings_[place];
        tower.target = nobody;
        if (land_.at(place).kind != Kind::Tower || tower.player == nobody) continue;
        for (int i = 0; i < int(heroes_.size()); ++i) {
            const Hero& hero = heroes_[i];
            const bool is_near = hero.place == place || std::ranges::count(land_.at(place).roads, hero.place) > 0;
            if (!hero.stands() || hero.team == tower.team || !is_near) continue;
            if (tower.target == nobody || hero.hp < heroes_[tower.target].hp) tower.target = i;
        }
        if (tower.target == nobody) continue;
        Hero& target = heroes_[tower.target];
        damage(target, damage_a_second * tick_seconds * target.own.hp, tower.player);
    }
}

/// Heals heroes at a spring or home that their team holds, unless enemies are there.
void War::rest()
{
    constexpr double share_a_second = 0.04;
    for (Hero& hero : heroes_)
        if (hero.stands() && hero.hp < hero.own.hp && land_.at(hero.place).heals() &&
            holdings_[hero.place].team == hero.team && !meetsEnemies(hero))
            hero.hp = std::min(hero.own.hp, hero.hp + share_a_second * tick_seconds * hero.own.hp);
}

/// Lets teams capture places. A team captures a place if only its heroes stand there for a while. If the heroes leave
/// too early, their progress is slowly lost.
void War::take()
{
    constexpr double seconds = 12, seconds_of_home = 75;
    for (int place = 0; place < places; ++place) {
        Holding& holding = holdings_[place];
        const double step = tick_seconds / (land_.at(place).kind == Kind::Home ? seconds_of_home : seconds);
        int team = nobody, count = 0;
        const Hero* first = nullptr;
        bool is_contested = false;
        for (const Hero& hero : heroes_) {
            if (!hero.stands() || hero.place != place) continue;
            is_contested |= team != nobody && team != hero.team;
            team = hero.team;
            if (!first) first = &hero;
            ++count;
        }
        if (is_contested) continue;
        if (team == nobody || team == holding.team) {
            holding.taken = std::max(0.0, holding.taken - step);
        } else {
            if (holding.taker != team) holding.taken = 0;
            holding.taker = team;
            holding.taken += step * count;
        }
        if (holding.taken >= 1) {
            holding = {.team = team, .player = first->player};
            ++players_[first->player].taken;
        }
        if (holding.taken == 0) holding.taker = nobody;
    }
}

/// Returns the factor for the points that places bring: 2 in the last minute, otherwise 1. So a team with fewer points
/// can still win at the end.
int War::worthTimes(int tick)
{
    return secondsOf(tick) > last_minute ? 2 : 1;
}

int War::gain(int team) const
{
    int sum = 0;
    for (int place = 0; place < places; ++place)
        if (holdings_[place].team == team) sum += land_.at(place).worth();
    return sum * worthTimes(now_ + 1);
}

double War::strength(int team) const
{
    constexpr double of_shrine = 0.1;
    double all = 1;
    for (int place = 0; place < places; ++place)
        if (holdings_[place].team == team && land_.at(place).kind == Kind::Shrine) all += of_shrine;
    return all;
}

void War::pay()
{
    for (int place = 0; place < places; ++place) {
        const Holding& holding = holdings_[place];
        if (holding.team == nobody) continue;
        const int worth = land_.at(place).worth() * worthTimes(now_);
        points_[holding.team] += worth;
        if (holding.player != nobody) players_[holding.player].score += worth;
    }
}

int War::winner() const
{
    return int(std::ranges::max_element(points_) - points_.begin());
}

} // namespace conquest
