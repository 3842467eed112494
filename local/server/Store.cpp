#include "Store.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "Tables.h"

namespace {

using nlohmann::json;

json receiptOf(const Record& purchase)
{
    const json record = {{"orderId", purchase["order"].text()}, {"productId", purchase["product"].text()}};
    return {{"record", record.dump()}, {"signature", "sold by the local store"}};
}

json failure(int code, const char* message)
{
    return {{"code", std::to_string(code)}, {"message", message}};
}

/// "₩3,300"
std::string priceOf(const Record& row)
{
    std::string won = row["money"].text();
    for (int place = int(won.size()) - 3; place > 0; place -= 3) won.insert(std::size_t(place), ",");
    return "₩" + won;
}

} // namespace

std::string askStore(World& world, const std::string& question, const std::string& product)
{
    json answer = json::array();
    if (question == "buy") {
        if (!Tables::find("device", "code", product)) return failure(4, "there is no such product").dump();
        if (world.find("purchase", "product", product, "consumed", 0)) return failure(7, "already owned").dump();
        const Record purchase = world.add("purchase");
        purchase["order"] = std::to_string(int(secondsNow())) + "-" + std::to_string(world.all("purchase").size());
        purchase["product"] = product;
        answer.push_back(receiptOf(purchase));
    } else if (question == "owned") {
        for (const Record& purchase : world.all("purchase"))
            if (!purchase["consumed"]) answer.push_back(receiptOf(purchase));
    } else if (question == "consume") {
        if (const Record purchase = world.find("purchase", "product", product, "consumed", 0)) purchase["consumed"] = 1;
    } else {
        answer = json::object();
        for (const Record& row : Tables::rows("device"))
            if (row["money"]) answer[row["code"].text()] = priceOf(row);
    }
    return answer.dump();
}

Record purchaseOf(const World& world, const std::string& record)
{
    const json receipt = json::parse(record, nullptr, false);
    for (const Record& purchase : world.all("purchase"))
        if (receipt.is_object() && receipt.value("orderId", "") == purchase["order"].text()) return purchase;
    return {};
}
