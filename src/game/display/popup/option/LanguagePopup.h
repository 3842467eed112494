#pragma once

#include "game/display/popup/Popup.h"

/// The list of languages. The game uses the chosen language after it is started again.
class LanguagePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
};
