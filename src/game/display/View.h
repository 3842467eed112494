#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <string>

#include "game/display/Arguments.h"
#include "game/display/onTap.h"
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
    int width = own, height = own; ///< what a popup is centred by
    std::string tracked_as = {};   ///< what the store's statistics call it
    bool tracked_twice = false;    ///< by the publisher, too
    std::string main_class = {};   ///< its full name, which the announcement fills in
};

/// A screen: page, popup or effect. The screen manager calls its life cycle.
class View : public Clip {
public:
    using Clip::Clip;
    using Property = ViewProperty;

    std::string key;
    const ViewProperty* prop = nullptr;

    virtual void onCreated() {} ///< once: wire the buttons, make the widgets
    virtual void onAdded() {}
    virtual void onActivated() {} ///< at each showing, and to refresh what is shown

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

    virtual void activate(const Arguments&) { onActivated(); }

    /// It plays something that the player should see before anybody talks.
    virtual bool isBusy() const { return false; }

    bool shown() const { return parent() != nullptr; }

    int seen_changes = 0; ///< the state of the stores that it shows
};

/// A screen that is opened with something. It names the kinds once: its `load` must hand over these, and onActivated
/// gets them.
///
///     class DecidePopup : public With<Popup, std::string, std::function<void()>> {
///         static void load(const std::string& question, std::function<void()> callback)
///         {
///             open<DecidePopup>(question, std::move(callback));
///         }
///         void onActivated(std::string question, std::function<void()> callback) override;
template <class Kind, class... Values>
class With : public Kind {
public:
    using Kind::Kind;
    using Kind::onActivated;

    virtual void onActivated(Values... values) = 0;

    void activate(const Arguments& arguments) final { unpack(arguments, std::index_sequence_for<Values...>()); }

protected:
    template <class Screen>
    static void open(Values... values)
    {
        Kind::template open<Screen>(with(std::move(values)...));
    }

    static Arguments with(Values... values) { return Arguments::of(std::move(values)...); }

private:
    template <std::size_t... Positions>
    void unpack(const Arguments& arguments, std::index_sequence<Positions...>)
    try {
        onActivated(arguments.get<Values>(Positions)...);
    } catch (const Arguments::Refusal& refusal) {
        throw std::logic_error("\"" + this->key + "\": " + refusal.what());
    }
};
