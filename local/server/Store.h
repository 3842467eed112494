#pragma once

#include <string>

#include "World.h"

/// Answers the client's requests to the store. Players pay with simulated money. "buy" and "owned" return purchases,
/// and "prices" returns the price of each product. "consume" removes a purchase from the list of owned ones. A failed
/// purchase returns an error code.
std::string askStore(World& world, const std::string& question, const std::string& product);

/// Finds the purchase that a store's receipt belongs to. Returns an empty record if this player hasn't made it.
Record purchaseOf(const World& world, const std::string& receipt);
