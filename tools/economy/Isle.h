#pragma once

#include "Traveller.h"

void printIsle(const Traveller& player); ///< his rank in each event, by day
