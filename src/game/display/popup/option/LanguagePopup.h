#pragma once

#include "game/display/popup/Popup.h"

/// The languages that the game speaks. It changes to another one at its next start.
class LanguagePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
};
