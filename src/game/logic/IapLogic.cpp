#include "game/logic/IapLogic.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/SoundControl.h"
#include "game/data/GameData.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/display/Config.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/Action.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"

std::map<std::string, IapLogic::Product> IapLogic::iap_map, IapLogic::iap_code_map;
std::vector<IapLogic::Product> IapLogic::iap_cash_list;

namespace {

constexpr int currency_pack = 1, gift_pack = 4;
constexpr int treasurer = 278; ///< the hero who tells what was gained

IapLogic::Product curr_iap; ///< bought in this run and not credited yet
int velloc = 0;
bool call_cancel = false; ///< the player has bought something in this run

/// How a provider's store is spoken to.
struct Store {
    Updater* check = nullptr;                   ///< reports what was paid and not credited
    UpdaterOf<std::string>* credited = nullptr; ///< forgets a purchase
    const char* receipt = "data";               ///< the answer's element that names it
};

Store storeOf(const std::string& provider)
{
    static const std::map<std::string, Store> stores = [] {
        const Store google{&InterDevice::call_google_check, &InterDevice::call_google_consume};
        const Store apple{&InterDevice::call_ios_refresh, &InterDevice::call_ios_finish_transaction, "uid"};
        std::map<std::string, Store> all;
        for (const char* name : {"googleplay", "googleplay_alpha", "mirrin_googleplay", "ostrel_googleplay"})
            all[name] = google;
        for (const char* name : {"ostrel_ios", "mirrin_ios", "ios_dev", "ios"}) all[name] = apple;
        all["mirrin_naver"] = {&InterDevice::call_naver2_check, &InterDevice::call_naver2_consume, "uid"};
        return all;
    }();
    const auto store = stores.find(provider);
    return store == stores.end() ? Store() : store->second;
}

void setPrices(const InterDevice::Prices& prices)
{
    InterDevice::back_android_item_details.unregister(setPrices);
    InterDevice::back_apple_item_details.unregister(setPrices);
    for (const auto& [code, price] : prices)
        if (const auto product = IapLogic::iap_code_map.find(code); product != IapLogic::iap_code_map.end())
            product->second->displayMoney = price;
}

void viewVelloc()
{
    const int gained = std::exchange(velloc, 0);
    if (gained > 0) GameView::loadPopup("vell", "벨록 " + std::to_string(gained) + "개를 획득하였습니다.");
}

/// Says what the purchase has brought.
void tellGain(int gain, bool is_premium)
{
    if (gain <= 0) return;
    SoundControl::play("get_some");
    const std::string amount = std::to_string(gain);
    if (!Setting::IS_OSTREL) {
        const char* key = is_premium ? "UI_IAP_LOGIC_TEXT_SIMPLE_POPUP_IAP_PREMIUM_REWARD"
                                     : "UI_IAP_LOGIC_TEXT_SIMPLE_POPUP_IAP_GODL_REWARD";
        return LevelupDialogPage::load(treasurer, {L::g(key, gain)});
    }
    const bool hides_velloc = Setting::IS_IOS && Value::getInt("ValueVellocView") <= 0;
    SimplePopup::load(is_premium ? "프리미엄 결제 보너스로 " + amount +
                                       "금화를 획득하였습니다.\n보상획득 버튼을 통해 일일보상을 획득하세요."
                                 : "[금화 " + amount + "] 추가 되었습니다",
                      hides_velloc ? std::function<void()>() : viewVelloc);
}

void credited(const Answer& answer)
{
    const std::string& provider = GameData::prop.provider;
    const Store store = storeOf(provider);
    if (store.credited) store.credited->update(answer.text(store.receipt));

    const auto product = std::exchange(curr_iap, nullptr);
    if (product && provider != "dev" && provider != "web") {
        InterDevice::call_tapjoy_track_purchase.update(product->key, product->money);
        InterDevice::call_google_analytics_send_commerceActionTracker.update(product->key, product->code);
    }
    const int before = GameData::player ? GameData::player->cash : 0;
    GameData::updatePlayer(answer);
    velloc = product ? product->velloc : 0;
    const bool is_premium = product && (product->key == Config::PREMIUM_KEY || product->key == Config::PREMIUM2_KEY);
    if (GameData::player) tellGain(GameData::player->cash - before, is_premium);
    if (GameData::player && answer.child("premium_list")) GameData::player->updatePremium(answer);
    if (is_premium) GameView::loadPage("frame");
}

void purchaseAnswered(const std::string& status, const std::string& value, const std::string& extra)
{
    constexpr const char *cancelled = "-1005", *nothing_to_say = "0";
    GameView::removeLoading();
    if (status == "success") {
        Action request("iap/doIap");
        request.with("provider", GameData::prop.provider).with("data", value);
        if (!extra.empty()) request.with("extra_data", extra);
        request.send(credited);
    }
    if (status == "cancel" && call_cancel) SimplePopup::load(L::g("UI_POP_UP_PAY_TEXT_MSG_CALL_CANCEL"));
    if (status != "error" || value == nothing_to_say) return;
    SimplePopup::load(value == cancelled ? L::g("UI_POP_UP_PAY_TEXT_MSG_PAY_CANCEL")
                                         : L::g("UI_POP_UP_PAY_TEXT_MSG_PAY_FAIL") + " (" + value + ")");
}

} // namespace

void IapLogic::setIapXml(const Element& answer)
{
    iap_map.clear();
    iap_code_map.clear();
    iap_cash_list.clear();
    const Element products = answer.child("iap_list");
    if (!products) return;

    InterDevice::Texts codes;
    for (const Element& element : products.children("iap")) {
        const auto product = makeRecord<Iap>(element);
        InterDevice::call_google_analytics_set_objectIap.update(product->key, product->code);
        iap_map[product->key] = iap_code_map[product->code] = product;
        codes.push_back(product->code);
        const bool is_gift = product->type == gift_pack && Setting::IS_OSTREL && !Setting::IS_IOS;
        if (product->type == currency_pack || is_gift) iap_cash_list.push_back(product);
    }
    std::stable_sort(iap_cash_list.begin(), iap_cash_list.end(),
                     [](const auto& a, const auto& b) { return a->order < b->order; });

    InterDevice::back_purchase.unregister(purchaseAnswered);
    InterDevice::back_purchase.register_(purchaseAnswered);
    (Setting::IS_IOS ? InterDevice::back_apple_item_details : InterDevice::back_android_item_details)
        .register_(setPrices);
    (Setting::IS_IOS ? InterDevice::call_apple_item_details : InterDevice::call_android_item_details).update(codes);
}

void IapLogic::checkConsume()
{
    if (const Store store = storeOf(GameData::prop.provider); store.check) store.check->update();
}

void IapLogic::purchase(const Product& product)
{
    call_cancel = true;
    curr_iap = product;
    GameView::addLoading();
    InterDevice::call_purchase.update(product->code, product->money, GameData::player ? GameData::player->id : 0);
}
