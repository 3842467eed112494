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

/// The client's identity and the logged-in player's own records. The login fills them, and the domain stores with them;
/// later answers patch each by its element.
class GameData {
public:
    static ClientProperty prop;
    static std::shared_ptr<Server> myServer; ///< the chosen one
    static constexpr int usual_vip_levels = 10;
    static int max_vip_level; ///< as the server says

    static bool tutorialIsOver(); ///< false as long as nobody has logged in

    // Null until an answer has brought them
    static std::shared_ptr<Player> player;
    static std::shared_ptr<PlayerHero> player_hero;
    static std::shared_ptr<PlayerEquip> player_equip;
    static std::shared_ptr<PlayerPvp> player_pvp;
    static std::shared_ptr<PlayerTax> player_tax;
    static std::shared_ptr<PlayerGacha> player_gacha; ///< null while no such event runs
    static std::shared_ptr<PlayerGcq> player_gcq;
    static std::shared_ptr<Alarm> alarm;

    static DoubleEventModel double_event;
    static std::shared_ptr<RaidEventModel> raid_event;
    static std::shared_ptr<HeroEventModel> hero_event;
    static std::vector<std::shared_ptr<Coupon>> coupon_list;
    static GuildWarMain guildwar; ///< the guild conquest
    static Gcq3Main gcq3Main;     ///< the personal one
    static int is_vell;           ///< the streaming platform's bonus was given

    static void updateForStart(const Element& answer); ///< the login

    /// Stores all that the answer holds, and tells what it has brought. The open screens are told afterwards.
    static Gains update(const Element& answer, const Reading& reading = {});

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
    static std::shared_ptr<const VipModel> getVip(); ///< of the player's level; null before the login
    static std::vector<std::shared_ptr<const NpcDialogModel>> getNpcDialogList();
    static std::shared_ptr<const TipModel> getTip(); ///< any of them

    static bool IsBeRewardBattleArena();
    static int getAttackUseAp();
    static int levelFor(const std::string& feature);  ///< the level that it opens with; 0: always open
    static bool levelChk(const std::string& feature); ///< says so to a player whose level is too low
};
