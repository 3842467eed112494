#include "game/client/plugin/GoogleNew.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "platform/Billing.h"

namespace {

void purchase(const std::string& product, int, int)
{
    Billing::purchase(product);
}

} // namespace

void GoogleNew::init()
{
    Billing::events = {
        [](const std::vector<Billing::Purchase>& purchases) {
            for (const auto& [record, signature] : purchases)
                InterDevice::back_purchase.update("success", record, signature);
        },
        [](const std::string& code, const std::string& message) {
            InterDevice::back_purchase.update("error", code, message);
        },
        [](const InterDevice::Prices& prices) { InterDevice::back_android_item_details.update(prices); },
    };
    Billing::start(Setting::STORE_KEY, Setting::STORE_URL);
    InterDevice::call_purchase.register_(purchase);
    InterDevice::call_google_check.register_(Billing::loadInventory);
    InterDevice::call_google_consume.register_(Billing::consume);
    InterDevice::call_android_item_details.register_(Billing::loadPrices);
}
