#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/PaidItems.h"
#include "lib/Then.h"

class CReward;
class Conquest;
struct Gains;
struct Hero;
struct ItemModel;
struct QuestDialogLog;

/// The occasion of a reward.
enum class RewardFor {
    Package,
    VipDay,
    VipLevel,
    League,
    Raid = 10,
    RaidEnd = 11,
    Event = 13,
    Conquest = 20,
    Draw, ///< from a gacha draw: an effect shows the reward coming out of a chest
};

/// Shows messages, rewards and the loading cover to the player. Actions, data classes and the network code call this
/// interface, so they don't depend on any screen. The display implements it. To update the screen that started an
/// action, use the action's callback instead.
class Ui {
public:
    static inline Ui* instance = nullptr;

    // Messages
    virtual void tell(const std::string& message, Then<> closed = {}) = 0; ///< shows a popup that the player must close
    virtual void tell(const std::string& message, const CReward& won, Then<> closed = {}) = 0;
    virtual void ask(const std::string& question, Then<> agreed) = 0;
    /// Shows a message about Velloc, the currency of the streaming platform Ostrel.
    virtual void tellVelloc(const std::string& message, Then<> closed = {}) = 0;
    virtual void toast(const std::string& message) = 0;
    virtual void speak(int hero_id, const std::vector<std::string>& words, Then<> heard = {}) = 0;
    virtual void speak(const std::vector<std::shared_ptr<QuestDialogLog>>& lines) = 0; ///< dialogue lines of quests
    /// Calls the player to a war that has begun. Returns false if the player is busy and has to be called again.
    virtual bool callToWar(Conquest& conquest) = 0;
    virtual bool isQuiet() = 0; ///< whether no popup, toast, effect, battle or loading cover is shown
    virtual bool isShown(const std::string& page) = 0;

    // Rewards
    virtual void give(const std::shared_ptr<CReward>& goods, RewardFor what = RewardFor::Package) = 0;
    /// Shows that a hero has become stronger, because the player has received the same hero again.
    virtual void strengthen(const std::shared_ptr<Hero>& hero, bool is_of_event = false) = 0;
    virtual void levelUp(const Gains& gains) = 0; ///< does nothing if `gains` contains no new level

    /// Asks whether the player wants to pay gold for missing items, and calls `go_on` if they agree. Calls `leave`
    /// before the player goes to the shop: `leave` must close popups that would cover the shop.
    virtual void offer(const std::shared_ptr<const ItemModel>& missing, int count, Then<const PaidItems&> go_on,
                       Then<> leave) = 0;
    virtual void offerGold(const std::string& message) = 0; ///< asks whether to open the shop that sells gold

    // The network
    virtual void askForRetry(const std::string& message, Then<> retry, bool was_sent) = 0; ///< see `ConnectPopup`
    virtual bool waitsForRetry() = 0; ///< whether the retry popup is open
    virtual void dropRetries() = 0;   ///< closes the retry popup without sending the requests
    virtual void leaveGame(const std::string& message, Then<> left) = 0; ///< shows the message, then the title screen
    virtual void addLoading() = 0; ///< shows the loading cover; each call needs a later call of `removeLoading()`
    virtual void removeLoading() = 0;
    virtual bool isLoading() = 0;

    /// Sets the tutorial quest that the guide explains to the player.
    virtual void setLesson(const std::string& type, bool has_begun) = 0;

protected:
    Ui() { instance = this; }
    ~Ui() = default;
};

inline Ui& ui()
{
    return *Ui::instance;
}
