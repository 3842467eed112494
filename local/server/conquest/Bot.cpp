#include "Bot.h"

#include <algorithm>

#include "War.h"

namespace conquest {

namespace {

/// Chooses the orders for those of a player's heroes whom the player doesn't lead.
class Bot {
public:
    Bot(War& war, int player) : war_(war), player_(player), team_(war.players()[player].team)
    {
        for (const Hero& hero : war.heroes()) {
            if (!hero.isThere() || hero.hasFallen()) continue;
            const bool is_own = hero.team == team_;
            (is_own ? own_ : others_)[hero.goal].sent += mightOf(hero);
            if (hero.stands()) (is_own ? own_ : others_)[hero.place].there += mightOf(hero);
        }
        for (int team = 0; team < teams; ++team)
            if (war.points(team) > (leader_ == nobody ? 0 : war.points(leader_))) leader_ = team;
    }

    void giveOrders()
    {
        usePower();
        std::vector<int> free;
        for (int i = 0; i < heroes_each; ++i)
            if (isFree(i)) free.push_back(i);
        while (!free.empty()) lead(free);
    }

private:
    /// The strength of several heroes at one place.
    struct Might {
        double sent = 0, ///< the strength of the heroes who were sent to the place
            there = 0;   ///< the strength of the heroes who stand at the place now
    };

    static double mightOf(const Hero& hero) { return hero.own.atk * hero.hp; }
    const Hero& hero(int i) const { return war_.heroes()[player_ * heroes_each + i]; }
    bool isOwn(int place) const { return war_.holdings()[place].team == team_; }
    Kind kindOf(int place) const { return war_.land().at(place).kind; }

    void send(int place, const std::vector<int>& heroes)
    {
        std::string words = "go " + std::to_string(place);
        for (const int i : heroes) words += " " + std::to_string(i);
        war_.obey(player_, words);
    }

    /// Returns whether the hero can get a new order. Sends a badly hurt hero to a place that heals.
    bool isFree(int i)
    {
        constexpr double weary = 0.45, fresh = 0.9, hope = 0.7;
        const Hero& one = hero(i);
        if (!one.isThere() || one.hasFallen() || war_.now() < one.led_until) return false;
        const bool rests = war_.land().at(one.goal).heals() && isOwn(one.goal);
        if (one.health() < weary && !rests) send(refugeFor(one), {i});
        if (one.health() < (rests ? fresh : weary)) return false;
        const Might &own = own_[one.goal], &others = others_[one.goal];
        const bool is_done = isOwn(one.goal) && others.there == 0;
        return (is_done || own.sent < hope * others.there) && !isGuard(one);
    }

    /// Whether the hero has to stay at the throne as its only guard. One time in four, such a hero may leave.
    bool isGuard(const Hero& one)
    {
        constexpr int patience = 4;
        return one.stands() && kindOf(one.place) == Kind::Throne && own_[one.place].there <= mightOf(one) &&
               war_.below(patience) > 0;
    }

    int refugeFor(const Hero& one) const
    {
        const auto way = [&](int place) { return war_.land().ticks(team_, one.place, place); };
        int best = war_.land().homeOf(team_);
        for (int place = 0; place < places; ++place)
            if (war_.land().at(place).heals() && isOwn(place) && others_[place].there == 0 && way(place) < way(best))
                best = place;
        return best;
    }

    /// Rates a place as a goal for heroes with the strength `might`. The value depends on the place's points, the way
    /// to it, and the heroes' chances.
    double appeal(int place, const Hero& from, double might) const
    {
        constexpr double of_use = 0.8, rivalry = 1.6, revenge = 1.2, unsure = 0.6, enough = 1.5, hold = 10, takes = 12;
        const Place& there = war_.land().at(place);
        const Might& others = others_[place];
        const double enemies = std::max(others.there, others.sent), friends = own_[place].sent;
        const bool is_sure = might + friends >= enough * enemies;
        if (might + friends < enemies || friends > enough * enemies || (isOwn(place) && enemies == 0)) return 0;
        const int holder = war_.holdings()[place].team;
        double worth = there.worth() + (there.worth() == 1 ? of_use : 0);
        if (holder != nobody && holder != team_) worth *= holder == leader_ ? rivalry : revenge;
        const double seconds = double(war_.land().ticks(team_, from.place, place)) / ticks_a_second;
        return worth * (is_sure ? 1 : unsure) / (seconds + hold + (there.kind == Kind::Home ? 5 * takes : takes));
    }

    /// Sends the first free hero to the best place, together with as many others as needed.
    void lead(std::vector<int>& free)
    {
        constexpr double whim = 0.5, safe = 1.6;
        constexpr int sociable = 4;
        const Hero& first = hero(free.front());
        double might = 0, most = 0;
        for (const int i : free) might += mightOf(hero(i));
        int best = first.goal;
        for (int place = 0; place < places; ++place) {
            const double value = appeal(place, first, might) * (1 + whim * war_.share());
            if (value > most) best = place;
            most = std::max(most, value);
        }
        const double needed = safe * others_[best].there;
        const std::size_t company = 1 + std::size_t(war_.below(sociable));
        double& gathered = own_[best].sent;
        std::vector<int> band;
        while (!free.empty() && (band.size() < company || gathered < needed)) {
            gathered += mightOf(hero(free.front()));
            band.push_back(free.front());
            free.erase(free.begin());
        }
        send(best, band);
    }

    /// Uses lightning, healing or courage where the effect is greatest, but only if it is worthwhile.
    void usePower()
    {
        constexpr double worth_it = 1.5, healed = 0.4;
        const Player& own = war_.players()[player_];
        if (war_.now() < std::max(own.power_ready, own.casts_until)) return;
        std::string best;
        double most = worth_it;
        const auto consider = [&](const char* power, int place, double value) {
            value *= 1 + war_.share() / 10; // chooses at random between equal places
            if (value > most) best = power + (" " + std::to_string(place));
            most = std::max(most, value);
        };
        for (int place = 0; place < places; ++place) {
            double enemies = 0, struck = 0, friends = 0, wounds = 0;
            for (const Hero& one : war_.heroes()) {
                if (!one.stands() || one.place != place) continue;
                // Heroes at their team's home need no healing or courage, and lightning can't strike them.
                if (war_.land().at(place).home == one.team) continue;
                (one.team == team_ ? friends : enemies) += 1;
                if (one.team != team_ && war_.now() < one.safe_until) ++struck;
                if (one.team == team_) wounds += std::min(healed, 1 - one.health()) / healed;
            }
            if (enemies == 0) continue;
            consider("lightning", place, (enemies - struck) * (friends > 0 ? 1 : isOwn(place) ? 0.5 : 0));
            consider("healing", place, wounds);
            consider("courage", place, std::min(enemies, friends) * 0.8);
        }
        if (!best.empty()) war_.obey(player_, best);
    }

    War& war_;
    const int player_, team_;
    int leader_ = nobody;
    /// The strength at each place: of the heroes of the player's team, and of all other heroes.
    std::array<Might, places> own_{}, others_{};
};

} // namespace

void giveOrders(War& war, int player)
{
    Bot(war, player).giveOrders();
}

} // namespace conquest
