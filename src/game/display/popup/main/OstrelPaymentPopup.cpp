#include "game/display/popup/main/OstrelPaymentPopup.h"

#include "game/data/ClanData.h"
#include "game/data/GameData.h"

const Announce<OstrelPaymentPopup> announced{{.key = "ostrel_payment"}};

namespace {

constexpr int view_width = 1044, view_height = 455, bar_top = 130, bar_length = 455;

} // namespace

void OstrelPaymentPopup::onCreated()
{
    list_->setNewBarPos(bar_top, bar_length);
    list_->init(view_width, view_height, true, &part<Clip>("bar"));
    part<Clip>("instPos").add(list_);
    changes_ = GameData::player_updater.watch({list_.get(), &PaymentList::Update});
}

void OstrelPaymentPopup::onActivated()
{
    part<TextField>("text_bj_name").setText(ClanData::myClan ? ClanData::myClan->name : "");
    list_->Build();
}
