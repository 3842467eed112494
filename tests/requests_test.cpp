// Sends random and invalid requests to the local server, such as a purchase of 200 million potions.

#include <gtest/gtest.h>

#include <map>
#include <random>
#include <set>

#include "Actions.h"
#include "Equipment.h"
#include "Files.h"
#include "Rules.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

class Requests : public testing::Test {
protected:
    Requests()
    {
        Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
        World::common() = World("common");
        Rules::repeatLuck(1);
    }

    /// Returns contradictions in the player's state, which no request may cause.
    std::string faults() const
    {
        std::set<std::string> found;
        const auto expect = [&](bool holds, const std::string& fault) {
            if (!holds) found.insert(fault);
        };
        for (const char* purse : {"gold", "cash", "medal", "ap", "bp", "dp"})
            expect(world.the("player")[purse] >= 0, purse);
        for (const char* kind : {"item", "rune"})
            for (const Record& stack : world.all(kind)) expect(stack["count"] >= 0, "a negative count");

        std::set<int> heroes{0};
        std::map<int, int> wearers;
        for (const Record& hero : world.all("hero")) {
            expect(heroes.insert(int(hero["hero_id"])).second, "a hero is owned twice");
            for (const auto& [place, type] : Equipment::places)
                if (hero[place] > 0)
                    expect(wearers.emplace(hero[place], hero["hero_id"]).second, "two heroes wear the same piece");
        }
        for (const Record& piece : world.all("equip")) {
            const auto wearer = wearers.extract(piece["id"]);
            expect(piece["hero_id"] == (wearer ? wearer.mapped() : 0), "a piece names another wearer");
        }
        expect(wearers.empty(), "a hero wears a piece that isn't owned");
        for (const Record& section : world.all("section"))
            for (int place = 1; place <= 8; ++place)
                expect(heroes.contains(section["h" + std::to_string(place)]), "a tower without an owned hero");
        for (int place = 1; place <= 8; ++place)
            expect(heroes.contains(world.the("player_pvp")["hero" + std::to_string(place)]),
                   "a hero in the squad isn't owned");

        std::string all;
        for (const std::string& fault : found) all += fault + "; ";
        return all;
    }

    /// Returns a value for a request's parameter. For an id, this is usually the id of a random thing that the player
    /// owns. Otherwise, it is a random number.
    std::string valueFor(const std::string& parameter)
    {
        static const std::map<std::string, std::pair<const char*, const char*>> records = {
            {"hero_id", {"hero", "hero_id"}}, {"material_id", {"hero", "hero_id"}}, {"equip_id", {"equip", "id"}},
            {"item_id", {"item", "item_id"}}, {"rune_id", {"rune", "rune_id"}},     {"mail_id", {"mail", "id"}},
            {"quest", {"quest", "qseq"}},     {"target_id", {"opponent", "id"}}};
        const auto known = records.find(parameter);
        const Records all = known == records.end() ? Records() : world.all(known->second.first);
        if (all.empty() || dice_() % 20 == 0) return std::to_string(dice_() % 8);
        return all[dice_() % all.size()][known->second.second].text();
    }

    World world{"returning"};

private:
    std::mt19937 dice_;
};

TEST_F(Requests, RandomRequestsKeepTheGameConsistent)
{
    constexpr int rounds = 8;
    world.set("player.gold=1000000");
    world.set("player.cash=100000");
    testing::internal::CaptureStderr();
    for (int round = 0; round < rounds; ++round)
        for (const Record& request : Tables::rows("protocol")) {
            const std::string path = request["path"].text();
            if (path.empty() || path == "auth/GameLeave") continue;
            Query query;
            std::string asked = path;
            for (std::string name : StringUtil::split(request["takes"].text(), " ")) {
                if (name.ends_with('?')) name.pop_back();
                asked += " " + name + "=" + query.emplace(name, valueFor(name))->second;
            }
            Actions::answer(world, path, query);
            ASSERT_EQ(faults(), "") << "after " << asked;
        }
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_EQ(told.find("no record or field"), std::string::npos) << told;
}

/// Without limits, prices would overflow, and the server would be busy for hours.
TEST_F(Requests, AbsurdNumbersAreRefused)
{
    // At a price of 20, `many` pieces would cost only 4, because the product overflows.
    const std::string most = "2147483647", many = "214748365";
    const std::pair<const char*, Query> requests[] = {
        {"defence/doFastDefence", {{"section_id", "1"}, {"stage_idx", "-2000000000"}, {"count", "1"}}},
        {"defence/doFastDefence", {{"section_id", "1"}, {"stage_idx", "1"}, {"count", many}, {"cash", most}}},
        {"defence/doFastAttack", {{"section_id", "1"}, {"stage_idx", "1"}, {"count", most}}},
        {"item/doPackage", {{"item_id", "31"}, {"count", many}, {"cash", most}}},
        {"item/doBuy", {{"item_id", "1"}, {"count", many}}},
    };
    for (const auto& [path, query] : requests) {
        World changed = world;
        EXPECT_NE(Actions::answer(changed, path, query).find("<message"), std::string::npos) << path;
    }
}

/// A client's countdown can end a second too early. A player who taps at once must be neither refused nor charged.
TEST_F(Requests, ActionsAreReadyWhenTheClientsCountdownEnds)
{
    struct Wait {
        std::string countdown;
        int allowed; ///< seconds left on the countdown when the client allows the action
        const char* path;
    };
    const Wait waits[] = {{"raid_player.delayup_remain", 0, "raid/doBattle"},
                          {"player.listup_remain", 0, "pvp/ranking/RefreshList"},
                          {"player_tax.normal_remain", 1800, "town/doNormalTax"}};
    world.set("raid.phase=boss");
    Actions::answer(world, "raid/RaidInfo", {}); // the raid begins
    for (const auto& [countdown, allowed, path] : waits)
        for (const auto& [left, is_ready] : {std::pair{0.9, true}, {10.0, false}}) {
            World changed = world;
            changed.set(countdown + "=@" + std::to_string(secondsNow() + allowed + left));
            const int cash = changed.the("player")["cash"];
            const bool is_refused = Actions::answer(changed, path, {}).find("<message") != std::string::npos;
            EXPECT_EQ(!is_refused && changed.the("player")["cash"] == cash, is_ready) << path << ", " << left;
        }
}

} // namespace
