#pragma once

#include "game/display/popup/main/ScrollTextPopup.h"

/// The help text for one of the game's features.
class FuncDescPopup : public ScrollTextPopup {
public:
    using ScrollTextPopup::ScrollTextPopup;

    void onActivated(int number); ///< `number`: number of the help text; the first is 1

private:
    Clip& instTitle = part("instTitle");
    TextField& lbl_text_title = instTitle.part("lbl_text_title");
};
