#pragma once

#include "game/data/Refresh.h"
#include "game/data/bean/Gcq.h"

/// The state of the player, or of the guild, in a conquest.
enum class EntryState { NotQueued = 1, Queued = 2, Matched = 4, Running = 5, None = 6 };

/// What distinguishes the conquest of guilds from that of single players.
struct ConquestTraits {
    int kind;                                      ///< a `Conquest::Kind`
    const char *lobby, *title;                     ///< the key of the lobby's page, and that of the conquest's name
    const char *detail, *join;                     ///< paths on the conquest server
    const char* info;                              ///< the path on the game server that answers with the schedule
    const char *schedule_list, *schedule, *remain; ///< elements of the schedule
    const char *idle, *queued, *matched;           ///< the server's words for the player's state
    Refresh refresh_schedule, refresh_war;
};

/// A conquest of guilds or of single players: its schedule, its lobby, and the war to which the server has assigned the
/// guild or the player. `GuildWarLogic` contains the requests.
class Conquest {
public:
    enum Kind { OfGuilds = 1, OfClans, OfPlayers }; ///< clans have no queue: their lobby is `ClanWarPage`

    struct Faction {
        std::string name;
        int grade = 0, id = 0;
    };

    static constexpr int pause = 10; ///< usual seconds between two requests to the conquest server

    const ConquestTraits& traits;

    std::vector<std::shared_ptr<GcqMainModel>> gcq_main_list;
    RemainTimer gcq_remain_updater;

    // The lobby
    std::string state;                                    ///< the `EntryState` as text; use `getState()` instead
    std::vector<std::shared_ptr<WarSlot>> slot_list;      ///< the waiting guilds
    std::vector<std::shared_ptr<Gcq3Player>> player_list; ///< the waiting players
    int queue_size = 0;                                   ///< the number of players in a war

    // The war
    int cq_id = 0, map_id = 0;
    std::string cq_state;
    int open_remain = 0;                        ///< seconds until the matched war opens
    std::map<std::string, Faction> faction_map; ///< by faction number, which the protocol calls `mark`
    int faction_count = 0;
    int called_id = 0; ///< the last war to which the player was called
    RemainTimer enter_timer;

    RemainTimer follow_timer; ///< countdown to the next request for the lobby or the war

    void updateGcqMainModelList(const Element& answer);
    std::shared_ptr<GcqMainModel> chkGcqMain() const { return gcq_main_list.empty() ? nullptr : gcq_main_list.front(); }
    void setData(const Element& answer);
    void updateCQInfo(const Element& answer);
    EntryState getState() const;
    bool isMatched() const { return state == traits.matched; } ///< whether the opponents are known
    bool isJoined() const { return isMatched() || state == traits.queued; }
    bool isOpen() const { return isJoined() && cq_id > 0 && open_remain <= 0; } ///< whether players can enter
    int getSlotSize() const;
    std::vector<std::shared_ptr<WarSlot>> getSlot() const;

protected:
    explicit Conquest(const ConquestTraits& about);
};

// The two conquests. They have constructors without parameters, so that `PlayerScoped` can reset them.

class GuildWarMain : public Conquest {
public:
    GuildWarMain();
};

class Gcq3Main : public Conquest {
public:
    Gcq3Main();
};
