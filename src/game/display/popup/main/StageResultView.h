#pragma once

#include <string>

#include "game/data/Battle.h"

class Popup;

/// Functions that `AttackWinPopup` and `AttackLosePopup` share.
namespace StageResultView {

std::string message(const Battle& battle); ///< returns the names of the section and the battle
std::string amount(int gained);            ///< returns `gained` as text; "0" if it is negative

void goToTown(Popup& popup);

/// Returns whether the popup has buttons for further battles. Returns false during the tutorial, which leads the player
/// back to the town.
bool mayGoOn();
void goToAttack(Popup& popup, int option);

} // namespace StageResultView
