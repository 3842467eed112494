#pragma once

#include <algorithm>
#include <array>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "Odds.h"
#include "Squad.h"
#include "SquadSkill.h"
#include "Terms.h"

/// A fighter during a battle.
struct Warrior {
    Warrior(const Squad& squad, const Fighter& fighter, char side, double endurance);

    struct ActiveEffect {
        int until = 0;     ///< the frame in which the effect ends
        double damage = 0; ///< damage per second
    };

    std::string name; ///< "a1" to "a8" of the own squad, "b1" to "b8" of the other
    int side, place, hero_id, level;
    std::string race;                ///< "Heaven", "Dark", "Mortal" or "Nature"
    bool is_beside_own_race = false; ///< whether a hero of the same race stands next to this one
    int form = 0; ///< 1: has a good day and strikes harder; -1: is tired and strikes weaker; 0: neither
    double hp, full_hp, atk;
    double rests;                     ///< frames from one blow to the next
    double next = 0;                  ///< frame of the next blow
    double hits, dodges, hard;        ///< the shares of all blows that hit, are dodged, and are critical hits
    double charges;                   ///< how much each action adds to `charge`
    double charge = 0;                ///< the hero uses the second skill when the charge reaches `SquadSkill::blows`
    std::array<SquadSkill, 2> skills; ///< the second and the third skill
    bool has_used_third = false;
    std::map<const StatusEffect*, ActiveEffect> effects;

    bool stands() const { return hp > 0; }
    bool inFront() const { return place <= 4; }
    double timesAgainst(const Warrior& foe) const { return Odds::beats(race, foe.race) ? Odds::more : 1; }
};

/// A battle between two squads, frame by frame, and its log, whose lines `squads::Deed` explains.
class Field {
public:
    Field(const Squad& own, const Squad& other, double endurance, unsigned seed);

    void frame();
    int frames() const { return frame_; }
    bool stands(int side) const;
    double left(int side) const; ///< returns the share of the squad's health that is left
    /// Returns the sum of all damage that the squad has taken. Healing doesn't reduce the sum.
    double taken(int side) const { return taken_[side]; }
    const std::vector<Warrior>& warriors() const { return warriors_; }
    int events() const { return int(std::count(log_.begin(), log_.end(), '\n')); }
    const std::string& log() const { return log_; }

private:
    struct Cast {
        int frame;
        std::size_t who;
        int place; ///< number of the skill, 2 or 3
    };

    /// Adds a line to the log, such as "24 a1 hits b2 118 740": the frame, `who`, `what`, `whom` and `numbers`.
    void addLine(const std::string& who, squads::Deed what, const Warrior* whom = nullptr,
                 std::initializer_list<double> numbers = {});

    void drawForm(Warrior& warrior);
    void favour();
    void act(Warrior& warrior);
    bool usesThirdSkill(const Warrior& warrior) const;
    void blow(Warrior& warrior);
    void cast(Warrior& warrior, int place);
    void takeEffect(const Cast& cast);
    void damage(const Warrior& by, squads::Deed deed, Warrior& whom, double amount);
    void applyEffect(Warrior& whom, const StatusEffect& effect, double atk);
    void sufferEffects(Warrior& warrior);
    double take(Warrior& from, double amount); ///< takes health from a fighter, and returns how much was lost

    Warrior* foeOf(const Warrior& warrior);
    /// Returns the fighters in the front or back row. If this row is empty, returns those in the other row.
    std::vector<Warrior*> row(int side, bool front);
    std::vector<Warrior*> struckBy(const Warrior& warrior, const std::string& on);
    std::vector<Warrior*> helpedBy(const Warrior& warrior, const std::string& helps);
    double chance() { return std::uniform_real_distribution<>()(numbers_); }

    std::vector<Warrior> warriors_;
    std::vector<Cast> casts_; ///< skills that haven't had their effect yet
    std::mt19937 numbers_;
    std::string log_;
    std::array<double, 2> taken_{};
    std::array<int, 2> cast_{}; ///< the frame in which each squad last began a skill
    int frame_ = 0;
    int favoured_ = 0,       ///< the squad that last got a bonus by chance: 0 or 1
        favoured_until_ = 0; ///< the frame in which this bonus ends
};
