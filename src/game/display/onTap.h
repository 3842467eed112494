#pragma once

#include <functional>

#include "platform/DisplayObject.h"

/// What a tap on the part does, with its sound: `onTap(btn_ok, "btn_click1", [this] { close(); });`
void onTap(DisplayObject& part, const char* sound, std::function<void()> action);
