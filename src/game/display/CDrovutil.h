#pragma once

#include <memory>
#include <string>

class CReward;
class GameMain;
struct BattlePlayer;
struct Dungeon;
struct RewardObject;

namespace bean {
struct MirrinFriend;
}

/// What screens hand to each other and to the tutorial without keeping it in a store, and how values are written for
/// the player. A screen reads a field when it acts; nothing tells of changes.
class CDrovutil {
public:
    static CDrovutil& GetInst();

    GameMain* mpGameMain = nullptr; ///< the pointer's position, and where drags go on

    int mSelectSectionId = 0; ///< the map section that town and attack screen show
    int mPVPType = 0;         ///< the battle started last: 0 arena, 1 dungeon, 2 boss raid
    int mDungeonNumber = 0;
    std::string mDungeonName;
    std::string mBossName;
    int mBossLevel = 0;
    int mCurArenaId = 0;           ///< the player's league when the arena battle began
    bool mFlagEmptyWin = false;    ///< the arena battle was won without one to replay
    bool inDefenceLoadChk = false; ///< the defence battle is prepared
    int firstNextSection = 0;      ///< 10: the move to a new section was announced
    int in_world_map = 0;          ///< where the world map leads back to
    int tower_set_state = 0;       ///< 1: a tower spot is chosen, 2: and a hero
    int inventory_tab = 0;
    int piece_select = 0;              ///< 1 while a piece or an equipment slot is selected
    int tower_upgrade_popup_state = 0; ///< 1 its list, 2 its detail panel
    int cur_dungeon_level = 0;         ///< the floor that the carousel showed last

    std::shared_ptr<bean::MirrinFriend> inviteModel; ///< whom the player is asked about inviting

    /// Starts one of the battles that the server decides. The target is an opponent of the arena or a floor of the
    /// dungeon; the boss needs none.
    enum Battle { Arena, DungeonFloor, BossRaid };
    void RequestBattlePVP(Battle type, const BattlePlayer* opponent = nullptr, const Dungeon* floor = nullptr);

    /// The first thing that a reward holds; null when there is none.
    static std::shared_ptr<RewardObject> GetObjectFromReward(const CReward* reward);
    static std::shared_ptr<RewardObject> GetObjectWithCode(const std::string& code);

    static int Random(int low, int high);                    ///< both included
    static std::string ConvertTimeString(int seconds);       ///< 125 gives 00:02:05
    static std::string ConvertTimeMinSecString(int seconds); ///< 125 gives 02:05; whole hours are dropped
    static std::string ConvertTenThousand(int amount);       ///< 1500 gives 1K

    static unsigned GetColorOnGrade(int grade);
    static std::string GetColorOnGradeHtml(int grade);
    static int GetFrameIndexOnJob(const std::string& hero_type);
    static std::string GetNameOnJobType(const std::string& hero_type);
    static std::string GetJobEnumString(int type);
    static std::string GetEquipTypeString(const std::string& slot);
};
