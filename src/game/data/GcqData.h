#pragma once

#include "game/data/bean/Conquest.h"

/// The rewards of the conquests.
class GcqData {
public:
    static void initModel(const Element& answer);
    static std::vector<std::shared_ptr<const GcqRewardModel>> getRewardList(int gcq_id);
};

/// The state of the player, or of the guild, in a conquest.
enum class EntryState { NotQueued = 1, Queued = 2, Matched = 4, Running = 5, None = 6 };

/// The common part of the guild conquest (`GuildWarMain`) and the personal conquest (`Gcq3Main`): the state of the
/// queue, and the war to which the server has assigned the player.
class ConquestEntry {
public:
    int cq_id = 0, map_id = 0;
    std::string cq_state;
    int open_remain = 0; ///< seconds until the matched war opens
    std::string state;   ///< the `EntryState` as text; use `getState()` instead
    RemainTimer enter_timer;
    RemainTimer follow_timer; ///< countdown to the next request for the war; runs while the player waits for it
    int called_id = 0;        ///< the last war to which the player was called

    bool isOpen() const { return cq_id > 0 && open_remain <= 0; } ///< whether players can enter the war

protected:
    void readWar(const Element& cq);
    void followQueue(bool is_queued);
    EntryState stateOf(const char* idle, const char* queued, const char* matched) const;
};

/// The guild conquest: its schedule, the waiting guilds, and the factions of the matched war.
class GuildWarMain : public ConquestEntry {
public:
    struct Faction {
        std::string name;
        int grade = 0, id = 0;
    };

    std::vector<std::shared_ptr<GcqMainModel>> gcq_main_list;
    std::vector<std::shared_ptr<WarSlot>> slot_list;
    std::map<std::string, Faction> faction_map; ///< by faction number, which the protocol calls `mark`
    int faction_count = 0;
    RemainTimer gcq_remain_updater;

    GuildWarMain();
    void updateGcqMainModelList(const Element& answer);
    std::shared_ptr<GcqMainModel> chkGcqMain() const { return gcq_main_list.empty() ? nullptr : gcq_main_list.front(); }
    void setData(const Element& answer);
    void updateCQInfo(const Element& answer);
    EntryState getState() const { return stateOf("Idle", "Queue", "CQ"); }
    int getSlotSize() const;
    std::vector<std::shared_ptr<WarSlot>> getSlot() const;

private:
    bool matched() const { return getState() == EntryState::Matched || getState() == EntryState::Running; }
};

/// The personal conquest: its schedule, and the waiting players.
class Gcq3Main : public ConquestEntry {
public:
    std::vector<std::shared_ptr<Gcq3MainModel>> gcq3_main_list;
    std::vector<std::shared_ptr<Gcq3Player>> slot_list;
    int queue_size = 0;
    RemainTimer gcq3_remain_updater;

    Gcq3Main();
    void updateGcq3MainModelList(const Element& answer);
    std::shared_ptr<Gcq3MainModel> chkGcq3Main() const
    {
        return gcq3_main_list.empty() ? nullptr : gcq3_main_list.front();
    }
    void setData(const Element& answer);
    void updateCQInfo(const Element& answer);
    EntryState getState() const { return stateOf("none", "in_queue", "in_cq"); }
    int getSlotSize() const { return int(slot_list.size()); }
};
