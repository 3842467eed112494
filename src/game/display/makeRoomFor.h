#pragma once

#include "platform/InputField.h"

/// Moves the field's screen while the on-screen keyboard is open, so that the field stands above the keyboard.
/// `free_above` is the space left above the field, as a share of its height.
void makeRoomFor(InputField& field, double free_above = 0.5);
