// The forge: enhancing, evolving and imbuing equipment. Its rules are in world/forge.xml.

#include "Actions.h"
#include "Equipment.h"
#include "Language.h"
#include "Rules.h"
#include "Tables.h"

namespace {

using Equipment::modelOf;

Record costsOf(const Record& piece)
{
    return Tables::find("EquipLevelModelList", "grade", modelOf(piece)["grade"], "level", piece["level"]);
}

/// Adds the cooldown after `work`, which is "enhancement" or "imbuing". Refuses the work if the cooldown has already
/// reached its maximum. `most` is the key of this maximum in device.xml.
void addCooldown(const Record& forge, const char* rest, const char* most, const char* work)
{
    Turn::need(forge[rest].isOver(Tables::value(most) - 1), "upgrade_in_delay");
    forge[rest].countDown(forge[rest] + Tables::find("forge", "of", work)["rest"]);
}

/// Tells the client that the player was lucky, and the forge needs no cooldown. The sign for this is the item
/// "Accelerate" in the answer.
void answerLuck(Turn& turn)
{
    turn.pay("Accelerate", 0);
    const Record model = Tables::find("ItemModelList", "key", "Accelerate");
    turn.answer("item_list", {turn.world.find("item", "item_id", model["id"])});
}

void enhance(Turn& turn)
{
    const Record piece = turn.the("equip"), forge = turn.the("player_equip");
    const bool is_protected = turn.text("enable") == "true", is_new = turn.the("player")["tutorial"] <= 0;
    turn.need(piece["level"] < modelOf(piece)["max_level"], "equip_already_max_level");
    turn.pay("gold", costsOf(piece)["upgrade_cost"]);
    if (is_protected && !is_new) turn.pay("ProtectEquipUpgrade");
    addCooldown(forge, "upgrade_delay_remain", "TimeEquipUpgradeDelayMax", "enhancement");
    if (is_protected || Rules::random(100) < forge["upgrade_prop"]) piece["level"] += 1;

    if (Rules::random(100) < Tables::find("forge", "of", "enhancement")["luck"]) {
        forge["upgrade_delay_remain"] = 0;
        answerLuck(turn);
    }
    turn.count("TryEnhanceEquipCount");
    turn.answer(piece);
    turn.answer(forge);
}

void coolDown(Turn& turn, const char* rest)
{
    turn.pay("Accelerate");
    turn.the("player_equip")[rest] = 0;
    turn.answer(turn.the("player_equip"));
}

int experienceOf(const Record& material)
{
    constexpr int ingot = 3;
    const Record model = modelOf(material), row = Tables::find("forge", "grade", model["grade"]);
    return model["is_material"] > 0 ? row["exp"] * ingot : row["exp"] + row["more"] * material["level"];
}

/// Whether a piece of equipment can be evolved with this material. Except for ingots, the material must be equipment of
/// the same type.
bool takes(const Record& piece, const Record& material)
{
    const Record model = modelOf(material);
    if (model["is_material"] == 0 && !model["equip_type"].is(modelOf(piece)["equip_type"])) return false;
    return ("," + modelOf(piece)["enhance_material"].text() + ",").find("," + material["equip_id"].text() + ",") !=
           std::string::npos;
}

/// Returns a random power for imbuing.
Record drawPower()
{
    int left = Rules::random(1000);
    for (const Record& row : Tables::rows("forge"))
        if ((left -= row["times"]) < 0) return row;
    return {};
}

const Actions forge{
    {"equip/doUpgrade", enhance},
    {"equip/doUpgeadeAuto", enhance},
    {"equip/doUpgradeAccelerate", [](Turn& turn) { coolDown(turn, "upgrade_delay_remain"); }},
    {"imbue/doAccelerate", [](Turn& turn) { coolDown(turn, "imbue_delay_remain"); }},
    {"equip/doEnhance",
     [](Turn& turn) {
         const Record piece = turn.the("equip"), material = turn.world.find("equip", "id", turn.number("material_id"));
         turn.need(bool(material), "invalid_owner");
         turn.need(material["hero_id"] == 0, "equip_in_equiped");
         turn.need(takes(piece, material), "invalid_access");
         turn.need(piece["enhance_level"] < Tables::value("MaxEquipEnhance"), "max_enhance_equip");
         turn.pay("gold", costsOf(material)["sell_cost"]);
         piece["enhance_exp"] += experienceOf(material);
         turn.answer("equip_list", {piece});
         turn.answer("deleted_equip_list", {material});
         turn.remove(material);
     }},
    {"imbue/doImbue",
     [](Turn& turn) {
         const Record piece = turn.the("equip"), forge = turn.the("player_equip"), model = modelOf(piece);
         turn.need(piece["level"] >= Tables::find("forge", "of", "imbuing")["level"] && model["is_set"] == 0,
                   "no_imbue_equip");
         turn.pay("gold", costsOf(piece)["imbue_cost"]);
         turn.pay("ImbueScroll");
         addCooldown(forge, "imbue_delay_remain", "TimeImbueDelayMax", "imbuing");

         const Record power = drawPower();
         const int strength = power["from"] + Rules::random(power["to"] - power["from"] + 1);
         piece["imbue_id"] = power["imbue_id"];
         piece["imbue_value"] = strength;
         piece["imbue_effect"] = withNumbers(power["effect"].text(), {strength});
         turn.answer(piece);
         turn.answer(forge);
     }},
};

} // namespace
