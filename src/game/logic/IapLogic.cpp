#include "game/logic/IapLogic.h"

#include <algorithm>
#include <deque>

#include "game/Config.h"
#include "game/Door.h"
#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/SoundControl.h"
#include "game/control/MessageControl.h"
#include "game/control/SOControl.h"
#include "game/data/Changes.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "game/logic/CashLogic.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/Clock.h"
#include "platform/Http.h"

std::map<std::string, IapLogic::Product> IapLogic::iap_map, IapLogic::iap_code_map;
std::vector<IapLogic::Product> IapLogic::iap_cash_list;
Updater IapLogic::premium_bought;

namespace {

IapLogic::Product curr_iap; ///< bought in this run and not credited yet
int velloc = 0;
bool call_cancel = false;                                 ///< the player has bought something in this run
std::deque<std::pair<std::string, std::string>> receipts; ///< to be credited, with their signatures
Clock::Timer patience;           ///< pending while the player waits for the store, under the spinner
std::vector<std::string> thanks; ///< that the player has not read to the end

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
        for (const char* name : {"googleplay", "googleplay_alpha", "mirrin_googleplay", "ostrel_googleplay", "naver",
                                 "tstore", "olleh", "lgu"})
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
    Changes::mark();
}

void viewVelloc()
{
    const int gained = std::exchange(velloc, 0);
    if (gained > 0) door().tellVelloc(L::g("UI_IAP_LOGIC_TEXT_VELLOC", gained));
}

/// What the player had before the purchases that he has not been thanked for. The next start tells him the difference.
void keepUntold()
{
    const Player& player = *GameData::player;
    if (thanks.empty())
        SOControl::setCashBeforePurchase(player.id, receipts.empty() ? std::optional<int>() : player.cash);
}

/// Says what the purchase has brought.
void tellGain(int gain, bool is_premium)
{
    if (gain <= 0) return;
    SoundControl::play("get_some");
    if (!Setting::IS_OSTREL) {
        thanks.push_back(L::g(is_premium ? "UI_IAP_LOGIC_TEXT_SIMPLE_POPUP_IAP_PREMIUM_REWARD"
                                         : "UI_IAP_LOGIC_TEXT_SIMPLE_POPUP_IAP_GODL_REWARD",
                              StringUtil::commaInt(gain)));
        return door().speak(CashLogic::treasurer, thanks, [] {
            thanks.clear();
            keepUntold();
        });
    }
    const bool hides_velloc = Setting::IS_IOS && Value::getInt("ValueVellocView") <= 0;
    door().tell(
        L::g(is_premium ? "UI_IAP_LOGIC_TEXT_PREMIUM_GOLD" : "UI_IAP_LOGIC_TEXT_GOLD", StringUtil::commaInt(gain)),
        hides_velloc ? std::function<void()>() : viewVelloc);
}

/// Of several purchases that are credited at once, each answer names its own, unless the store knows them by other
/// numbers.
IapLogic::Product productOf(const Answer& answer)
{
    const auto named = IapLogic::iap_code_map.find(answer.text("data"));
    return named == IapLogic::iap_code_map.end() ? curr_iap : named->second;
}

/// The answer says what the player has. What others have asked meanwhile may have brought the gold already: it is told
/// as what he has more than `before`.
void applyPurchase(const IapLogic::Product& product, const Answer& answer, int before)
{
    GameData::update(answer);
    CashLogic::reqPremiumOnly(); // how much all purchases make together
    velloc = product ? product->velloc : 0;
    const bool is_premium = product && (product->key == Config::PREMIUM_KEY || product->key == Config::PREMIUM2_KEY);
    if (product && product->type == IapLogic::gift_pack && ClanData::myClan)
        door().tell(L::g("UI_IAP_LOGIC_TEXT_GIFT", ClanData::myClan->name), viewVelloc);
    tellGain(GameData::player->cash - before, is_premium);
    if (is_premium) IapLogic::premium_bought.update();
}

void credited(const Answer& answer, int before, const std::function<void()>& done)
{
    const std::string& provider = GameData::prop.provider;
    const Store store = storeOf(provider);
    if (store.credited) store.credited->update(answer.text(store.receipt));

    const auto product = productOf(answer) == curr_iap ? std::exchange(curr_iap, nullptr) : nullptr;
    if (product && provider != "dev" && provider != "web") {
        InterDevice::call_tapjoy_track_purchase.update(product->key, product->money);
        InterDevice::call_google_analytics_send_commerceActionTracker.update(product->key, product->code);
    }
    const auto apply = [product, before, done](const Answer& answer) {
        applyPurchase(product, answer, before);
        done();
    };
    answer.child("player") ? apply(answer) : Question("player/PlayerInfo").send(apply);
}

