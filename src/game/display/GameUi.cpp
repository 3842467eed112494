// Implements `Ui`. The code for actions, stored data and the network uses `Ui` to show messages and ask questions.

#include "game/Ui.h"
#include "game/data/Conquest.h"
#include "game/display/Effect/GachaBoxEffect.h"
#include "game/display/Effect/PlayerLevelUpEffect.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/pop/CQPage.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/page/sub/QuestDialogPage.h"
#include "game/display/page/top/TitlePage.h"
#include "game/display/popup/hero/ComposeSuccessPopup.h"
#include "game/display/popup/main/ConnectPopup.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/ItemBuyPopup.h"
#include "game/display/popup/main/MovePaymentPopup.h"
#include "game/display/popup/main/PackageItemPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/display/popup/main/VellPopup.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "game/logic/GuildWarLogic.h"
#include "lib/L.h"
#include "platform/Clock.h"

namespace {

/// Resets all screens and returns to the title page.
void beginAnew(const Then<>& left)
{
    // Has to be looked up first: `removeAll()` takes the layer out of the root, and `init()`
    // replaces `tutorial_layer` with a new one.
    Container& root = *GameView::tutorial_layer->parent();
    // `init()` only adds new layers, so the old ones would otherwise stay on the screen beneath
    // them.
    root.removeAll();
    // Also empties the popup list, the locks and the loading count, so nothing from before the
    // reset goes on blocking taps.
    GameView::init(root);
    // Called after the reset, so that a screen opened by `left` lands on the new layers.
    left();
    Page::open<TitlePage>();
}

/// Asks whether the player wants to enter the war. Doesn't ask in the war's lobby, where the player can enter it
/// anyway. Returns false if the player is busy: then the question has to come later, and outside the lobby, a toast
/// announces the war.
bool callToWar(Conquest& conquest)
{
    const std::string news = L::g(conquest.traits.title) + "\n" + L::g("UI_PAGE_GUILDWAR_JOIN_TEXT_TOAST_BEGUN");
    const auto lobby = Page::findPage(conquest.traits.lobby);
    // A lobby beneath a higher page doesn't count. The chat and popups are ignored here, but an
    // open popup makes `isQuiet()` false below.
    const bool is_in_lobby = lobby && GameView::isOnTop(*lobby);
    // The toast itself also ends the quiet: until it is gone, another call outside the lobby gets
    // here again.
    if (!GameView::isQuiet()) {
        if (!is_in_lobby) VolatileBPopup::load(news);
        return false;
    }
    if (is_in_lobby) return true;
    // Holds the conquest by reference, so the object has to outlive both the open question and the
    // request of `doAuth()`.
    const auto entered = [&conquest] {
        // Opened before the state is checked, so that a player who comes too late still gets to
        // the lobby.
        GameView::loadPage(conquest.traits.lobby);
        if (conquest.getState() == EntryState::Running)
            Page::open<CQPage>(conquest.traits.kind);
        else
            SimplePopup::load(L::g("UI_CQ_TELL_NONE")); // the war has ended while the question was open
    };
    DecidePopup::load(news + "\n" + L::g("UI_PAGE_GUILDWAR_JOIN_TEXT_DECIDE_POPUP_ENTER"),
                      [&conquest, entered] { GuildWarLogic::doAuth(conquest, entered); });
    // Means that the question was asked, not that the player agreed: the answer comes later,
    // through the callback.
    return true;
}

// Has no state of its own: requests go on to the popups, pages, effects and `GameView`. The
// player's answers come back through the callbacks, not as return values.
class GameUi final : public Ui {
public:
    void tell(const std::string& message, Then<> closed) override { SimplePopup::load(message, std::move(closed)); }
    void tell(const std::string& message, const CReward& won, Then<> closed) override
    {
        SimplePopup::load(message, won, std::move(closed));
    }
    void ask(const std::string& question, Then<> agreed) override { DecidePopup::load(question, std::move(agreed)); }
    void tellVelloc(const std::string& message, Then<> closed) override { VellPopup::load(message, std::move(closed)); }
    void toast(const std::string& message) override { VolatileBPopup::load(message); }
    void speak(int hero_id, const std::vector<std::string>& words, Then<> heard) override
    {
        LevelupDialogPage::load(hero_id, words, std::move(heard));
    }
    void speak(const std::vector<std::shared_ptr<QuestDialogLog>>& lines) override
    {
        Page::open<QuestDialogPage>(lines);
    }
    // Without the `::`, the method would call itself without end.
    bool callToWar(Conquest& conquest) override { return ::callToWar(conquest); }
    bool isQuiet() override { return GameView::isQuiet(); }
    bool isShown(const std::string& page) override
    {
        // The result can be null, which counts as not shown, just like a page that exists but is
        // closed.
        const auto found = Page::findPage(page);
        return found && found->shown();
    }

    void give(const std::shared_ptr<CReward>& goods, RewardFor what) override
    {
        // A draw starts with the chest, which opens the popup with the prizes when it closes.
        // Other goods go straight to a popup.
        if (what == RewardFor::Draw)
            Effect::open<GachaBoxEffect>(goods);
        else
            PackageItemPopup::load(goods, what);
    }
    void strengthen(const std::shared_ptr<Hero>& hero, bool is_of_event) override
    {
        Popup::open<ComposeSuccessPopup>(hero, is_of_event);
    }
    // Can be called after gains without a new level: then `load()` opens nothing.
    void levelUp(const Gains& gains) override { PlayerLevelUpEffect::load(gains); }

    void offer(const std::shared_ptr<const ItemModel>& missing, int count, Then<const PaidItems&> go_on,
               Then<> leave) override
    {
        ItemBuyPopup::load(missing, count, std::move(go_on), std::move(leave));
    }
    void offerGold(const std::string& message) override { Popup::open<MovePaymentPopup>(message); }

    void askForRetry(const std::string& message, Then<> retry, bool was_sent) override
    {
        ConnectPopup::load(message, std::move(retry), was_sent);
    }
    bool waitsForRetry() override { return ConnectPopup::waits(); }
    void dropRetries() override { ConnectPopup::drop(); }
    void leaveGame(const std::string& message, Then<> left) override
    {
        // Owns `left`, because `leaveGame()` returns long before the player closes the message.
        // The reset must not run inside the popup's own closing, since it removes the layers that
        // `GameView` is still working on.
        const auto leave = [left = std::move(left)] { beginAnew(left); };
        // `leave` has to run after the popup has closed.
        SimplePopup::load(message, [leave] { Clock::later(leave, 0); });
    }
    void addLoading() override { GameView::addLoading(); }
    void removeLoading() override { GameView::removeLoading(); }
    // True from the first `addLoading()` on, although the spinner stays transparent for at least 9
    // frames.
    bool isLoading() override { return GameView::getLoadingCount() > 0; }

    void setLesson(const std::string& type, bool has_begun) override { TutorialLogic::setType(type, has_begun); }
};

// Constructed during static initialization, before `GameView::init()` has made the layers. The
// class therefore touches the screens only inside its methods.
GameUi the_door;

} // namespace
