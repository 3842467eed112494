#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "../../server/squads/Terms.h"
#include "game/data/model/HeroModel.h"
#include "lib/Xml.h"

namespace squads {

/// The log of a battle between two squads, which the server has calculated. Reading stops at the first invalid line.
struct Log {
    struct Side {
        std::string name;
        int power = 0;
        int line_up = 0, form = 0, runes = 0; ///< advantages of the squad, in percent
        bool is_boss = false;
    };

    struct Fighter {
        int side;  ///< 0: the player's squad, 1: the other one
        int place; ///< 1 to 4: front rank, 5 to 8: back rank
        int level;
        int form;                ///< 1: has a good day and strikes harder; -1: is tired; 0: neither
        bool is_beside_own_race; ///< stands next to a hero of the same race, such as Nature, and strikes harder
        double hp;
        std::shared_ptr<const HeroModel> hero;
    };

    /// A line of the log. For example, "96 a3 hits b5 118 740" means: in frame 96, fighter a3 hits fighter b5, who
    /// loses 118 health and has 740 left. Terms.h explains the other words.
    struct Event {
        int frame;
        Deed what;
        int who, whom = -1; ///< indices in `fighters`; for `Favoured`, `who` is a squad (0 or 1) instead
        double amount = 0,  ///< health lost or healed, a skill's number, or a duration in frames
            left = 0;       ///< remaining health of the fighter who was hurt or healed
    };

    explicit Log(const Element& answer);

    bool empty() const { return fighters.empty(); } ///< whether the squads are missing or invalid
    bool isComplete() const { return frames > 0; }

    std::string place; ///< name of the background picture, such as "arena-1"
    bool won = false;
    int frames = 0; ///< length of the battle; 0 if the log is incomplete
    std::array<Side, 2> sides;
    std::vector<Fighter> fighters;
    std::vector<Event> events;

private:
    bool readSquad(const Element& squad, int side);
    bool readEvents(const std::string& lines, int last);
    bool readEvent(const std::string& line, int last);
    int fighter(const std::string& name) const; ///< returns the index of a fighter such as "a3"; -1 if there is none
};

} // namespace squads
