#pragma once

#include "Bullets.h"
#include "Script.h"
#include "Skills.h"
#include "Story.h"
#include "Towers.h"

namespace defence {

/// A battle from the first enemy to the result. It moves by whole frames and by what the player does, and by nothing
/// else: the same beginning and the same taps give the same battle. Whoever draws it only reads.
class Battle {
public:
    struct Documents {
        Element map, script, scenario, heroes; ///< the scenario may be empty
    };

    enum class Outcome { Open, Won, Lost };

    static constexpr int most_lives = 20, most_mana = 20;

    Battle(const Models& models, const Documents& documents, unsigned seed);
    Battle(const Battle&) = delete;

    void frame();

    // What the player does

    void choose(int tower); ///< takes its skill, to place it
    bool cast(int tower, Point at);
    void nextLine();
    void tell(const std::string& line); ///< a key; what the story says comes afterwards
    void giveUp();

    // What there is to see

    int frames() const { return frames_; }
    int lives() const;
    int toll() const; ///< the lives that a plain enemy takes who leaves
    double mana() const { return mana_; }
    int wave() const { return wave_; }
    int waves() const { return script_.waves; }
    const Enemy* boss() const; ///< the greatest of the great ones on the field; null: none
    bool canCast(int tower) const;
    bool waits() const { return story_.line() || story_.halts(); }

    const std::vector<Tower>& towers() const { return towers_.all(); }
    const Enemies& enemies() const { return enemies_; }
    const Bullets& bullets() const { return bullets_; }
    const Skills& skills() const { return skills_; }
    const Story& story() const { return story_; }

    Outcome outcome() const { return outcome_; }
    bool isOver() const { return outcome_ != Outcome::Open && !story_.line(); }
    int stars() const;

    // What the story does

    bool hasSkills() const;
    void setMana(int mana) { mana_ = mana; }
    void show(int skill, Point at, double atk); ///< casts it at nobody's cost

private:
    void arrive();
    void end(Outcome outcome);
    int hitsOf(const SkillKind& skill, Point at) const; ///< that it would do there
    Point bestPlaceFor(const SkillKind& skill) const;

    const Models& models_;
    Field field_;
    Script script_;
    Chance chance_;
    Enemies enemies_;
    Towers towers_;
    Bullets bullets_;
    Skills skills_;
    Story story_;

    int frames_ = 0, wave_ = 0, casts_ = 0;
    std::size_t arrived_ = 0;
    double mana_;
    Outcome outcome_ = Outcome::Open;
};

} // namespace defence
