#pragma once

#include <string>

#include "game/data/Battle.h"

class Popup;

/// What the two result popups have in common.
namespace StageResultView {

std::string message(const Battle& battle); ///< where it was fought
std::string amount(int gained);            ///< never below 0

void goToTown(Popup& popup);

/// Leads back to the attack page. During the tutorial the way goes through the town.
void goToAttack(Popup& popup, int option);

} // namespace StageResultView
