#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <string>
#include <vector>

#include "game/display/Activation.h"
#include "game/display/onTap.h"
#include "lib/Then.h"
#include "lib/Updater.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The properties of a screen, which stand next to its class:
///
///     const Announce<HeroPage> announced{{.key = "hero", .level = 2, .back_to = "frame"}};
struct ViewProperty {
    static constexpr int own = std::numeric_limits<std::int32_t>::min();

    std::string key;
    int level = 0;              ///< layer of a page: 0 land, 1 town, 2 to 5 above the town, 6 battles, 7 chat
    std::string back_to = {};   ///< key of the page that the close button opens; if empty, closing shows the page below
    bool back_key = true;       ///< whether the back key can close the screen
    bool disposable = false;    ///< created again each time it is opened
    bool always_open = false;   ///< can be opened at each step of the tutorial
    bool with_chat = false;     ///< shows the chat in front of this page
    bool is_dialog = false;     ///< a dialog page, on the tutorial layer above all others
    bool is_toast = false;      ///< a popup above all other popups and effects; taps go through it
    bool above_effects = false; ///< a popup shown above effects, such as the retry popup during an animation
    bool below_popups = false;  ///< an effect that popups cover, such as the curtain before a battle
    /// The size that is used to centre a popup. With `own`, the popup is measured.
    int width = own, height = own;
    std::string tracked_as = {}; ///< the screen's name in the usage statistics
    bool tracked_twice = false;  ///< also counted in the publisher's statistics

    // Set by `Announce`
    std::string main_class = {}; ///< full name of the screen's class
    /// Creates the arguments for a screen that is opened by its name, as in `GameView::loadPage("hero")`.
    Activation (*opening)(const ValueMaker&) = nullptr;
};

/// A screen: a page, popup or effect.
class View : public Clip {
public:
    using Clip::Clip;
    using Property = ViewProperty;

    std::string key;
    const ViewProperty* prop = nullptr;

    virtual void onCreated() {} ///< called once; sets up buttons and widgets
    virtual void measure() {}   ///< called after `onCreated()`; popups store their size
    virtual void onAdded() {}

    /// Called each time the screen is shown. A screen with arguments has its own `onActivated()` instead:
    ///
    ///     void onActivated(std::string question, std::function<void()> callback);
    ///
    ///     Popup::open<DecidePopup>(question, callback);
    virtual void onActivated() {}

    /// Called when stored data has changed. Updates the screen, but keeps what the player has selected or opened.
    /// Called once for all changes that arrive together, while the screen is visible and no finger is down.
    virtual void onChanged() {}

    virtual void onDeactivated() {}
    virtual void onRemoved() {}
    virtual void onDestroyed() {}
    virtual void close() = 0;
    virtual void gotoClose(); ///< called when the button "btn_close" is tapped; clicks, and closes the screen

    /// Handles the back key. Returns true if the screen has reacted itself, for example by closing a panel. Otherwise
    /// the back key may close the screen.
    virtual bool stepBack() { return false; }
    virtual bool isAcceptBackButton() const { return prop->back_key; }

    /// Whether the screen plays something that dialogs must not interrupt.
    virtual bool isBusy() const { return false; }

    bool shown() const { return parent() != nullptr; }
    void whenGone(Then<> next); ///< calls `next` when the screen has closed, or immediately if it isn't shown

    // Called by the code that manages the layers
    void enter(Container& layer, const Activation& activation);
    void activate(const Activation& activation); ///< passes the arguments to the screen, which is already on its layer
    void exit();

    int seen_changes = 0; ///< `Changes::count` when the screen was last updated

private:
    std::vector<Then<>> next_; ///< the callbacks of `whenGone()`
};
