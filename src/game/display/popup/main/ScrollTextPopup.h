#pragma once

#include "game/display/popup/Popup.h"
#include "platform/Scroll.h"

/// The base of popups with a long text.
class ScrollTextPopup : public Popup {
public:
    using Popup::Popup;

protected:
    void showText(const std::string& markup); ///< shows the text from its beginning

private:
    Scroll& scroll = part("scroll");
    TextField& text_notice = part("scroll.text_notice");
};
