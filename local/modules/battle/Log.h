#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "game/data/model/HeroModel.h"
#include "lib/Xml.h"

namespace squads {

/// What the server tells of a battle that it has decided. It is read up to the first word that makes no sense: what
/// comes after it can't be trusted.
struct Log {
    struct Side {
        std::string name;
        int power = 0;
        int line_up = 0, form = 0, runes = 0; ///< how much harder the squad strikes for them, in percent
        bool is_boss = false;
    };

    struct Fighter {
        int side, place; ///< 1 to 4 stand in front, 5 to 8 behind them
        int level;
        int form;        ///< 1 when he is in form, -1 when he is tired
        bool is_at_home; ///< beside one of his people
        double hp;
        std::shared_ptr<const HeroModel> hero;
    };

    struct Event {
        int frame;
        std::string what; ///< "hits", "smites", "misses", "casts", "strikes", "heals", "loses", "falls", "favoured", or
                          ///< what somebody suffers
        int who, whom = -1;          ///< fighters; of "favoured" a side
        double amount = 0, left = 0; ///< health; of "casts" the skill's place, of a state how long it lasts
    };

    explicit Log(const Element& answer);

    bool empty() const { return fighters.empty(); } ///< nobody stands there
    bool isComplete() const { return frames > 0; }

    std::string place; ///< a picture: "arena-1"
    bool won = false;
    int frames = 0; ///< how long the battle lasts; 0 when the log breaks off
    std::array<Side, 2> sides;
    std::vector<Fighter> fighters;
    std::vector<Event> events;

private:
    bool readSquad(const Element& squad, int side);
    bool readEvents(const std::string& lines, int last);
    bool readEvent(const std::string& line, int last);
    int fighter(const std::string& name) const; ///< -1: nobody is called so
};

} // namespace squads
