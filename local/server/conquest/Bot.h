#pragma once

namespace conquest {

class War;

/// Gives orders to the heroes of an inactive player. Called every few seconds.
void giveOrders(War& war, int player);

} // namespace conquest
