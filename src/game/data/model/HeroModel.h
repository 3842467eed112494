#pragma once

#include <array>
#include <string>
#include <vector>

#include "lib/Bean.h"

/// A kind of hero, boss or dungeon guardian.
struct HeroModel : Bean<HeroModel> {
    int id = 0;
    std::string image, name, desc;
    std::string type; ///< "Heaven", "Dark", "Nature" or "Mortal"
    int grade = 0;
    int base_atk = 0, base_speed = 0, base_range = 0, base_hp = 0;
    double diff_atk = 0, diff_speed = 0, diff_range = 0, diff_hp = 0; ///< growth with each level
    int rebirth_hero = 0; ///< id of the hero after a rebirth; 0 if the hero can't be reborn
    int rebirth_main_heros = 0;
    int max_enhance = 0;

    static constexpr auto nodes =
        fields<&HeroModel::id, &HeroModel::image, &HeroModel::name, &HeroModel::desc, &HeroModel::type,
               &HeroModel::grade, &HeroModel::base_atk, &HeroModel::base_speed, &HeroModel::base_range,
               &HeroModel::base_hp, &HeroModel::diff_atk, &HeroModel::diff_speed, &HeroModel::diff_range,
               &HeroModel::diff_hp, &HeroModel::rebirth_hero, &HeroModel::rebirth_main_heros,
               &HeroModel::max_enhance>();

    struct Skill {
        int id = 0;
        std::string name, image, desc;
    };

    /// The heroes that a rebirth consumes. A positive number is the id of a certain hero. A negative number allows any
    /// hero of a grade: -3 is any hero of grade 3.
    std::vector<int> rebirth_material;

    std::array<Skill, 3> skills;

    // Only set in the copies for the conquest module
    int hero_level = 0, g_atk = 0, g_hp = 0, hero_idx = 0;

    void setData(const Element& hero_model);
    std::string figure() const; ///< returns the picture without a background: "figure/zeus" if `image` is "hero/zeus"
    bool isRare() const { return grade >= 4; }
    std::string getTypeString() const;
    std::string getATypeStr() const; ///< name of upgrade branch A
    std::string getBTypeStr() const;
    int getGcqAtk() const { return g_atk; }
    int getGcqHp() const { return g_hp; }
};

/// One level of a tower in one upgrade branch of a hero type.
struct HeroUpgradeModel : Bean<HeroUpgradeModel> {
    std::string name, hero_type;
    int sub_type = 0; ///< 1 for upgrade branch A, otherwise B
    int class_level = 0, next_level = 0, req_level = 0, req_medal = 0;
    double atk = 0, speed = 0, range = 0;
    std::string display_stat, display_talent;
    double display_atk = 0, display_spd = 0, display_range = 0;

    static constexpr auto nodes =
        fields<&HeroUpgradeModel::name, &HeroUpgradeModel::hero_type, &HeroUpgradeModel::sub_type,
               &HeroUpgradeModel::class_level, &HeroUpgradeModel::next_level, &HeroUpgradeModel::req_level,
               &HeroUpgradeModel::req_medal, &HeroUpgradeModel::atk, &HeroUpgradeModel::speed, &HeroUpgradeModel::range,
               &HeroUpgradeModel::display_stat, &HeroUpgradeModel::display_talent, &HeroUpgradeModel::display_atk,
               &HeroUpgradeModel::display_spd, &HeroUpgradeModel::display_range>();

    std::string key;

    void setData(const Element& hero_upgrade_model);
    static std::string makeKey(const std::string& hero_type, int sub_type, int class_level);
    std::string getTowerStr() const;
};

/// A kind of training.
struct TrainModel : Bean<TrainModel> {
    int id = 0, total_time = 0, tick_time = 0, tick_exp = 0;

    static constexpr auto nodes =
        fields<&TrainModel::id, &TrainModel::total_time, &TrainModel::tick_time, &TrainModel::tick_exp>();

    int getExp(int seconds) const; ///< experience after `seconds` of training
    int getTotalExp() const { return getExp(total_time); }
};

/// A hero level: its experience, and the costs of training.
struct HeroLevelNumModel : Bean<HeroLevelNumModel> {
    int level = 0;
    int next_exp = 0; ///< total experience at which the level is complete
    int book_exp = 0; ///< experience from one training book
    int train1_gold = 0, train1_item = 0, train2_gold = 0, train2_item = 0, train3_gold = 0, train3_item = 0;

    static constexpr auto nodes =
        fields<&HeroLevelNumModel::level, &HeroLevelNumModel::next_exp, &HeroLevelNumModel::book_exp,
               &HeroLevelNumModel::train1_gold, &HeroLevelNumModel::train1_item, &HeroLevelNumModel::train2_gold,
               &HeroLevelNumModel::train2_item, &HeroLevelNumModel::train3_gold, &HeroLevelNumModel::train3_item>();

    void setData(const Element& hero_level_model);
};
