#pragma once

/// Prints how much stronger each of the shop's goods makes a player per gold coin, after `days` days in the game.
void printCoins(int days);
