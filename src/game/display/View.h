#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <string>

#include "game/display/Arguments.h"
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
    virtual void onActivated(const Arguments&) {} ///< at each showing, and to refresh what is shown
    virtual void onDeactivated() {}
    virtual void onRemoved() {}
    virtual void onDestroyed() {}
    virtual void close() {} ///< its own request to go away

    virtual bool isAcceptBackButton() const { return prop->back_key; }

    bool shown() const { return parent() != nullptr; }

protected:
    /// The call, for as long as the screen exists: answers may come after it has gone.
    template <class Call>
    auto whileAlive(Call call)
    {
        return [view = weak_from_this(), call](auto&&... arguments) {
            if (const auto alive = view.lock()) call(std::forward<decltype(arguments)>(arguments)...);
        };
    }
};
