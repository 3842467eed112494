#include "game/display/popup/main/OstrelPaymentPopup.h"

#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/display/Slot/PaymentSlot.h"

const Announce<OstrelPaymentPopup> announced{{.key = "ostrel_payment"}};

void OstrelPaymentPopup::onCreated()
{
    changes_ = GameData::player_updater.watch([this] { showPacks(); });
}

void OstrelPaymentPopup::onActivated()
{
    part<TextField>("text_bj_name").setText(ClanData::myClan ? ClanData::myClan->name : "");
    showPacks();
    list.toTop();
}

void OstrelPaymentPopup::showPacks()
{
    list.fill(IapLogic::iap_cash_list, &PaymentSlot::Build);
}
