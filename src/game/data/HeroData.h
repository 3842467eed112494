#pragma once

#include "game/data/model/HeroModel.h"

struct Hero;
struct PubEvent;

/// The player's heroes, what heroes there are, and the rules that turn a hero into numbers. Answers patch the heroes;
/// the tables come with the login.
class HeroData {
public:
    using HeroList = std::vector<std::shared_ptr<Hero>>;

    static std::vector<std::shared_ptr<PubEvent>> pub_event_list; ///< what the temple features

    // Tables: who needs other numbers takes a copy
    static void initModel(const Element& answer);
    static void initTrain(const Element& answer);
    static void initLevelModel(const Element& answer);
    static void initUpgrade(const Element& answer);
    static std::shared_ptr<const HeroModel> getModel(int hero_id);
    static std::shared_ptr<const TrainModel> getTrain(int train_type);
    static std::shared_ptr<const HeroLevelNumModel> getLevelModel(int level);
    static int expOfBooks(const Hero& hero, int count); ///< who rises learns more from the next one, until he knows all
    static std::shared_ptr<const HeroUpgradeModel> getUpgrade(const std::string& hero_type, int sub_type,
                                                              int class_level);
    static std::vector<std::shared_ptr<const HeroModel>> getHeroModelList();

    // The player's heroes
    static void initList(const Element& answer);
    static void renewList(const Element& answer); ///< the answer lacks what the player has no more
    static std::shared_ptr<Hero> updateOne(const Element& hero);
    static void updateList(const Element& answer);
    static void updateEnhanceList(const Element& answer);
    static std::shared_ptr<Hero> deleteOne(const Element& hero); ///< null when it wasn't owned
    static HeroList deleteList(const Element& answer);
    static std::shared_ptr<Hero> getHero(int hero_id);
    static HeroList getHeroList();
    static HeroList getHeroListByGrade(int grade);
    static bool chkTrainComplete(); ///< a finished training waits for the player

    /// The orders that screens show. Each compares two heroes: -1 when the first goes first, 1 when the second does.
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
    static HeroList getHeroListWithSort(int mode = 0);     ///< as the hero page offers them
    static HeroList getHeroListWithTrainIdx(int mode = 0); ///< as the training page does

    static bool chkPubEvent(int);
    static void updatePubEventList(const Element& answer);

    // Strength: the hero's own, as a rebirth would make it, and what its equipment adds
    static int getBaseAtk(int hero_id);
    static int getBaseSpeed(int hero_id);
    static int getBaseRange(int hero_id);
    static int getBaseHp(int hero_id);
    static int getAtk(int hero_id, int enhance_less = 0);
    static int getSpeed(int hero_id, int enhance_less = 0);
    static int getRange(int hero_id);
    static int getHp(int hero_id, int enhance_less = 0);
    static int getAtkRebirth(int hero_id, int level);
    static int getSpeedRebirth(int hero_id, int level);
    static int getRangeRebirth(int hero_id, int level);
    static int getHpRebirth(int hero_id, int level);
    static int getEquipAtk(int hero_id);
    static int getEquipSpeed(int hero_id);
    static int getEquipRange(int hero_id);
    static int getEquipHp(int hero_id);

    // For the conquest module
    static void setHeroModelList();
    static std::vector<std::shared_ptr<const HeroModel>> getCQHeroModelList();
};
