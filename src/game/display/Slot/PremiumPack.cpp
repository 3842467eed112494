/*
 * Shows one of two premium packs and lets the player buy it or collect its gold. A table gives
 * each pack its product key, its fields in `Player` and its text keys, so the same code serves
 * both. `Build` chooses the pack and shows at most one of the two buttons; both buttons act on the
 * pack of the last `Build`. `done` must be set before a purchase or a collection, because calling
 * an empty function throws.
 */
#include "game/display/Slot/PremiumPack.h"

#include "game/Config.h"
#include "game/Setting.h"
#include "game/common/data/ImageResource.h"
#include "game/data/GameData.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/onTap.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/IapLogic.h"
#include "lib/L.h"

const Announce<PremiumPack> announced;

namespace {

/// A premium pack: the fields of `Player` with the state of the pack, and the keys of its texts.
struct Pack {
    // `key` finds the product in `IapLogic::iap_map`; `picture` becomes part of the image's file
    // name.
    const char *key, *picture;
    int Player::*days_left; ///< below 0 if the pack isn't active
    int Player::*reward;    ///< above 0 if today's gold can be collected
    int Player::*cash;      ///< gold per day
    const char *about, *at_once, *each_day, *rule;
};

// `aboutOf` picks a row by its position, so the row of `Premium2` has to stay second.
constexpr Pack packs[] = {{Config::PREMIUM_KEY, "", &Player::premium, &Player::premium_reward, &Player::premiumCash,
                           "UI_PREMIIM_POPUP_TEXT_IMG_TEXT_INFO1", "UI_PREMIIM_POPUP_TEXT_IMG_TEXT_INFO2",
                           "UI_POPUP_PREMIUM_IMAGE_IMG_TEXT_INFO3", "UI_PREMIUM_POPUP_TEXT_IMAGE_TEXT_INFO7"},
                          {Config::PREMIUM2_KEY, "2", &Player::premium2, &Player::premium_reward2,
                           &Player::premiumCash2, "UI_PREMIUM_POPUP_TEXT_IMAGE_TEXT_IMG2_INFO1",
                           "UI_PREMIUM_POPUP_TEXT_IMG_TEXT_IMG2_INFO3", "UI_PREMIUM_POPUP_TEXT_IMG_TEXT_IMG2_INFO4",
                           "UI_PREMIUM_POPUP_TEXT_IMG_TEXT_IMG2_INFO5"}};

const Pack& aboutOf(CashLogic::Tab pack)
{
    // The comparison gives the index 0 or 1, so a tab other than `Premium2` gets the first row.
    return packs[pack == CashLogic::Premium2];
}

/// Returns null if the server doesn't sell the pack.
IapLogic::Product productOf(CashLogic::Tab pack)
{
    const auto product = IapLogic::iap_map.find(aboutOf(pack).key);
    return product == IapLogic::iap_map.end() ? nullptr : product->second;
}

} // namespace

PremiumPack::PremiumPack(const ArtNode& art) : Clip(art)
{
    onTap(collision_pre1, "btn_click1", [this] { buy(); });
    onTap(collision_pre2, "btn_click1", [this] { collect(); });
}

void PremiumPack::Build(CashLogic::Tab pack, const std::string& ending)
{
    pack_ = pack;
    const Pack& about = aboutOf(pack);
    const Player& player = *GameData::player;
    const auto product = productOf(pack);
    // For the second pack on iOS, the name is the `ImagePremium` value followed by "2", "_ios" and
    // `ending`.
    ImageResource::show(instPos, "images",
                        Value::getString("ImagePremium") + about.picture + (Setting::IS_IOS ? "_ios" : "") + ending,
                        "png");
    part<TextField>("lbl_text1").setMarkup(L::g(about.about));
    // An active pack is described even if it isn't sold; the amount is then 0, and the subtitle in
    // the next text is empty.
    part<TextField>("lbl_text2").setText("1. " + L::g(about.at_once, product ? product->cash : 0));
    part<TextField>("lbl_text3")
        .setText("2. " + L::g(about.each_day, player.*about.cash, product ? product->sub_title : ""));
    part<TextField>("lbl_text4").setText("3. " + L::g(about.rule));

    const int days_left = player.*about.days_left;
    const bool is_active = days_left >= 0, waits = player.*about.reward > 0; // `days_left` doesn't contain today
    // `waits` adds 1 while today's gold is there: with 4 in `days_left` the text says 5, and 4
    // once the gold is collected. A value of 0 is still active.
    text_days.setText(is_active ? L::g("UI_PREMIUM_POPUP_TEXT_DAYS_LEFT", days_left + waits) : "");
    // A pack that is neither active nor sold shows no button. The price below relies on this flag,
    // which is true only if `product` isn't null.
    collision_pre1.visible = !is_active && product;
    collision_pre2.visible = is_active;
    text_display_money.setText(collision_pre1.visible ? IapLogic::priceOf(*product) : "");
}

void PremiumPack::buy()
{
    IapLogic::buy(productOf(pack_), whileAlive([this] { done(); }));
}

void PremiumPack::collect() const
{
    // The reward is read at the time of the tap, so gold collected since the last `Build` is
    // noticed.
    if (GameData::player.get()->*aboutOf(pack_).reward <= 0)
        return SimplePopup::load(L::g("UI_POPUP_PREMIUM_TEXT_MSG_ALREADY_REWARDED"));
    done();
    CashLogic::doPremium(pack_, [] { GameView::loadPage("frame"); });
}
