#pragma once

#include "game/display/popup/main/ScrollTextPopup.h"

/// What the operators have to say, as the server sent it at login.
class NoticePopup : public ScrollTextPopup {
public:
    using ScrollTextPopup::ScrollTextPopup;

    void onActivated() override;
};
