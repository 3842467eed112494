/*
 * Shows one product and starts its purchase on a tap. `Build` stores the product and must run
 * before `Update` or a tap, which both use `pack_`.
 */
#include "game/display/Slot/PaymentSlot.h"

#include <algorithm>

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/onTap.h"

const Announce<PaymentSlot> announced;

namespace {

constexpr int packs = 6;

} // namespace

PaymentSlot::PaymentSlot(const ArtNode& art) : Clip(art)
{
    // `buy` is virtual and called at the time of the tap, so the version of a derived class runs.
    onTap(part("instBtn.btn"), "btn_click1", [this] { buy(); });
}

void PaymentSlot::Build(const IapLogic::Product& pack)
{
    pack_ = pack;
    // A `seq` outside the range takes the nearest picture: 0 shows "gold-1", 9 shows "gold-6".
    instPicture.setLook("gold-" + std::to_string(std::clamp(pack->seq, 1, packs)));
    text_desc1.setText(pack->title);
    text_desc2.setText(pack->sub_title);
    text_desc3.setText(pack->desc);
    Update();
}

void PaymentSlot::Update()
{
    instEvent.visible = isFirstPurchase(packs);
    lbl_text_money.setText(IapLogic::priceOf(*pack_));
}

bool PaymentSlot::isFirstPurchase(int packs_with_bonus) const
{
    const std::string& bought = GameData::player->first_cash;
    // `first_cash` has one character per pack, beginning with `seq` 1. With "10", pack 1 has been
    // bought; pack 2 has not, and neither has pack 3, which lies past the end.
    const auto place = std::size_t(pack_->seq - 1);
    return pack_->seq >= 1 && pack_->seq <= packs_with_bonus && (place >= bought.size() || bought[place] == '0');
}

void PaymentSlot::buy() const
{
    IapLogic::buy(pack_, [] { GameView::unloadPopupByKey("premium_new"); });
}
