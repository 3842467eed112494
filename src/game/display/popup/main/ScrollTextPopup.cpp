#include "game/display/popup/main/ScrollTextPopup.h"

void ScrollTextPopup::onCreated()
{
    text_notice.growWithText();
    benefitScroll = std::make_shared<ScrollObject>();
    benefitScroll->setNewBarPos(137, 500);
    benefitScroll->init(view_width, view_height, true, &bar);
    insBenefit.add(benefitScroll);
    benefitScroll->mc->add(text_notice.shared_from_this());
    instBgScroll.visible = bar.visible = false;
}

void ScrollTextPopup::showText(const std::string& markup)
{
    text_notice.setMarkup(markup);
    instBgScroll.visible = bar.visible = text_notice.height() > view_height;
    benefitScroll->fillBack();
    benefitScroll->resize();
    benefitScroll->gotoTop(true);
}
