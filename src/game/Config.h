#pragma once

#include <string>

/// Constants that screens and actions share. Positions and sizes refer to a screen of 1280 x 720 units. Times are in
/// seconds.
struct Config {
    static constexpr double SCREEN_WIDTH = 1280, SCREEN_HEIGHT = 720;

    // Positions while the on-screen keyboard is open
    static constexpr double Y_POS_INPUT_TEXT_0 = 50;  ///< distance by which the nickname page moves up
    static constexpr double Y_POS_INPUT_TEXT_1 = 180; ///< y to which other screens move their input field

    static constexpr double MINIMAP_DISTANCE = 1186; ///< distance between the first and the last floor on the minimap

    // Scrolling, sliding, notices
    static constexpr double SCROLL_SENSITIVITY = 40; ///< a drag is a tap if its squared length is below this
    static constexpr double SCROLL_MARGIN = 0;
    static constexpr double SLIDE_TIME = 0.5;
    static constexpr double SPREAD_OUT_TIME = 0.5, VOLATILE_TIME = 0.25, SPREAD_IN_TIME = 0.5;
    static constexpr int FRAME_PER_SEC = 24;

    // Values for the parameter of `AttackPage::load()`, which selects the battle to show
    static constexpr int ATTACKOPTION_NONE = 0, ATTACKOPTION_RETRY = 1, ATTACKOPTION_NEXT = 2,
                         ATTACKOPTION_ADV_DEFENCE = 3;
    static constexpr int MAX_STAGE_COUNT = 20; ///< number of stages in a section: normal and elite ones together

    // Potions, which the player can use instead of action, battle, raid and dungeon points
    static constexpr const char* AP_POTION_KEY = "ApPotion";
    static constexpr const char* BP_POTION_KEY = "BpPotion";
    static constexpr const char* RP_POTION_KEY = "RpPotion";
    static constexpr const char* DP_POTION_KEY = "DpPotion";
    static constexpr int USE_ATTACK_POTION = 1, ///< number of potions for a normal or elite battle of the campaign
        USE_ATTACK_POTION_AH = 2;               ///< number of potions for an advanced battle of the campaign

    // Keys of items with a special use
    static constexpr const char* FAST_DEFENCE_TICKET = "FastDefenceTicket";
    static constexpr const char* COOL_INIT_ITEM_KEY = "Accelerate"; ///< an hourglass, which ends a cool-down
    static constexpr const char* PROTECT_EQUIP_ENCHAN_ITEM_KEY = "ProtectEquipUpgrade";
    static constexpr const char* TRAIN_INSTANT_ITEM_KEY = "TrainInstant";
    static constexpr const char* SPECIAL_TRAIN_TICKET_ITEM_KEY = "SpecialTrain";
    static constexpr const char *RECRUIT1_ITEM_KEY = "Recruit1", *RECRUIT3_ITEM_KEY = "Recruit3"; ///< summoning scrolls
    static constexpr const char* RARE_TAX_ITEM_KEY = "RareTax";
    /// Sent with the request for the messages that scroll over the town.
    static constexpr const char* MAIN_FRAME_ALARM_KEY = "test";
    static constexpr const char* PREMIUM_KEY = "premium1";
    static constexpr const char* PREMIUM2_KEY = "premium2";

    static constexpr double HERO_ENHANCE_FACTOR = 0.15; ///< fraction by which each enhancement raises a hero's stats
    static constexpr int READY_TIME = 7200;             ///< duration of a boss raid's preparation

    // Unused constants
    static constexpr int SCROLL_MOVE_LIMIT = 8;
    static constexpr double SCROLL_TIME_RATIO = 0.1, SCROLL_DISTANCE_RATIO = 25;
    static constexpr int ATTACK_NORMAL = 0, ATTACK_QUICK = 1;
    static constexpr int USE_ARENA_POTION = 1, USE_DUNGEON_POTION = 1, USE_RAID_POTION = 1;
    static constexpr const char *GACHA1_ITEM_KEY = "Gacha1", *GACHA2_ITEM_KEY = "Gacha2", *GACHA3_ITEM_KEY = "Gacha3";

    // Read from the settings file; empty by default
    static inline std::string CHAT_KEY;      ///< encrypts the sender of a chat line
    static inline std::string restrict_word; ///< words that are forbidden in the chat, separated by `|`
};