/// Whatever becomes of this client, the store reports what is paid until it is credited, the server credits a receipt
/// once, and the next login tells what the player has not heard. One after the other: an answer that overtook another
/// would be followed by an older state.
void creditNext()
{
    const auto& [receipt, signature] = receipts.front();
    keepUntold();
    Action request("iap/doIap");
    request.with("provider", GameData::prop.provider).with("data", receipt);
    if (!signature.empty()) request.with("extra_data", signature);
    const std::string receipt_element = storeOf(GameData::prop.provider).receipt;
    request.mustHold("player " + receipt_element)
        .knownByContent()
        .unchecked()
        .send([before = GameData::player->cash](const Answer& answer) {
            const auto next = [] {
                receipts.pop_front();
                receipts.empty() ? keepUntold() : creditNext();
            };
            MessageControl::checkMessage(answer) ? credited(answer, before, next) : next();
        });
}

void credit(const std::string& receipt, const std::string& signature)
{
    if (!GameData::player) return; // it is reported again after the login
    receipts.emplace_back(receipt, signature);
    if (receipts.size() == 1) creditNext();
}

/// The last run may have ended after the server had credited a purchase, and before the player knew.
void tellInterrupted()
{
    const auto before = SOControl::getCashBeforePurchase(GameData::player->id);
    if (before) tellGain(GameData::player->cash - *before, false);
    keepUntold();
}

void askForUncredited()
{
    if (const Store store = storeOf(GameData::prop.provider); store.check) store.check->update();
}

/// A store that is asked over the network has its limits there.
void waitForStore()
{
    constexpr double longest = 60'000;

    patience = Clock::after(longest, [] {
        if (Http::active()) return waitForStore();
        door().removeLoading();
        door().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_NO_ANSWER"));
        askForUncredited();
    });
}

/// The store may have sold it, and failed afterwards: the bad news waits for what it says when it is asked again.
void tellFailure(const std::string& code)
{
    constexpr double hesitation = 2'000;

    door().addLoading();
    patience = Clock::after(hesitation, [code] {
        door().removeLoading();
        door().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_PAY_FAIL") + " (" + code + ")");
    });
    askForUncredited();
}

void purchaseAnswered(const std::string& status, const std::string& value, const std::string& extra)
{
    constexpr const char *cancelled = "-1005", *nothing_to_say = "0", *purse_is_empty = "-1020";
    if (patience.pending()) door().removeLoading();
    patience.cancel();
    if (status == "success") credit(value, extra);
    if (status == "cancel" && call_cancel) door().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_CALL_CANCEL"));
    if (status != "error" || value == nothing_to_say) return;
    if (value == cancelled) return door().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_PAY_CANCEL"));
    if (value == purse_is_empty) return door().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_PURSE_IS_EMPTY"));
    tellFailure(value);
}

} // namespace

void IapLogic::setIapXml(const Element& answer)
{
    receipts.clear();
    thanks.clear();
    iap_map.clear();
    iap_code_map.clear();
    iap_cash_list.clear();
    const Element products = answer.child("iap_list");
    if (!products) return;

    for (const Element& element : products.children("iap")) {
        const auto product = makeRecord<Iap>(element);
        InterDevice::call_google_analytics_set_objectIap.update(product->key, product->code);
        iap_map[product->key] = iap_code_map[product->code] = product;
        const bool is_gift = product->type == gift_pack && Setting::IS_OSTREL && !Setting::IS_IOS;
        if (product->type == currency_pack || is_gift) iap_cash_list.push_back(product);
    }
    std::stable_sort(iap_cash_list.begin(), iap_cash_list.end(),
                     [](const auto& a, const auto& b) { return a->order < b->order; });

    InterDevice::back_purchase.unregister(purchaseAnswered);
    InterDevice::back_purchase.register_(purchaseAnswered);
    askPrices();
}

void IapLogic::askPrices()
{
    InterDevice::Texts codes;
    for (const auto& [code, product] : iap_code_map) codes.push_back(code);
    auto& answers = Setting::IS_IOS ? InterDevice::back_apple_item_details : InterDevice::back_android_item_details;
    answers.unregister(setPrices);
    answers.register_(setPrices);
    (Setting::IS_IOS ? InterDevice::call_apple_item_details : InterDevice::call_android_item_details).update(codes);
}

std::string IapLogic::priceOf(const Iap& product)
{
    constexpr int cents = 100;

    if (!product.displayMoney.empty()) return product.displayMoney;
    if (GameData::prop.provider == "googleplay") return "ERROR"; // only the store knows what it takes
    if (!Setting::IS_IOS) return "₩" + StringUtil::commaInt(product.money);
    const std::string rest = std::to_string(cents + product.money % cents).substr(1);
    return "$" + StringUtil::commaInt(product.money / cents) + "." + rest;
}

void IapLogic::checkConsume()
{
    tellInterrupted();
    askForUncredited();
}

/// A device's own store asks before it sells. One that stands beside it leaves that to the client.
void IapLogic::buy(const Product& product, Then<> agreed)
{
    const auto goOn = [product, agreed] {
        purchase(product);
        agreed();
    };
    if (Setting::STORE_URL.empty()) return goOn();
    door().ask(L::g("UI_POP_UP_PAY_TEXT_DECIDE_POPUP_BUY", product->title, priceOf(*product)), goOn);
}

void IapLogic::purchase(const Product& product)
{
    call_cancel = true;
    curr_iap = product;
    if (!patience.pending()) door().addLoading();
    waitForStore();
    InterDevice::call_purchase.update(product->code, product->money, GameData::player ? GameData::player->id : 0);
}
