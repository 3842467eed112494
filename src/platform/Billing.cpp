#include "platform/Billing.h"

#include <nlohmann/json.hpp>
#include <optional>

#include "platform/Clock.h"
#include "platform/Http.h"

Billing::Events Billing::events;

namespace {

std::string store; ///< empty: there is none

using Json = nlohmann::json;

void ask(const std::string& question, std::function<void(const std::optional<Json>&)> answered)
{
    if (store.empty()) return Clock::later([answered] { answered(std::nullopt); }, 0);
    Http::get(store + question, [answered](const HttpAnswer& answer) {
        const Json values = Json::parse(answer.body, nullptr, false);
        answered(answer.ok && !values.is_discarded() ? std::optional(values) : std::nullopt);
    });
}

std::vector<Billing::Purchase> purchasesOf(const Json& answer)
{
    std::vector<Billing::Purchase> purchases;
    for (const Json& purchase : answer)
        purchases.push_back({purchase.value("record", ""), purchase.value("signature", "")});
    return purchases;
}

} // namespace

void Billing::start(const std::string&, const std::string& address)
{
    store = address;
}

void Billing::purchase(const std::string& product)
{
    constexpr const char* no_store = "3";
    ask("/buy?product=" + product, [](const std::optional<Json>& answer) {
        answer && answer->is_array() ? events.purchased(purchasesOf(*answer))
                                     : events.failed(no_store, "the store does not answer");
    });
}

void Billing::loadInventory()
{
    ask("/owned", [](const std::optional<Json>& answer) {
        if (answer && answer->is_array()) events.purchased(purchasesOf(*answer));
    });
}

void Billing::consume(const std::string& product)
{
    ask("/consume?product=" + product, [](const std::optional<Json>&) {});
}

void Billing::loadPrices(const std::vector<std::string>& products)
{
    std::string list;
    for (const std::string& product : products) list += (list.empty() ? "" : ",") + product;
    ask("/prices?products=" + list, [](const std::optional<Json>& answer) {
        if (answer && answer->is_object()) events.priced(answer->get<std::map<std::string, std::string>>());
    });
}
