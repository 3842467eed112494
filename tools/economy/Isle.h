#pragma once

#include "Traveller.h"

void printIsle(const Traveller& player); ///< prints the player's points and rank in each event, by day
