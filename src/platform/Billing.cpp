/*
 * Sends orders and questions to a store over HTTP and reports the results through
 * `Billing::events`. Requests go through `send`, which answers null if there is no store or the
 * request fails, so the callbacks treat both alike. While `consume` requests are unanswered,
 * `purchase` puts products into `wanted`, and the last answer sends them off. `start` sets the
 * address and has to come first.
 */
#include "platform/Billing.h"

#include <utility>

#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Json.h"

#include "platform/Uid.h"

// Its functions are called without a check, so they have to be set before the first request.
Billing::Events Billing::events;

namespace {

std::string store; ///< address of the store; empty if there is no store

int consuming = 0; ///< the number of unanswered requests to consume a purchase

/// Products that the player wants to buy. They wait while `consuming` isn't 0, because the store could confuse the new
/// purchase with the old one.
std::vector<std::string> wanted;

/// Called with the store's answer, or with null if no valid answer arrives.
using Answered = std::function<void(const Json::Value& answer)>;

void send(const std::string& request, const Answered& answered, bool acts)
{
    if (store.empty()) return Clock::later([answered] { answered(nullptr); });
    const auto read = [answered](const HttpAnswer& answer) { answered(answer.ok ? Json::read(answer.body) : nullptr); };
    if (acts)
        Http::act(store + request, Uid::createUID(), read);
    else
        Http::get(store + request, read);
}

void ask(const std::string& question, const Answered& answered)
{
    send(question, answered, false);
}

void act(const std::string& order, const Answered& answered)
{
    send(order, answered, true);
}

std::vector<Billing::Purchase> purchasesOf(const Json::Value& answer)
{
    std::vector<Billing::Purchase> purchases;
    for (const Json::Value& purchase : answer)
        if (purchase.is_object())
            purchases.push_back({Json::text(purchase, "record"), Json::text(purchase, "signature")});
    return purchases;
}

} // namespace

void Billing::start(const std::string&, const std::string& address)
{
    store = address;
    consuming = 0;
    wanted.clear();
}

void Billing::purchase(const std::string& product)
{
    constexpr const char* no_store = "3";

    if (consuming > 0) return wanted.push_back(product);
    act("/buy?product=" + product, [](const Json::Value& answer) {
        if (answer.is_array()) return events.purchased(purchasesOf(answer));
        const std::string code = answer.is_object() ? Json::text(answer, "code") : "";
        // A null answer ends up here too, because it is no object and leaves the code empty.
        if (code.empty()) return events.failed(no_store, "the store does not answer");
        events.failed(code, Json::text(answer, "message"));
    });
}

void Billing::loadInventory()
{
    ask("/owned", [](const Json::Value& answer) {
        // Owned purchases are reported by the same event as new ones; anything but an array is
        // dropped silently.
        if (answer.is_array()) events.purchased(purchasesOf(answer));
    });
}

void Billing::consume(const std::string& bought)
{
    ++consuming;
    act("/consume?product=" + bought, [](const Json::Value&) {
        // Any answer counts, even null, so a failed request doesn't hold back the waiting
        // products. Of two open requests, the first answer leaves 1 and returns; the second
        // reaches 0 and goes on.
        if (--consuming > 0) return;
        // `wanted` is emptied before the loop, so a product that `purchase` puts back into it
        // can't disturb the iteration.
        for (const std::string& next : std::exchange(wanted, {})) purchase(next);
    });
}

void Billing::loadPrices(const std::vector<std::string>& products)
{
    std::string list;
    for (const std::string& product : products) list += (list.empty() ? "" : ",") + product;
    ask("/prices?products=" + list, [](const Json::Value& answer) {
        if (!answer.is_object()) return;
        std::map<std::string, std::string> prices;
        for (const auto& [product, price] : answer.items())
            if (price.is_string()) prices[product] = price.get<std::string>();
        events.priced(prices);
    });
}
