#pragma once

#include "game/display/popup/main/DecidePopup.h"

/// Asks for some words in the store.
class EvaluationPopup : public DecidePopup {
public:
    using DecidePopup::DecidePopup;
};
