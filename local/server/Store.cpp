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

} // namespace

std::string askStore(World& world, const std::string& question, const std::string& product)
{
    json answer = json::array();
    if (question == "buy") {
        const Record purchase = world.add("purchase");
        purchase["order"] = std::to_string(int(secondsNow())) + "-" + std::to_string(world.all("purchase").size());
        purchase["product"] = product;
        answer.push_back(receiptOf(purchase));
    } else if (question == "owned") {
        for (const Record& purchase : world.all("purchase"))
            if (!purchase["consumed"]) answer.push_back(receiptOf(purchase));
    } else if (question == "consume") {
        // One at a time: another may have been bought before this arrived.
        for (const Record& purchase : world.all("purchase"))
            if (purchase["product"].text() == product && !purchase["consumed"]) {
                purchase["consumed"] = 1;
                break;
            }
    } else {
        answer = json::object();
        for (const Record& row : Tables::rows("device"))
            if (row["money"]) answer[row["code"].text()] = "₩" + row["money"].text();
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
