#pragma once

#include <algorithm>
#include <array>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "Feat.h"
#include "Odds.h"
#include "Squad.h"

/// One who stands on the field, for as long as he can.
struct Warrior {
    Warrior(const Squad& squad, const Fighter& fighter, char side, double endurance);

    struct Suffers {
        int until = 0;   ///< a frame
        double harm = 0; ///< each second
    };

    std::string name; ///< "a1" to "a8" of the own squad, "b1" to "b8" of the other
    int side, place, hero_id, level;
    std::string people;
    bool is_at_home = false; ///< a neighbour is of his people
    int form = 0;            ///< 1 when he is in form, -1 when he is tired
    double hp, full_hp, atk;
    double rests;              ///< frames from one blow to the next
    double next = 0;           ///< frame of the next blow
    double hits, dodges, hard; ///< chances
    double learns;             ///< what a blow counts for the second skill
    double learnt = 0;
    std::array<Feat, 2> feats; ///< his second and third skill
    bool has_shone = false;    ///< the third has been
    std::map<const Suffering*, Suffers> suffers;

    bool stands() const { return hp > 0; }
    bool inFront() const { return place <= 4; }
    double timesAgainst(const Warrior& foe) const { return Odds::beats(people, foe.people) ? Odds::more : 1; }
};

/// Two squads at each other, frame by frame, and the log of it. Each line says in which frame who does what:
///
///     24 a1 hits b2 118 740       harm, and the health that is left
///     24 a1 smites b2 236 504     a critical hit
///     25 a2 misses b1
///     30 a3 casts 2               his second skill
///     42 a3 strikes b1 90 650     what it does to whom
///     42 b1 slow 96               suffers it for so many frames: slow, burn, shock, poison, stun; or has a ward
///     42 a3 heals a1 80 900
///     66 b1 loses 12 638          to fire or poison
///     66 b1 falls
///     168 b favoured 96           fortune is with squad b for so many frames: it strikes harder
class Field {
public:
    Field(const Squad& own, const Squad& other, double endurance, unsigned seed);

    void frame();
    int frames() const { return frame_; }
    bool stands(int side) const;
    double left(int side) const;                                       ///< the share of the squad's health
    double taken(int side) const { return taken_[std::size_t(side)]; } ///< health, whatever was healed again
    const std::vector<Warrior>& warriors() const { return warriors_; }
    int events() const { return int(std::count(log_.begin(), log_.end(), '\n')); }
    const std::string& log() const { return log_; }

private:
    struct Cast {
        int frame;
        std::size_t who;
        int place; ///< of the skill
    };

    /// A line of the log: tell(a, "hits", &b, 118, 740).
    void tell(const Warrior& who, const std::string& what, const Warrior* whom = nullptr,
              std::initializer_list<double> numbers = {});

    void wake(Warrior& warrior);
    void favour();
    void act(Warrior& warrior);
    bool shines(const Warrior& warrior) const;
    void blow(Warrior& warrior);
    void cast(Warrior& warrior, int place);
    void land(const Cast& cast);
    void harm(const Warrior& by, const std::string& deed, Warrior& whom, double amount);
    void suffer(Warrior& whom, const Suffering& suffering, double atk);
    void burn(Warrior& warrior);
    double take(Warrior& from, double amount); ///< what is taken from his health

    Warrior* foeOf(const Warrior& warrior);
    std::vector<Warrior*> row(int side, bool front); ///< the other row when nobody stands in this
    std::vector<Warrior*> struckBy(const Warrior& warrior, const std::string& on);
    std::vector<Warrior*> helpedBy(const Warrior& warrior, const std::string& helps);
    double chance() { return std::uniform_real_distribution<>()(numbers_); }

    std::vector<Warrior> warriors_;
    std::vector<Cast> casts_; ///< under way
    std::mt19937 numbers_;
    std::string log_;
    std::array<double, 2> taken_{};
    std::array<int, 2> cast_{}; ///< when somebody of each squad last used a skill
    int frame_ = 0;
    int favoured_ = 0, favoured_until_ = 0; ///< a squad, and until when
};
