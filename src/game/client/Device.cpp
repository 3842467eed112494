/*
 * Connects both directions: app events trigger the hooks of `InterDevice`, and `goto_shutdown`
 * exits the app. `is_away` changes before the hooks are triggered, so their callbacks already read
 * the new state.
 */
#include "game/client/Device.h"

#include "game/common/InterDevice.h"
#include "platform/App.h"

void Device::init()
{
    App::events.back = [] { InterDevice::on_back_button.update(); };
    InterDevice::is_away = false;
    App::events.activate = [] {
        InterDevice::is_away = false;
        InterDevice::on_activate.update();
    };
    App::events.deactivate = [] {
        InterDevice::is_away = true;
        InterDevice::on_deactivate.update();
    };
    // Regaining the focus only clears `is_away`; no hook is triggered.
    App::events.focus_changed = [](bool has_focus) {
        InterDevice::is_away = !has_focus;
        if (!has_focus) InterDevice::on_unattended.update();
    };
    InterDevice::goto_shutdown.register_(&App::exit);
}
