#pragma once

#include <string>

#include "World.h"

/// The store, which takes play money. What it has sold stays on the player's list until it is consumed.
/// "buy" and "owned" answer with purchases, "prices" with the price of each product. A sale that fails has a code.
std::string askStore(World& world, const std::string& question, const std::string& product);

/// What the store has sold to this player under a receipt; none when it has not.
Record purchaseOf(const World& world, const std::string& record);
