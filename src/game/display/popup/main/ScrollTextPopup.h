#pragma once

#include "game/control/ScrollObject.h"
#include "game/display/popup/Popup.h"

/// A long text in a window that the player drags, with a bar when the text is taller.
class ScrollTextPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;

protected:
    void showText(const std::string& markup); ///< from its top

private:
    static constexpr int view_width = 738, view_height = 464;

    Clip& insBenefit = part("insBenefit");
    Clip& instBgScroll = part("instBgScroll");
    Clip& bar = part("bar");
    TextField& text_notice = part("instNotice.text_notice");
    std::shared_ptr<ScrollObject> benefitScroll;
};
