#pragma once

#include <string>

#include "game/data/Battle.h"

class Popup;

/// What the two result popups have in common.
namespace StageResultView {

std::string message(const Battle& battle); ///< where it was fought
std::string amount(int gained);            ///< never below 0

void goToTown(Popup& popup);

bool mayGoOn(); ///< from the popup into the next battle; beginners are led back to the town
void goToAttack(Popup& popup, int option);

} // namespace StageResultView
