#pragma once

/// Simulates a player for some days. Then prints, for each of the shop's goods, how much stronger it makes the player
/// per gold coin.
void printCoins(int days);
