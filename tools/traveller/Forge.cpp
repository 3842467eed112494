// What heroes wear, and how it gets better.

#include <algorithm>

#include "Equipment.h"
#include "Household.h"
#include "Strength.h"
#include "Tables.h"

namespace {

using Equipment::modelOf, Equipment::places;

Record pieceOf(const Session& session, int id)
{
    return session.world.find("equip", "id", id);
}

int worthOf(const Record& piece)
{
    constexpr int speed = 8, attack = 8; ///< a point of speed helps as much as many of attack; health only in squads
    return piece ? Strength::ofPiece(piece, "atk") * attack + Strength::ofPiece(piece, "speed") * attack * speed +
                       Strength::ofPiece(piece, "hp")
                 : -1;
}

Records loose(const Session& session)
{
    Records pieces = session.world.all("equip");
    std::erase_if(pieces,
                  [](const Record& piece) { return piece["hero_id"] != 0 || modelOf(piece)["is_material"] > 0; });
    return pieces;
}

/// Those who defend wear the best, the strongest first. Others need nothing.
void dress(Session& session)
{
    const std::vector<int> team = Household::team(session);
    std::vector<std::string> idle;
    for (const Record& hero : session.world.all("hero"))
        if (std::ranges::count(team, int(hero["hero_id"])) == 0)
            for (const auto& [place, type] : places)
                if (hero[place] > 0) {
                    idle.push_back(hero["hero_id"].text());
                    break;
                }
    for (const std::string& id : idle) session.ask("hero/doUnequipAll", {{"hero_id", id}});

    for (const int id : team) {
        const Record hero = session.world.find("hero", "hero_id", id);
        const Records pieces = loose(session);
        const bool has_better = std::ranges::any_of(places, [&](const auto& place) {
            const int worn = worthOf(pieceOf(session, hero[place.first]));
            return std::ranges::any_of(pieces, [&](const Record& piece) {
                return modelOf(piece)["equip_type"].is(std::string(place.second)) && worthOf(piece) > worn;
            });
        });
        if (has_better) session.ask("hero/doAutoEquip", {{"hero_id", std::to_string(id)}});
    }
}

Record priceOf(const Record& piece, int level)
{
    return Tables::find("EquipLevelModelList", "grade", modelOf(piece)["grade"], "level", level);
}

bool mayGrow(const Record& piece)
{
    return piece["level"] < modelOf(piece)["max_level"];
}

/// The piece whose next level strengthens somebody most for its price. One of a better grade that nobody wears yet is
/// worth it once the silver suffices to bring it further than a worn one.
int chooseForForge(const Session& session)
{
    const std::vector<int> team = Household::team(session);
    const int silver = session.player()["gold"];
    int best = 0;
    double most = 0;
    for (const Record& piece : session.world.all("equip")) {
        const Record model = modelOf(piece);
        if (piece["hero_id"] == 0 || model["diff_atk"].real() == 0 || !mayGrow(piece)) continue;
        const Record next = findIn(loose(session), "equip_id", piece["equip_id"] + 10);
        if (next && mayGrow(next)) {
            int price = 0, level = next["level"];
            const double wanted = Strength::ofPiece(piece, "atk");
            for (; modelOf(next)["base_atk"].real() + (level - 1) * modelOf(next)["diff_atk"].real() <= wanted; ++level)
                price += priceOf(next, level)["upgrade_cost"];
            if (price < silver) return next["id"];
        }
        const double gain = model["diff_atk"].real() / priceOf(piece, piece["level"])["upgrade_cost"];
        if (gain > most) best = piece["id"], most = gain;
    }
    return best;
}

void sellSpares(Session& session)
{
    constexpr std::size_t most = 60;
    Records pieces = loose(session);
    if (pieces.size() <= most) return;
    std::ranges::stable_sort(pieces, {}, worthOf);
    Query query;
    for (std::size_t i = 0; i < pieces.size() - most / 2; ++i) query.emplace("equip_id", pieces[i]["id"].text());
    session.ask("equip/doSell", query);
}

} // namespace

/// He waits until the fire burns well, and keeps some silver for the trainers.
void Household::forge(Session& session)
{
    constexpr int good_fire = 60, reserve = 3000, dear = 1500, hourglasses_kept = 3;

    dress(session);
    while (true) {
        const Record forge = session.world.the("player_equip");
        const int id = chooseForForge(session);
        if (id == 0) break;
        const int price = priceOf(pieceOf(session, id), pieceOf(session, id)["level"])["upgrade_cost"];
        const bool has_charm = session.has("ProtectEquipUpgrade") > 0;
        const bool is_beginner = session.player()["tutorial"] == 0;
        if (session.player()["gold"] < price + (is_beginner ? 0 : reserve)) break;
        if (forge["upgrade_prop"] < good_fire && !has_charm && !is_beginner) break;
        if (forge["upgrade_delay_remain"] >= Tables::value("TimeEquipUpgradeDelayMax")) {
            if (session.has("Accelerate") <= hourglasses_kept || !session.ask("equip/doUpgradeAccelerate")) break;
        }
        const bool is_protected = is_beginner || (has_charm && (price >= dear || forge["upgrade_prop"] < good_fire));
        if (!session.ask("equip/doUpgrade",
                         {{"equip_id", std::to_string(id)}, {"enable", is_protected ? "true" : "false"}}))
            break;
        if (is_beginner) break;
    }
    dress(session);
    sellSpares(session);
}
