#pragma once

#include "game/display/popup/Popup.h"

/// The game's languages. Another language is used from the next start on.
class LanguagePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
};
