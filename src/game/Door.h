#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/PaidItems.h"
#include "lib/Then.h"

class CReward;
struct Gains;
struct Hero;
struct ItemModel;
struct QuestDialogLog;

/// What goods are given for.
enum class RewardFor {
    Package,
    VipDay,
    VipLevel,
    League,
    Raid = 10,
    RaidEnd = 11,
    Event = 13,
    Conquest = 20,
    Draw, ///< they come out of a chest
};

/// What may come from anywhere, and has to reach the player. Actions, stores and the network know no screen: they speak
/// through this door, which the display opens. What follows an action that a screen has asked for, that screen says.
class Door {
public:
    static inline Door* opened = nullptr;

    // Words
    virtual void tell(const std::string& message, Then<> closed = {}) = 0; ///< until he has read it
    virtual void tell(const std::string& message, const CReward& won, Then<> closed = {}) = 0;
    virtual void ask(const std::string& question, Then<> agreed) = 0;
    virtual void tellVelloc(const std::string& message, Then<> closed = {}) = 0; ///< the streaming platform's currency
    virtual void toast(const std::string& message) = 0;
    virtual void speak(int hero_id, const std::vector<std::string>& words, Then<> heard = {}) = 0;
    virtual void speak(const std::vector<std::shared_ptr<QuestDialogLog>>& lines) = 0; ///< of quests

    // What he has got
    virtual void give(const std::shared_ptr<CReward>& goods, RewardFor what = RewardFor::Package) = 0;
    virtual void welcome(const std::shared_ptr<Hero>& hero, const std::string& message) = 0;
    virtual void strengthen(const std::shared_ptr<Hero>& hero, bool is_of_event = false) = 0; ///< he was there already
    virtual void levelUp(const Gains& gains) = 0;                                             ///< if they hold one

    // What he lacks. Who would rather go to the shop leaves the screens that stand in the way
    virtual void offer(const std::shared_ptr<const ItemModel>& missing, int count, Then<const PaidItems&> go_on,
                       Then<> leave) = 0;
    virtual void offerGold(const std::string& message) = 0;

    // The network
    virtual void askForRetry(const std::string& message, Then<> retry) = 0; ///< the connection is lost
    virtual bool waitsForRetry() = 0;                                       ///< he hasn't answered that yet
    virtual void leaveGame(const std::string& message, Then<> left) = 0;    ///< to the title, when he has read it
    virtual void addLoading() = 0;                                          ///< the cover, until as many were removed
    virtual void removeLoading() = 0;

    virtual void setLesson(const std::string& type, bool has_begun) = 0; ///< of the tutorial, as quests tell it

protected:
    Door() { opened = this; }
    ~Door() = default;
};

inline Door& door()
{
    return *Door::opened;
}
