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

    static std::vector<std::shared_ptr<RewardObject>> of(const Element& rewarded); ///< what an answer's reward holds
};

/// What a reward holds, in order. Built from a code such as "i7*3 e21*1 h105*2", or from an answer's `rewarded`
/// element, whose records then enter the stores.
class CReward {
public:
    virtual ~CReward() = default;

    std::vector<std::shared_ptr<RewardObject>> reward_list;

    virtual void MakeDataWithCode(const std::string& code);
    virtual void procDataFromRewarded(const Element& rewarded);      ///< also marks what is new
    virtual void procDataFromRewardedQuest(const Element& rewarded); ///< without heroes and marks

protected:
    /// The entry of a code's letter; null when the letter means nothing here.
    virtual std::shared_ptr<RewardObject> entryOf(char letter, int id, int count) const;
};

/// The list that also names amounts of gold, experience, medals, cash and VIP experience.
class CRewardQuest : public CReward {
public:
    void procDataFromRewarded(const Element& rewarded) override;
    void procDataFromRewardedQuest(const Element& rewarded) override;

protected:
    std::shared_ptr<RewardObject> entryOf(char letter, int id, int count) const override;
};
