/*
 * Delays a plain message by chaining `whenGone()` calls: first the battle page, then the
 * attendance popup, then the toast.
 */
#include "game/display/popup/main/VellPopup.h"

#include "game/display/page/pop/DefencePage.h"
#include "game/display/popup/main/AttendancePopup.h"
#include "game/display/popup/main/VolatileBPopup.h"

const Announce<VellPopup> announced{{.key = "vell"}};

void VellPopup::load(const std::string& message, std::function<void()> callback)
{
    // Copies the message and the callback, because it may run after `load()` has returned.
    const auto tell = [=] { open<VellPopup>(message, callback, plain); };
    const auto tellInTown = [tell] {
        get<AttendancePopup>()->whenGone([tell] { get<VolatileBPopup>()->whenGone(tell); });
    };
    const auto battle = Page::find<DefencePage>();
    if (battle)
        battle->whenGone(tellInTown);
    else
        tellInTown();
}
