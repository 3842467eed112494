#pragma once

#include "game/data/model/HeroModel.h"

struct Hero;
struct PubEvent;

/// The player's heroes, the tables of all heroes, and the formulas for their strength. The tables are loaded at login.
/// The server's answers update the player's heroes.
class HeroData {
public:
    using HeroList = std::vector<std::shared_ptr<Hero>>;

    static std::vector<std::shared_ptr<PubEvent>> pub_event_list; ///< heroes featured in the temple

    // Tables
    static void initModel(const Element& answer);
    static void initTrain(const Element& answer);
    static void initLevelModel(const Element& answer);
    static void initUpgrade(const Element& answer);
    static std::shared_ptr<const HeroModel> getModel(int hero_id);
    static std::shared_ptr<const TrainModel> getTrain(int train_type);
    static std::shared_ptr<const HeroLevelNumModel> getLevelModel(int level);
    static int expOfBooks(const Hero& hero, int count); ///< experience that `count` books give this hero
    static std::shared_ptr<const HeroUpgradeModel> getUpgrade(const std::string& hero_type, int sub_type,
                                                              int class_level);
    static std::vector<std::shared_ptr<const HeroModel>> getHeroModelList();

    // The player's heroes
    static void initList(const Element& answer);
    static void renewList(const Element& answer); ///< replaces the player's heroes with those in the answer
    static std::shared_ptr<Hero> updateOne(const Element& hero);
    static void updateList(const Element& answer);
    static void updateEnhanceList(const Element& answer);
    static std::shared_ptr<Hero> deleteOne(const Element& hero); ///< null if the player didn't have the hero
    static void deleteList(const Element& answer);
    static std::shared_ptr<Hero> getHero(int hero_id);
    static HeroList getHeroList();
    static HeroList getHeroListByGrade(int grade);
    static bool chkTrainComplete(); ///< whether a finished training can be collected

    /// Sort orders for screens. Each returns -1 if `a` goes first, 1 if `b` does, and 0 if they are equal.
    using Order = int (*)(const Hero& a, const Hero& b);
    static int sortHeroPage(const Hero& a, const Hero& b);
    static int sortHeroPageGrade(const Hero& a, const Hero& b);
    static int sortHeroPageAttack(const Hero& a, const Hero& b);
    static int sortHeroPageLevel(const Hero& a, const Hero& b);
    static int sortHeroTrainPage(const Hero& a, const Hero& b);
    static int sortHeroTrainPageGrade(const Hero& a, const Hero& b);
    static int sortHeroTrainPageAttack(const Hero& a, const Hero& b);
    static int sortHeroTrainPageLevel(const Hero& a, const Hero& b);

    static HeroList sorted(HeroList heroes, Order order);
    static HeroList getHeroListWithNormal() { return sorted(getHeroList(), sortHeroPage); }
    static HeroList getHeroListWithSort(int mode = 0);     ///< `mode`: number of the hero page's sort order
    static HeroList getHeroListWithTrainIdx(int mode = 0); ///< `mode`: number of the training page's sort order

    static bool chkPubEvent(int);
    static void updatePubEventList(const Element& answer);

    // Stats of any hero at level 1, without enhancements
    static int getBaseAtk(int hero_id);
    static int getBaseSpeed(int hero_id);
    static int getBaseRange(int hero_id);
    static int getBaseHp(int hero_id);

    // Stats of the player's hero, without equipment. `enhance_less`: number of enhancements to leave out
    static int getAtk(int hero_id, int enhance_less = 0);
    static int getSpeed(int hero_id, int enhance_less = 0);
    static int getRange(int hero_id);
    static int getHp(int hero_id, int enhance_less = 0);

    // Stats of any hero at `level`, without enhancements; used to compare a hero before and after a rebirth
    static int getAtkRebirth(int hero_id, int level);
    static int getSpeedRebirth(int hero_id, int level);
    static int getRangeRebirth(int hero_id, int level);
    static int getHpRebirth(int hero_id, int level);

    // Stats added by the worn equipment
    static int getEquipAtk(int hero_id);
    static int getEquipSpeed(int hero_id);
    static int getEquipRange(int hero_id);
    static int getEquipHp(int hero_id);

    // For the conquest module
    static void setHeroModelList();
    static std::vector<std::shared_ptr<const HeroModel>> getCQHeroModelList();
};
