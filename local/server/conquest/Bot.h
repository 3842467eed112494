#pragma once

namespace conquest {

class War;

/// Gives orders to those of a player's heroes whom the player doesn't lead. Called every few seconds.
void giveOrders(War& war, int player);

} // namespace conquest
