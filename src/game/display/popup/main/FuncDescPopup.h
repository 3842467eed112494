#pragma once

#include "game/display/popup/main/ScrollTextPopup.h"

/// The help of one feature, opened by the help buttons of twelve screens.
class FuncDescPopup : public With<ScrollTextPopup, int> {
public:
    using With::With;

    static void load(int number); ///< from 1

    void onActivated(int number) override;

private:
    Clip& instTitle = part("instTitle");
    TextField& lbl_text_title = instTitle.part("lbl_text_title");
};
