#pragma once

#include <functional>

#include "platform/DisplayObject.h"

/// What a tap on the part does, with its sound: `onTap(btn_ok, "btn_click1", [this] { close(); });`
void onTap(DisplayObject& part, const char* sound, std::function<void()> action);

/// The same for a control that the tutorial may keep for later; it knows the control by this name.
void onTap(DisplayObject& part, const char* sound, const char* control, std::function<void()> action);
