#pragma once

#include <map>
#include <string>

#include "World.h"

/// Somebody who travels through the campaign as many do. He looks in twice a day, spends all action points on the next
/// battles, collects the taxes and the daily rewards, calls heroes as long as that is free, and buys what makes the
/// best eight of them stronger. Gold coins he has none. What comes by chance he has on average: after ten battles all
/// that one in ten brings.
class Traveller {
public:
    Traveller();

    void win(const Record& stage); ///< the next battle; before it, he waits until he has the points for it

    World gameAt(int section_id) const; ///< his game, with the heroes and their equipment on the towers of this place
    Records team() const; ///< the strongest two heroes of each type, but a beginner of a better grade learns among them
    double days() const { return visits_ / 2.0; }
    int level() const { return world_.the("player")["level"]; }

    struct Equipment {
        int grade = 1, level = 1; ///< of all pieces that they wear for their attack
    };
    Equipment equipment() const { return equipment_; }

    struct Purse {
        double won = 0, left = 0;
        void earn(double amount) { won += amount, left += amount; }
    };
    Purse silver, medals;

private:
    void visit();
    void take(const std::string& reward_code, double times = 1);
    void takeOneOf(const std::string& things, double times);
    void takeItem(const Record& model, double count);
    void summon(int type, double times);
    void meetOne(int grade);
    void meet(int hero_id);
    void train();
    void buildTowers();
    void forge();

    World world_{"new"};
    int battles_ = 0, visits_ = 0;
    double points_ = 0;
    std::map<std::string, double> parts_; ///< of what comes by chance, or in pieces: "grade4" 0.3, "hero107" 0.8
    std::map<int, int> came_;             ///< heroes, by grade
    std::map<int, double> pieces_;        ///< of equipment, by grade
    Equipment equipment_;
};
