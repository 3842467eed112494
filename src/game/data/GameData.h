#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/Gains.h"

class Element;
class Gcq3Main;
class GuildWarMain;
struct Alarm;
struct ClientProperty;
struct Coupon;
struct DoubleEventModel;
struct HeroEventModel;
struct NpcDialogModel;
struct Player;
struct PlayerEquip;
struct PlayerGacha;
struct PlayerGcq;
struct PlayerHero;
struct PlayerPvp;
struct PlayerTax;
struct RaidEventModel;
struct Server;
struct TipModel;
struct VipModel;

/// The client's identity and the records of the logged-in player. The login stores the first records. Later answers
/// update them.
class GameData {
public:
    static ClientProperty prop;
    static std::shared_ptr<Server> myServer; ///< the chosen server
    static constexpr int usual_vip_levels = 10;
    static int max_vip_level; ///< set by the server

    static bool tutorialIsOver(); ///< false before the login

    // The player's records. Each is null until an answer contains it
    static std::shared_ptr<Player> player;
    static std::shared_ptr<PlayerEquip> player_equip;
    static std::shared_ptr<PlayerTax> player_tax;
    static std::shared_ptr<PlayerGacha> player_gacha; ///< null if no gacha event is running
    static std::shared_ptr<PlayerGcq> player_gcq;
    static std::shared_ptr<Alarm> alarm;

    static PlayerHero player_hero;
    static PlayerPvp player_pvp; ///< the arena squad
    static DoubleEventModel double_event;
    static std::shared_ptr<RaidEventModel> raid_event;
    static std::shared_ptr<HeroEventModel> hero_event;
    static std::vector<std::shared_ptr<Coupon>> coupon_list;
    static GuildWarMain guildwar; ///< the guild conquest
    static Gcq3Main gcq3Main;     ///< the personal conquest
    static int is_vell;           ///< above 0 if the player already got the streaming platform's one-time bonus

    static void updateForStart(const Element& answer); ///< stores the answer to the login

    /// Stores the contents of an answer, and returns what the player has gained. Open screens are updated later, see
    /// `Changes`.
    static Gains update(const Element& answer, const UpdateOptions& options = {});

    static void updatePlayer(const Element& answer, bool checkQuests = true);
    static void updatePlayerHero(const Element& answer);
    static void updatePlayerEquip(const Element& answer);
    static void updatePlayerPvp(const Element& answer);
    static void updatePlayerTax(const Element& answer);
    static void updatePlayerGacha(const Element& answer);
    static void updatePlayerGcq(const Element& answer);
    static void updateAlarm(const Element& answer);
    static void updateDoubleEvent(const Element& answer);
    static void updateBannerEvent(const Element& answer);
    static void updateCouponList(const Element& answer);
    static void updateGuildWarMain(const Element& answer);
    static void updateGcq3Main(const Element& answer);

    static void initVip(const Element& answer);
    static void initNpcModel(const Element& answer);
    static void initTipModel(const Element& answer);
    static std::shared_ptr<const VipModel> getVip(int level);
    static std::shared_ptr<const VipModel> getVip(); ///< for the player's VIP level; null before the login
    static std::vector<std::shared_ptr<const NpcDialogModel>> getNpcDialogList();
    static std::shared_ptr<const TipModel> getTip(); ///< a random tip

    static bool IsBeRewardBattleArena();
    static int getAttackUseAp();
    static int levelFor(const std::string& feature); ///< the player level that unlocks the feature; 0 if none is needed
    /// Returns whether the player's level unlocks the feature. If not, shows a message with the required level.
    static bool levelChk(const std::string& feature);
};
