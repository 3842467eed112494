/*
 * Routes the game's store calls to `Billing` and the store's reports back to the game. Purchases
 * and errors share the hook `back_purchase`, whose first argument tells them apart, while prices
 * return through the hook of the edition's platform.
 */
#include "game/client/plugin/GoogleNew.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "platform/Billing.h"

namespace {

// The store needs only the product code, so the price and the player id that the hook passes are
// ignored.
void purchase(const std::string& product, int, int)
{
    Billing::purchase(product);
}

} // namespace

void GoogleNew::init()
{
    // Set before `Billing::start`, so that a report that arrives during the start already finds
    // its handler.
    Billing::events = {
        [](const std::vector<Billing::Purchase>& purchases) {
            // The store may report several purchases at once, but the game receives them one by
            // one, each with its own signature.
            for (const auto& [record, signature] : purchases)
                InterDevice::back_purchase.update("success", record, signature);
        },
        [](const std::string& code, const std::string& message) {
            InterDevice::back_purchase.update("error", code, message);
        },
        [](const InterDevice::Prices& prices) {
            (Setting::IS_IOS ? InterDevice::back_apple_item_details : InterDevice::back_android_item_details)
                .update(prices);
        },
    };
    Billing::start(Setting::STORE_KEY, Setting::STORE_URL);
    InterDevice::call_purchase.register_(purchase);
    for (Updater* check :
         {&InterDevice::call_google_check, &InterDevice::call_naver2_check, &InterDevice::call_ios_refresh})
        check->register_(Billing::loadInventory);
    for (auto* consume : {&InterDevice::call_google_consume, &InterDevice::call_naver2_consume,
                          &InterDevice::call_ios_finish_transaction})
        consume->register_(Billing::consume);
    for (auto* prices : {&InterDevice::call_android_item_details, &InterDevice::call_apple_item_details})
        prices->register_(Billing::loadPrices);
}
