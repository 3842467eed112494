#pragma once

#include "platform/InputField.h"

/// While the on-screen keyboard is open, moves the whole screen so that the keyboard doesn't cover the input field.
/// `free_above` is the free space above the field, as a multiple of the field's height.
void makeRoomFor(InputField& field, double free_above = 0.5);
