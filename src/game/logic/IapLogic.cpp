#include "game/logic/IapLogic.h"

#include <algorithm>
#include <deque>
#include <set>

#include "game/Config.h"
#include "game/Setting.h"
#include "game/Ui.h"
#include "game/common/InterDevice.h"
#include "game/common/SoundControl.h"
#include "game/control/MessageControl.h"
#include "game/control/SOControl.h"
#include "game/data/Changes.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/data/constant/ConstMessage.h"
#include "game/logic/Action.h"
#include "game/logic/CashLogic.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "lib/NumUtil.h"
#include "lib/StringUtil.h"
#include "platform/Clock.h"
#include "platform/Http.h"

std::map<std::string, IapLogic::Product> IapLogic::iap_map, IapLogic::iap_code_map;
std::vector<IapLogic::Product> IapLogic::iap_cash_list;
Updater IapLogic::premium_bought;

namespace {

/// A purchase that the game server has to credit.
struct Sale {
    SOControl::Receipt receipt;
    /// Whether the receipt has just arrived from the store. False for a receipt that the client saved before a restart.
    bool is_from_store = true;
};

/// A message about a credited purchase.
struct Thanks {
    std::string words;
    int gold = 0;
    bool is_velloc = false; ///< whether the message is about Velloc, the streaming platform's currency
};

IapLogic::Product curr_iap;      ///< the last purchase since the login, until it is credited
bool has_begun_purchase = false; ///< since the login
std::deque<Sale> sales;
std::set<std::string> told; ///< receipts that were announced to the player
std::deque<Thanks> thanks;  ///< messages that the player hasn't closed yet
Clock::Timer patience;      ///< time-out of the store; pending while the loading cover is shown
const PlayerScoped of_player(curr_iap, has_begun_purchase, sales, told, thanks, patience);
const ServerScoped of_server(IapLogic::iap_map, IapLogic::iap_code_map, IapLogic::iap_cash_list);

/// The calls to a provider's store.
struct Store {
    Updater* check = nullptr;                   ///< asks the store to report purchases that weren't credited
    UpdaterOf<std::string>* credited = nullptr; ///< tells the store that a purchase was credited
    const char* receipt = "data";               ///< element of the game server's answer that identifies the purchase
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

/// Saves how much gold (`Player::cash`) the player had before the latest purchases. If the player quits now, a message
/// after the next login tells them how much gold they have bought.
void keepUntold()
{
    int cash = GameData::player->cash;
    for (const Thanks& unread : thanks) cash -= unread.gold;
    const bool is_all_told = sales.empty() && thanks.empty();
    SOControl::setCashBeforePurchase(is_all_told ? std::optional<int>() : cash);
}

void showThanks()
{
    const auto read = [] {
        if (!thanks.empty()) thanks.pop_front();
        keepUntold();
        if (!thanks.empty()) showThanks();
    };
    const Thanks& next = thanks.front();
    if (next.is_velloc)
        ui().tellVelloc(next.words, read);
    else
        ui().tell(next.words, read);
}

/// Announces a purchase. The edition for the streaming platform shows the messages in popups, one after another. In
/// the other editions, a character speaks the messages: the treasurer.
void thank(const Thanks& more)
{
    thanks.push_back(more);
    keepUntold();
    if (Setting::IS_OSTREL) {
        if (thanks.size() == 1) showThanks();
        return;
    }
    ui().speak(CashLogic::treasurer, {more.words}, [] {
        if (!thanks.empty()) thanks.pop_front();
        keepUntold();
    });
}

void tellGain(int gain, bool is_premium)
{
    if (gain <= 0) return;
    SoundControl::play("get_some");
    const char* words = Setting::IS_OSTREL ? (is_premium ? "UI_IAP_LOGIC_TEXT_PREMIUM_GOLD" : "UI_IAP_LOGIC_TEXT_GOLD")
                        : is_premium       ? "UI_IAP_LOGIC_TEXT_SIMPLE_POPUP_IAP_PREMIUM_REWARD"
                                           : "UI_IAP_LOGIC_TEXT_SIMPLE_POPUP_IAP_GODL_REWARD";
    thank({.words = L::g(words, gain), .gold = gain});
}

void tellGift()
{
    const auto tell = [] {
        if (ClanData::myClan) thank({.words = L::g("UI_IAP_LOGIC_TEXT_GIFT", ClanData::myClan->name)});
    };
    if (ClanData::myClan) return tell();
    Question("ostrel/ClanData").withoutCover().send(tell); // the login doesn't load the clan
}

void tellVelloc(int velloc)
{
    const bool is_hidden = Setting::IS_IOS && Value::getInt("ValueVellocView") <= 0;
    if (velloc > 0 && Setting::IS_OSTREL && !is_hidden)
        thank({.words = L::g("UI_IAP_LOGIC_TEXT_VELLOC", velloc), .is_velloc = true});
}

/// Returns the product that an answer is about. If the answer doesn't contain the product's code, assumes the last
/// purchase.
IapLogic::Product productOf(const Answer& answer)
{
    const auto named = IapLogic::iap_code_map.find(answer.text("data"));
    return named == IapLogic::iap_code_map.end() ? curr_iap : named->second;
}

/// Tells the player what they have received for a credited purchase. `before` is the gold that they had before the
/// purchase was credited. If a receipt is sent twice, its gifts are announced only once.
void tellPurchase(const IapLogic::Product& product, bool is_of_this_run, int before)
{
    CashLogic::reqPremiumOnly(); // also loads the total of all purchases
    const bool is_premium =
        is_of_this_run && (product->key == Config::PREMIUM_KEY || product->key == Config::PREMIUM2_KEY);
    const bool is_news = told.insert(sales.front().receipt.data).second && product;
    if (is_news && product->type == IapLogic::gift_pack) tellGift();
    tellGain(GameData::player->cash - before, is_premium);
    if (is_news) tellVelloc(product->velloc);
    if (is_premium) IapLogic::premium_bought.update();
}

void creditNext();

void goOn()
{
    sales.pop_front();
    if (!sales.empty()) creditNext();
}

void credited(const Answer& answer, int before)
{
    const std::string& provider = GameData::prop.provider;
    const Store store = storeOf(provider);
    if (store.credited && sales.front().is_from_store) store.credited->update(answer.text(store.receipt));

    const auto product = productOf(answer);
    const bool is_of_this_run = product && curr_iap && product->code == curr_iap->code;
    if (is_of_this_run) curr_iap.reset();
    if (is_of_this_run && provider != "dev" && provider != "web") {
        InterDevice::call_tapjoy_track_purchase.update(product->key, product->money);
        InterDevice::call_google_analytics_send_commerceActionTracker.update(product->key, product->code);
    }
    const auto finish = [=] {
        tellPurchase(product, is_of_this_run, before);
        goOn();
        keepUntold();
    };
    if (answer.child("player")) return finish();
    // The answer doesn't contain the player's new amount of gold, so load it. If the server refuses, the purchase is
    // announced after the next login.
    Question("player/PlayerInfo").hidingRefusals().whenRefused(goOn).send(finish);
}

/// Handles a refused purchase. The store keeps the purchase and reports it again after the next login.
void refused(const Answer& answer)
{
    if (sales.front().is_from_store)
        ui().tell(ConstMessage::getMessage(answer.child("message").text()) + "\n" +
                  L::g("UI_POP_UP_PAY_TEXT_MSG_PAY_FAIL"));
    goOn();
    keepUntold();
}

/// Sends the next purchase to the game server. No purchase is lost if the client is closed: the store reports the
/// purchase again until it is credited, and the server credits each receipt only once. Purchases are sent one after
/// another, because answers in the wrong order would restore an older state.
void creditNext()
{
    const SOControl::Receipt& receipt = sales.front().receipt;
    Action request("iap/doIap");
    request.with("provider", GameData::prop.provider).with("data", receipt.data);
    if (!receipt.signature.empty()) request.with("extra_data", receipt.signature);
    if (sales.front().is_from_store)
        request.ifLost(Retry::Always);
    else
        request.withoutCover().ifLost(goOn);
    const auto before = request.stateBefore([] { return GameData::player->cash; });
    request.mustHold("player " + std::string(storeOf(GameData::prop.provider).receipt))
        .unchecked()
        .whenSent([receipt] {
            keepUntold();
            SOControl::setLastReceipt(receipt);
        })
        .send([before](const Answer& answer) {
            if (MessageControl::refuses(answer))
                refused(answer);
            else
                credited(answer, *before);
        });
}

void credit(const Sale& sale)
{
    sales.push_back(sale);
    if (sales.size() == 1) creditNext();
}

/// Completes a purchase that was interrupted because the client was closed.
void tellInterrupted()
{
    const auto before = SOControl::getCashBeforePurchase();
    const SOControl::Receipt last = SOControl::getLastReceipt();
    if (!before) told.insert(last.data);
    if (before) tellGain(GameData::player->cash - *before, false); // says nothing if the gold hasn't increased
    if (!before || last.data.empty()) return keepUntold();
    // Send the receipt again, in case the server hasn't received it. The server credits each receipt only once.
    credit({last, false});
}

void askForUncredited()
{
    if (const Store store = storeOf(GameData::prop.provider); store.check) store.check->update();
}

/// Hides the loading cover if the store doesn't answer in time. While a network request is in flight, its own time-out
/// applies.
void waitForStore()
{
    constexpr double longest = 60'000;

    patience = Clock::after(longest, [] {
        if (Http::active()) return waitForStore();
        ui().removeLoading();
        ui().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_NO_ANSWER"));
        askForUncredited();
    });
}

/// Tells the player about a failed purchase, after a short delay. The store may have failed after the payment, so the
/// client first asks the store for purchases that weren't credited. If the store reports one before the delay ends, the
/// purchase didn't fail, and no message appears.
void tellFailure(const std::string& code)
{
    constexpr double hesitation = 2'000;

    ui().addLoading();
    patience = Clock::after(hesitation, [code] {
        ui().removeLoading();
        ui().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_PAY_FAIL") + " (" + code + ")");
    });
    askForUncredited();
}

void purchaseAnswered(const std::string& status, const std::string& value, const std::string& extra)
{
    constexpr const char *cancelled = "-1005", *nothing_to_say = "0", *purse_is_empty = "-1020";
    if (patience.pending()) ui().removeLoading();
    patience.cancel();
    // Without a player, the store reports the purchase again after the login.
    if (status == "success" && GameData::player) credit({{value, extra}});
    if (status == "cancel" && has_begun_purchase) ui().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_CALL_CANCEL"));
    if (status != "error" || value == nothing_to_say) return;
    if (value == cancelled) return ui().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_PAY_CANCEL"));
    if (value == purse_is_empty) return ui().tell(L::g("UI_POP_UP_PAY_TEXT_MSG_PURSE_IS_EMPTY"));
    tellFailure(value);
}

} // namespace

void IapLogic::setIapXml(const Element& answer)
{
    const auto known = std::exchange(iap_code_map, {});
    iap_map.clear();
    iap_cash_list.clear();
    const Element products = answer.child("iap_list");
    if (!products) return;

    for (const Element& element : products.children("iap")) {
        const auto product = makeRecord<Iap>(element);
        // A login that renews the session must not make the prices disappear until the store has sent them again.
        if (const auto same = known.find(product->code); same != known.end())
            product->displayMoney = same->second->displayMoney;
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
    constexpr double cents = 100;

    if (!product.displayMoney.empty()) return product.displayMoney;
    if (GameData::prop.provider == "googleplay") return "ERROR"; // only the store knows the price
    if (!Setting::IS_IOS) return "₩" + StringUtil::commaInt(product.money);
    return "$" + NumUtil::fixed(product.money / cents, 2);
}

void IapLogic::checkConsume()
{
    tellInterrupted();
    askForUncredited();
}

/// Buys a product. Asks the player for confirmation only if the game uses the store at `STORE_URL`, because the
/// device's own store asks by itself.
void IapLogic::buy(const Product& product, Then<> agreed)
{
    const auto goOn = [product, agreed] {
        purchase(product);
        agreed();
    };
    if (Setting::STORE_URL.empty()) return goOn();
    ui().ask(L::g("UI_POP_UP_PAY_TEXT_DECIDE_POPUP_BUY", product->title, priceOf(*product)), goOn);
}

void IapLogic::purchase(const Product& product)
{
    has_begun_purchase = true;
    curr_iap = product;
    if (!patience.pending()) ui().addLoading();
    waitForStore();
    InterDevice::call_purchase.update(product->code, product->money, GameData::player ? GameData::player->id : 0);
}
