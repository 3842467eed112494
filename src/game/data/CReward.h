#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/bean/RewardObject.h"
#include "lib/Xml.h"

/// An amount of something that a reward gives.
struct RewardResource : RewardObject {
    enum Type { Gold = 1, Experience, Medal, Cash, VipExperience, HeroResource }; ///< also the frame of its icon

    int type;
    int amount;
    std::string name;
    int model_id;

    RewardResource(int type, int amount, int model_id = 0);
    std::pair<int, int> which() const override { return {type, model_id > 0 ? model_id : amount}; }

    static std::vector<std::shared_ptr<RewardObject>> of(const Element& rewarded); ///< what an answer's reward holds
};

std::string nameOf(const RewardObject& thing); ///< empty when no table knows it
int countOf(const RewardObject& thing);        ///< how many of them the player has just got

/// What a reward holds, in order. Built from a code such as "i7*3 e21*1 h105*2", or from an answer's `rewarded`
/// element, whose records then enter the stores.
class CReward {
public:
    virtual ~CReward() = default;

    std::vector<std::shared_ptr<RewardObject>> reward_list;

    /// Null when it is empty.
    std::shared_ptr<RewardObject> first() const { return reward_list.empty() ? nullptr : reward_list.front(); }

    std::shared_ptr<CReward> without(const RewardObject& thing) const; ///< one that holds all the rest

    virtual void MakeDataWithCode(const std::string& code);
    void procDataFromRewarded(const Element& rewarded); ///< also marks what is new

protected:
    /// The entry of a code's letter; null when the letter means nothing here.
    virtual std::shared_ptr<RewardObject> entryOf(char letter, int id, int count) const;
};

std::string inWords(const CReward& reward); ///< "Book of Training x5, Silver x500"

/// The list that also names amounts of gold, experience, medals, cash and VIP experience.
class CRewardQuest : public CReward {
public:
protected:
    std::shared_ptr<RewardObject> entryOf(char letter, int id, int count) const override;
};
