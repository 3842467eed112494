#pragma once

#include "Bullets.h"
#include "Script.h"
#include "Skills.h"
#include "Story.h"
#include "Towers.h"

namespace defence {

/// The rules and the state of a defence battle. They are deterministic: the same documents, seed and input lead to the
/// same result. The display only reads the state.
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

    // Input

    void choose(int tower); ///< called when the player selects the tower's skill
    bool cast(int tower, Point at);
    void nextLine();
    void addLine(const std::string& line); ///< adds a line to the story; `line` is a text key
    void giveUp();

    // State

    int frames() const { return frames_; }
    int lives() const;
    /// Returns the fewest and the most lives that an enemy of this battle costs when it gets through.
    std::pair<int, int> toll() const;
    double mana() const { return mana_; }
    int wave() const { return wave_; }
    int waves() const { return script_.waves; }
    const Enemy* boss() const; ///< returns the strongest boss on the field, or null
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

    // Called by the story

    bool hasSkills() const;
    void setMana(int mana) { mana_ = mana; }
    void show(int skill, Point at, double atk); ///< casts a skill without a tower or mana

private:
    void arrive();
    void end(Outcome outcome);
    int hitsOf(const SkillKind& skill, Point at) const; ///< simulates the skill and returns the number of hits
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

    int frames_ = 0, wave_ = 0;
    std::size_t arrived_ = 0;
    double mana_;
    Outcome outcome_ = Outcome::Open;
};

} // namespace defence
