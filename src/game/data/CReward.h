#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/bean/RewardObject.h"
#include "lib/Xml.h"

/// An amount in a reward, such as 500 experience points.
struct RewardResource : RewardObject {
    /// The values follow the order of the icons in `CSlotAsset`.
    enum Type { Gold = 1, Experience, Medal, Cash, VipExperience, HeroResource };

    int type;
    int amount;
    std::string name;
    int model_id;

    RewardResource(int type, int amount, int model_id = 0);
    std::pair<int, int> which() const override { return {type, model_id > 0 ? model_id : amount}; }

    /// Reads how much silver, gold, experience and so on the player receives. `rewarded` is part of a server's answer.
    static std::vector<std::shared_ptr<RewardObject>> of(const Element& rewarded);
};

std::string nameOf(const RewardObject& thing); ///< returns an empty text if no table contains `thing`
int countOf(const RewardObject& thing);        ///< returns how many or how much the player has just received
bool isStored(const RewardObject& thing);      ///< returns whether players find `thing` in the storage

/// The contents of a reward. `MakeDataWithCode()` reads them from a reward text such as "i7*3 e21*1 h105*2".
/// `procDataFromRewarded()` reads them from the `rewarded` element of an answer.
class CReward {
public:
    virtual ~CReward() = default;

    std::vector<std::shared_ptr<RewardObject>> reward_list;

    /// Returns null if the reward is empty.
    std::shared_ptr<RewardObject> first() const { return reward_list.empty() ? nullptr : reward_list.front(); }

    /// Returns a copy without `thing`. If the reward contains a larger stack of the same item, the copy keeps the
    /// remaining items: a stack of 5 without 2 is a stack of 3.
    std::shared_ptr<CReward> without(const RewardObject& thing) const;

    virtual void MakeDataWithCode(const std::string& code);
    /// Reads the reward from an answer, adds it to what the player owns, and marks it as new.
    void procDataFromRewarded(const Element& rewarded);

protected:
    /// Creates the entry for one part of a reward text: "i7*3" has the letter 'i', the id 7 and the count 3. Returns
    /// null if the letter is unknown.
    virtual std::shared_ptr<RewardObject> entryOf(char letter, int id, int count) const;
};

std::string inWords(const CReward& reward); ///< such as "Book of Training x5, Silver x500"

/// A reward that can also contain currencies and experience. For example, "g0*500" is 500 silver, which the protocol
/// calls gold.
class CRewardQuest : public CReward {
protected:
    std::shared_ptr<RewardObject> entryOf(char letter, int id, int count) const override;
};
