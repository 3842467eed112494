#pragma once

namespace conquest {

class War;

/// Gives orders to the heroes of a player who gives none. Called every few seconds.
void giveOrders(War& war, int player);

} // namespace conquest
