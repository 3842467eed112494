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

/// What a screen tells about itself, beside its class:
///
///     const Announce<HeroPage> announced{{.key = "hero", .level = 2, .back_to = "frame"}};
struct ViewProperty {
    static constexpr int own = std::numeric_limits<std::int32_t>::min();

    std::string key;
    int level = 0;                 ///< a page's: 1 the town, 2 to 5 what lies over it, 6 battles, 7 the chat
    std::string back_to = {};      ///< the page that its close button leads to; none: to what lies below
    bool back_key = true;          ///< the back key may close it
    bool disposable = false;       ///< made anew each time
    bool always_open = false;      ///< also while a lesson keeps other screens for later
    bool with_chat = false;        ///< the chat is seen over this page
    bool speaks = false;           ///< a page that stands on the tutorial's layer, above all others
    bool is_toast = false;         ///< a popup that stands above the stack, and takes no taps
    bool above_effects = false;    ///< a popup that an effect may be waiting for
    bool below_popups = false;     ///< an effect that waits for the server: whatever is told meanwhile can be read
    int width = own, height = own; ///< what a popup is centred by
    std::string tracked_as = {};   ///< what the store's statistics call it
    bool tracked_twice = false;    ///< by the publisher, too

    // The announcement fills in
    std::string main_class = {};                        ///< its full name
    Activation (*opening)(const ValueMaker&) = nullptr; ///< for those who know the screen by its key alone
};

/// A screen: page, popup or effect.
class View : public Clip {
public:
    using Clip::Clip;
    using Property = ViewProperty;

    std::string key;
    const ViewProperty* prop = nullptr;

    virtual void onCreated() {} ///< once: wire the buttons, make the widgets
    virtual void measure() {}   ///< right after that
    virtual void onAdded() {}

    /// At each showing. A screen that is opened with something has an onActivated of its own, which takes that:
    ///
    ///     void onActivated(std::string question, std::function<void()> callback);
    ///
    ///     Popup::open<DecidePopup>(question, callback);
    virtual void onActivated() {}

    /// The stores hold something new: shows it. Told once after each answer while the screen is seen, never while a
    /// finger is down. What the player has selected or opened stays.
    virtual void onChanged() {}

    virtual void onDeactivated() {}
    virtual void onRemoved() {}
    virtual void onDestroyed() {}
    virtual void close() = 0;             ///< its own request to go away
    virtual void gotoClose() { close(); } ///< what the part "btn_close" of its art does

    /// The back key comes here first: true when the screen itself had something to close, or to do.
    virtual bool stepBack() { return false; }
    virtual bool isAcceptBackButton() const { return prop->back_key; }

    /// It plays something that the player should see before anybody talks.
    virtual bool isBusy() const { return false; }

    bool shown() const { return parent() != nullptr; }
    void whenGone(Then<> next); ///< at once if it isn't shown

    // The life of a screen, as those who manage the layers lead it through
    void enter(Container& layer, const Activation& activation);
    void activate(const Activation& activation); ///< once more, where it stands
    void exit();

    int seen_changes = 0; ///< the state of the stores that it shows

private:
    std::vector<Then<>> next_; ///< wait until it is gone
};
