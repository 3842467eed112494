#pragma once

#include "platform/InputField.h"

/// The screen that holds the field rises while the keyboard on the screen would cover it. A share of the field's height
/// stays free above it.
void makeRoomFor(InputField& field, double free_above = 0.5);
