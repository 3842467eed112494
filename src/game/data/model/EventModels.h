#pragma once

#include <memory>
#include <string>

#include "lib/Bean.h"
#include "lib/RemainTimer.h"

struct RewardObject;

/// The event that gives more experience. It runs while its countdown and its bonus are above 0.
struct DoubleEventModel : Bean<DoubleEventModel> {
    int id = 0, name = 0;
    double exp = 0;
    RemainTimer remain;

    static constexpr auto nodes =
        fields<&DoubleEventModel::id, &DoubleEventModel::name, &DoubleEventModel::exp, &DoubleEventModel::remain>();

    DoubleEventModel();
    bool running() const { return remain.count > 0 && exp > 0; }
};

/// New heroes that the game announces.
struct HeroEventModel : Bean<HeroEventModel> {
    int id = 0;
    std::string type, name;
    std::string hero_ids; ///< separated by commas
    int remain = 0;

    static constexpr auto nodes = fields<&HeroEventModel::id, &HeroEventModel::type, &HeroEventModel::name,
                                         &HeroEventModel::hero_ids, &HeroEventModel::remain>();
};

/// A boss raid that the game announces.
struct RaidEventModel : Bean<RaidEventModel> {
    int id = 0;
    std::string type, name, reward;
    int remain = 0;

    static constexpr auto nodes = fields<&RaidEventModel::id, &RaidEventModel::type, &RaidEventModel::name,
                                         &RaidEventModel::reward, &RaidEventModel::remain>();
};

/// An event that features certain heroes in the temple. The server calls the temple "pub".
struct PubEvent : Bean<PubEvent> {
    std::string name;
    int id = 0, type = 0, hero_id = 0;
    std::string hero_ids;
    int value = 0;
    std::string view_time;

    static constexpr auto nodes = fields<&PubEvent::name, &PubEvent::id, &PubEvent::type, &PubEvent::hero_id,
                                         &PubEvent::hero_ids, &PubEvent::value, &PubEvent::view_time>();
};

/// A day of the attendance calendar.
struct AttendanceModel : Bean<AttendanceModel> {
    int year = 0, month = 0, day = 0;
    std::string reward;

    static constexpr auto nodes =
        fields<&AttendanceModel::year, &AttendanceModel::month, &AttendanceModel::day, &AttendanceModel::reward>();

    std::shared_ptr<RewardObject> rewardObject; ///< the first thing in the reward, or null

    void setData(const Element& attendance);
};
