// Chooses and improves the heroes' equipment.

#include <algorithm>

#include "Equipment.h"
#include "Household.h"
#include "Strength.h"
#include "Tables.h"

namespace {

using Equipment::mayWear, Equipment::modelOf, Equipment::places;

Record pieceOf(const Session& session, int id)
{
    return session.world.find("equip", "id", id);
}

int worthOf(const Record& piece)
{
    /// Speed matters most. Health has only the weight 1, because it doesn't help towers.
    constexpr int speed = 64, attack = 8;
    return piece ? Strength::ofPiece(piece, "atk") * attack + Strength::ofPiece(piece, "speed") * speed +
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

/// Gives the best equipment to the team, the strongest hero first. The other heroes take off their equipment.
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
                return modelOf(piece)["equip_type"].is(std::string(place.second)) && mayWear(hero, piece) &&
                       worthOf(piece) > worn;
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

/// Returns how much a piece of this model improves with each level. Health has little weight, because it doesn't help
/// towers.
double growthOf(const Record& model)
{
    constexpr double health = 0.01;
    return model["diff_atk"].real() + model["diff_hp"].real() * health;
}

struct Spare {
    Record piece, model;
    double growth;
};

std::vector<Spare> sparesOf(const Session& session)
{
    std::vector<Spare> spares;
    for (const Record& piece : loose(session)) {
        const Record model = modelOf(piece);
        spares.push_back({piece, model, growthOf(model)});
    }
    return spares;
}

/// Returns the best spare piece to replace `piece`: the one that improves most with each level. Returns an empty record
/// if no suitable piece improves more than `piece`.
Record successorOf(const Session& session, const Record& piece, const std::vector<Spare>& spares)
{
    const Record hero = session.world.find("hero", "hero_id", piece["hero_id"]), model = modelOf(piece);
    double most = growthOf(model);
    Record best;
    for (const Spare& spare : spares)
        if (spare.growth > most && spare.model["equip_type"].is(model["equip_type"]) && mayWear(hero, spare.piece))
            best = spare.piece, most = spare.growth;
    return best;
}

/// Returns the silver that it takes to upgrade `piece` until it is stronger than `other`.
int priceToPass(const Record& piece, const Record& other)
{
    const Record model = modelOf(piece), known = modelOf(other);
    // Assumes that the strength of a piece is its level times its growth.
    const double start = growthOf(model) / growthOf(known);
    int price = 0;
    for (int level = piece["level"]; level < model["max_level"] && level * start <= other["level"]; ++level)
        price += priceOf(piece, level)["upgrade_cost"];
    return price;
}

/// Returns the id of the piece of equipment to upgrade. Of the pieces that heroes wear, chooses the one whose next
/// level adds most for its price. But if the player has enough silver to make a spare piece stronger than a hero's
/// piece, chooses the spare piece.
int chooseForForge(const Session& session)
{
    const int silver = session.player()["gold"]; // the protocol calls silver `gold`
    const std::vector<Spare> spares = sparesOf(session);
    int best = 0;
    double most = 0;
    for (const Record& piece : session.world.all("equip")) {
        if (piece["hero_id"] == 0) continue;
        const Record next = successorOf(session, piece, spares);
        if (next && priceToPass(next, piece) < silver) return next["id"];
        if (!mayGrow(piece)) continue;
        const double gain = growthOf(modelOf(piece)) / priceOf(piece, piece["level"])["upgrade_cost"];
        if (gain > most) best = piece["id"], most = gain;
    }
    return best;
}

/// Evolves the titan equipment that heroes wear. Uses up ingots, and spare pieces of up to grade 5.
void evolve(Session& session)
{
    constexpr int outgrown = 5;
    std::vector<std::string> titans, materials;
    for (const Record& piece : session.world.all("equip")) {
        const Record model = modelOf(piece);
        if (piece["hero_id"] > 0 && model["is_god"] > 0) titans.push_back(piece["id"].text());
        if (piece["hero_id"] == 0 && (model["is_material"] > 0 || model["grade"] <= outgrown))
            materials.push_back(piece["id"].text());
    }
    for (const std::string& material : materials)
        for (const std::string& titan : titans) // the server refuses some pairs: a helmet can't improve a weapon
            if (session.ask("equip/doEnhance", {{"equip_id", titan}, {"material_id", material}})) break;
}

/// Imbues the equipment that heroes wear, as long as the scrolls and the forge's cooldown allow.
void imbue(Session& session)
{
    const int level = Tables::find("forge", "of", "imbuing")["level"];
    const auto isPlain = [&](const Record& piece) {
        return piece["hero_id"] > 0 && piece["level"] >= level && piece["imbue_id"] <= 0 &&
               modelOf(piece)["is_set"] == 0;
    };
    while (session.has("ImbueScroll") > 0 &&
           session.world.the("player_equip")["imbue_delay_remain"] < Tables::value("TimeImbueDelayMax")) {
        const Records pieces = session.world.all("equip");
        const auto plain = std::ranges::find_if(pieces, isPlain);
        if (plain == pieces.end() || !session.ask("imbue/doImbue", {{"equip_id", (*plain)["id"].text()}})) return;
    }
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

/// Upgrades equipment while the chance of success is good, and keeps some silver for the trainers.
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
    evolve(session);
    imbue(session);
    sellSpares(session);
}
