#pragma once

#include <functional>

#include "platform/DisplayObject.h"

/// Sets the sound and the action of a tap: `onTap(btn_ok, "btn_click1", [this] { close(); });`
void onTap(DisplayObject& part, const char* sound, std::function<void()> action);

/// Like `onTap()` above, for a control that may be disabled during the tutorial. `control` is its name in
/// `TutorialLogic`.
void onTap(DisplayObject& part, const char* sound, const char* control, std::function<void()> action);
