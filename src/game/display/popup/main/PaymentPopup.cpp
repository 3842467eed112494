#include "game/display/popup/main/PaymentPopup.h"

#include "game/data/GameData.h"

const Announce<PaymentPopup> announced{{.key = "payment", .tracked_as = "결제 화면"}};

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
    list_->Build();
}
