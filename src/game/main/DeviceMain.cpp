/*
 * Copies `Settings::property`, so settings loaded after construction don't reach this object.
 */
#include "game/main/DeviceMain.h"

#include "game/Setting.h"
#include "game/client/Device.h"
#include "game/main/Settings.h"

DeviceMain::DeviceMain() : property(Settings::property)
{
    property.version = Setting::VERSION;
    property.build = Setting::BUILD;
    Device::init();
}
