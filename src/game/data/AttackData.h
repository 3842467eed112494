#pragma once

#include "game/data/bean/EventDefense.h"
#include "game/data/bean/Raid.h"
#include "game/data/bean/Section.h"
#include "game/data/model/CardReward.h"
#include "game/data/model/SectionModel.h"

/// The campaign: the sections of the map with their battles, the player's progress, and the events with battles in
/// these sections. The server's answers update the progress and the events.
class AttackData {
public:
    // Tables
    static void initSectionModel(const Element& answer);
    static void initStageModel(const Element& answer);
    static void initMonsterModel(const Element& answer);
    static void init(); ///< adds the battles to the sections; called after all tables are loaded
    static void towerInit(const Element& table);
    static std::shared_ptr<const SectionModel> getSectionModel(int section_id);
    static std::shared_ptr<const MonsterModel> getMonsterModel(int id);
    static std::map<int, std::shared_ptr<SectionModel>> section_model_map;
    /// Towers by a key of three digits: hero type, upgrade branch and level. Example: 423 is type 4, branch 2,
    /// level 3.
    static std::map<int, std::shared_ptr<TowerModel>> tower_init_map;

    // The player's progress
    static void initSection(const Element& answer);
    static void updateSection(const Element& section);
    static void updateSectionList(const Element& answer);
    static std::shared_ptr<Section> getSection(int section_id); ///< null until the client has loaded the record
    static bool hasTower(int hero_id);                          ///< whether the hero is a tower in any section

    static inline int mSelectSectionId = 0; ///< the section that the town and the attack page show

    /// The rewards on the cards after a won battle, by card number from 1 to 3.
    static std::map<int, std::shared_ptr<CardReward>> card_reward;

    /// Returns 1 if the tutorial is over, but not all normal stages of section 1 are cleared.
    static int chkTutoState();
    /// Returns 1 after the player has cleared stage 5 of section 1, until the client has loaded section 2's record.
    static int chkTutoState2();

    // Defence events
    static std::vector<std::shared_ptr<EventDefense>> event_defense_list;
    static void updateEventDedenseList(const Element& answer);
    static std::shared_ptr<EventDefense> chkEventDefense(int type);
    static bool chkEventDefenseAble(int type);                    ///< whether an event of this type is running
    static std::shared_ptr<EventDefense> eventIn(int section_id); ///< the event in this section, or null
    static void updateEventPlayerList(const Element& answer);
    static std::shared_ptr<EventPlayer> updateOne(const Element& event_player);
    static std::shared_ptr<EventPlayer> getEventPlayer(int event_id);
    static void initModel(const Element& answer); ///< reads the rewards for the ranks in events
    static std::vector<std::shared_ptr<const RaidRewardModel>> getRewardList(int event_id);
};
