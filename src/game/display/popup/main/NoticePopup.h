#pragma once

#include "game/display/popup/main/ScrollTextPopup.h"

/// The operators' notice, which the server sends at login.
class NoticePopup : public ScrollTextPopup {
public:
    using ScrollTextPopup::ScrollTextPopup;

    void onActivated() override;
};
