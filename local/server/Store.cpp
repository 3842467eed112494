/*
 * Plays a mobile store for one player and answers in JSON. A purchase is a record in the player's
 * world: "buy" takes its price from the purse and adds it, "consume" marks it but keeps it, and
 * `purchaseOf()` finds it again by the order number in its receipt. Until it is consumed, the same
 * product can't be bought again.
 */
#include "Store.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "Editions.h"
#include "Tables.h"

namespace {

using nlohmann::json;

// The inner record is sent as text, not as a nested object. `purchaseOf()` expects this inner
// text, because it looks for `orderId` at the top level.
json receiptOf(const Record& purchase)
{
    const json record = {{"orderId", purchase["order"].text()}, {"productId", purchase["product"].text()}};
    return {{"record", record.dump()}, {"signature", "sold by the local store"}};
}

json failure(int code, const char* message)
{
    return {{"code", std::to_string(code)}, {"message", message}};
}

/// Returns the record with the player's simulated money. Adds a fixed amount for each month that has begun since the
/// last call.
Record purseOf(World& world)
{
    constexpr int a_month = 22'000, months = 12;

    const std::tm day = dateNow();
    const int month = day.tm_year * months + day.tm_mon;
    const Record purse = world.the("purse");
    // Months are counted across years, so December to January is one step: 125 * 12 + 11 = 1511,
    // then 1512. A purse without a month is new and gets the money of one month. If the clock was
    // set back, nothing is added.
    const int passed = purse["month"] > 0 ? std::max(0, month - purse["month"]) : 1;
    purse["money"] += passed * a_month;
    purse["month"] = month;
    return purse;
}

/// Returns the price as the store shows it: "₩3,300" or "$2.99".
std::string priceOf(const Record& row, bool in_dollars)
{
    constexpr std::size_t cents = 2;

    std::string price = row[in_dollars ? "cents" : "money"].text();
    if (in_dollars) return "$" + price.insert(price.size() - cents, ".");
    for (int place = int(price.size()) - 3; place > 0; place -= 3) price.insert(std::size_t(place), ",");
    return "₩" + price;
}

/// Finds a purchase by its product or by its order number. Which of the two a client sends depends on the store.
Record soldAs(const World& world, const std::string& name)
{
    const Record purchase = world.find("purchase", "product", name, "consumed", 0);
    return purchase ? purchase : world.find("purchase", "order", name);
}

} // namespace

std::string askStore(World& world, const std::string& question, const std::string& product)
{
    json answer = json::array();
    if (question == "buy") {
        const Record wanted = Tables::find("device", "code", product);
        if (!wanted) return failure(4, "there is no such product").dump();
        if (world.find("purchase", "product", product, "consumed", 0)) return failure(7, "already owned").dump();
        const Record purse = purseOf(world);
        if (purse["money"] < wanted["money"]) return failure(-1020, "the purse is empty").dump();
        purse["money"] -= wanted["money"];
        const Record purchase = world.add("purchase");
        // The new record is already in the world and is counted here, so two purchases in the same
        // second get different numbers: the third purchase ends in "-3".
        purchase["order"] =
            std::to_string(std::llround(secondsNow())) + "-" + std::to_string(world.all("purchase").size());
        purchase["product"] = product;
        answer.push_back(receiptOf(purchase));
    } else if (question == "owned") {
        for (const Record& purchase : world.all("purchase"))
            if (!purchase["consumed"]) answer.push_back(receiptOf(purchase));
    } else if (question == "consume") {
        if (const Record purchase = soldAs(world, product)) purchase["consumed"] = 1;
    } else {
        answer = json::object();
        const bool in_dollars = Editions::sellsForDollars(world.the("client")["provider"].text());
        for (const Record& row : Tables::rows("device"))
            if (row["money"]) answer[row["code"].text()] = priceOf(row, in_dollars);
    }
    return answer.dump();
}

Record purchaseOf(const World& world, const std::string& receipt)
{
    // With exceptions switched off, a text that isn't JSON yields a value that is no object, so
    // the loop matches nothing and the result is an empty record.
    const json content = json::parse(receipt, nullptr, false);
    for (const Record& purchase : world.all("purchase"))
        if (content.is_object() && content.value("orderId", "") == purchase["order"].text()) return purchase;
    return {};
}
