#pragma once

#include "platform/InputField.h"

/// Moves the screen with this input field while the on-screen keyboard is open, so that the field stands above the
/// keyboard. Above the field, `free_above` times the field's height stays free.
void makeRoomFor(InputField& field, double free_above = 0.5);
