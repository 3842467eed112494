#pragma once

#include "game/display/popup/main/DecidePopup.h"

/// Asks the player to review the game in the store.
class EvaluationPopup : public DecidePopup {
public:
    using DecidePopup::DecidePopup;
};
