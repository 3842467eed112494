#pragma once

/// Prints what a coin of gold brings in each of the shop's goods to somebody who has played for so many days.
void printCoins(int days);
