#pragma once

namespace conquest {

class War;

/// Gives orders to the heroes of a player who doesn't lead them. Called every few seconds.
void giveOrders(War& war, int player);

} // namespace conquest
