/*
 * Fills `property` with the device's identity in the constructor, then hands it to the game's root
 * in `start()`. Changes to `property` must therefore happen between the two.
 */
#include "game/main/Android.h"

#include "ane/QuillmoorAne.h"
#include "game/common/InterDevice.h"
#include "game/control/GameVarControl.h"
#include "game/control/SOControl.h"
#include "game/control/SOManager.h"
#include "platform/App.h"
#include "platform/Screen.h"
#include "platform/Stage.h"

namespace {

/// Returns the device's answer. Returns an empty text if the answer is missing or the word "null".
std::string orNothing(const QuillmoorAne::Answer& answer)
{
    // The word "null" is compared exactly; other texts pass unchanged.
    return answer && *answer != "null" ? *answer : "";
}

std::string deviceId()
{
    const auto& device = QuillmoorAne::getInstance();
    // Both ids are requested before the loop, and the first usable one wins. If neither is usable,
    // `SOControl` supplies the id.
    for (const auto& id : {device.util_getUDID(), device.util_getIMEI()})
        if (!orNothing(id).empty()) return *id;
    return SOControl::getUid1();
}

} // namespace

Android::Android()
{
    const auto& device = QuillmoorAne::getInstance();
    // Comes before `deviceId()`, whose last resort goes through `SOControl`.
    SOManager::init("td");
    property.uid1 = deviceId();
    property.uid2 = orNothing(device.util_getAccount());
    property.extra2 = orNothing(device.util_getModel());
    property.extra3 = orNothing(device.util_getVersion());
    InterDevice::on_activate.register_([] { Screen::redrawAll(); });
}

void Android::start()
{
    GameVarControl::not_in_capabilities_language = App::locale();
    root = std::make_shared<GameMain>();
    // The root joins the stage before `init()` runs.
    Stage::root().add(root);
    root->init(property);
}
