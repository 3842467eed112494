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

/// What is registered about a screen. Unused columns keep their defaults.
struct ViewProperty {
    static constexpr int not_given = std::numeric_limits<std::int32_t>::min();

    std::string key;
    std::string type;                          ///< "page", "popup" or "effect"
    std::string main_class;                    ///< its full name
    bool disposable = false;                   ///< destroyed when it has been taken off the screen
    bool back_key = false;                     ///< the back key may close it
    int level = 0;                             ///< the page level that it occupies
    int width = not_given, height = not_given; ///< what a popup is centred by; not given: its own size
};

/// A screen: page, popup or effect. The screen manager calls its life cycle.
class View : public Clip {
public:
    using Clip::Clip;

    std::string key;
    const ViewProperty* prop = nullptr;

    virtual void onCreated() {} ///< once: wire the buttons, make the widgets
    virtual void onAdded() {}
    virtual void onActivated() {} ///< at each showing, and to refresh what is shown
    virtual void onDeactivated() {}
    virtual void onRemoved() {}
    virtual void onDestroyed() {}
    virtual void close() {} ///< its own request to go away

    virtual bool isAcceptBackButton() const { return prop->back_key; }

    virtual void activate(const Arguments&) { onActivated(); }

    bool shown() const { return parent() != nullptr; }
};

/// A screen that is opened with something. It names the kinds once: its `load` must hand over these, and onActivated
/// gets them.
///
///     class DecidePopup : public With<Popup, std::string, std::function<void()>> {
///         static void load(const std::string& question, std::function<void()> callback)
///         {
///             GameView::openPopup("decide", with(question, std::move(callback)));
///         }
///         void onActivated(std::string question, std::function<void()> callback) override;
template <class Kind, class... Values>
class With : public Kind {
public:
    using Kind::Kind;

    virtual void onActivated(Values... values) = 0;

    void activate(const Arguments& arguments) final { unpack(arguments, std::index_sequence_for<Values...>()); }

protected:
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
