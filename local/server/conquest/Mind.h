#pragma once

namespace conquest {

class War;

/// Leads a player's heroes as somebody would who looks at the whole land every few seconds: orders for the war.
void think(War& war, int player);

} // namespace conquest
