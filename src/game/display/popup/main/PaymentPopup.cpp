#include "game/display/popup/main/PaymentPopup.h"

#include "game/common/InterDevice.h"
#include "game/data/GameData.h"

const Announce<PaymentPopup> announced{{.key = "payment"}};

namespace {

constexpr int view_width = 940, view_height = 364, bar_top = 96, bar_length = 364;

} // namespace

void PaymentPopup::onCreated()
{
    list_->setNewBarPos(bar_top, bar_length);
    list_->init(view_width, view_height, true, &part<Clip>("bar"));
    part<Clip>("instPos").add(list_);
    changes_ = GameData::player_updater.watch({list_.get(), &PaymentList::Update});
}

void PaymentPopup::onActivated()
{
    InterDevice::call_google_analytics_send_tracker.update("결제 화면");
    list_->Build();
}
