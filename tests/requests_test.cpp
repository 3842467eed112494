// The local server's actions, asked what no client would ask.

#include <gtest/gtest.h>

#include "Actions.h"
#include "Files.h"
#include "Tables.h"

namespace {

/// Prices would wrap, and the server count for hours.
TEST(Requests, OfAbsurdNumbersAreRefused)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World::common() = World("common");
    const World begun("returning");
    const std::string most = "2147483647", many = "214748365"; // times 20 it is 4
    const std::pair<const char*, Query> requests[] = {
        {"defence/doFastDefence", {{"section_id", "1"}, {"stage_idx", "-2000000000"}, {"count", "1"}}},
        {"defence/doFastDefence", {{"section_id", "1"}, {"stage_idx", "1"}, {"count", many}, {"cash", most}}},
        {"defence/doFastAttack", {{"section_id", "1"}, {"stage_idx", "1"}, {"count", most}}},
        {"item/doPackage", {{"item_id", "31"}, {"count", many}, {"cash", most}}},
        {"item/doBuy", {{"item_id", "1"}, {"count", many}}},
    };
    for (const auto& [path, query] : requests) {
        World world = begun;
        EXPECT_NE(Actions::answer(world, path, query).find("<message"), std::string::npos) << path;
    }
}

} // namespace
