/*
 * Turns a possession or an item model into the text of a tooltip. The function for reward objects
 * finds the concrete type by casts: items go on to the function for item models, and the other
 * kinds to a `textOf`. Item models are then described as equipment shards, hero echoes or plain
 * items. Equipment, items, runes and heroes without a model give an empty text, while a shard or
 * echo whose target isn't found is described as a plain item.
 */
#include "game/display/Tooltip/AssetText.h"

#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/HeroData.h"
#include "game/data/Value.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Rune.h"
#include "game/data/model/ItemModel.h"
#include "game/display/Tooltip/TooltipText.h"
#include "lib/L.h"

namespace {

// The parentheses appear only if the model names its users.
std::string typeOf(const EquipModel& model)
{
    const std::string users = model.getUseStr();
    return model.getEquipTypeStr() + (users.empty() ? "" : " (" + users + ")");
}

/// Returns the effect of a complete set, or how many of its pieces the hero wears.
std::string setEffect(const EquipSetModel& set, const Hero* wearer)
{
    // Without a wearer the count is 0. With 2 of 4 pieces worn, the grey text gets 2 and 4; from 4
    // on, the effect itself appears in green.
    const int worn = wearer ? wearer->chkSetEquip(set) : 0;
    if (worn >= set.max_count) return TooltipText::colored(set.effect_desc, "#00ff00");
    return TooltipText::colored(L::g("UI_EQUIP_TOOLTIP_TEXT_MSG_NONE", worn, set.max_count), "#999999");
}

/// Describes shards, the items from which equipment is made. Adds their name, and the equipment's stats.
void addEquipPieces(TooltipText& text, const ItemModel& item, const EquipModel& model)
{
    // The name is the shard's own, but its colour and the lines below come from the equipment.
    text.line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_NAME", TooltipText::inGrade(model.grade, item.name))
        .line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_GRADE", model.grade)
        .line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_TYPE", typeOf(model))
        .lineIfAny("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_ATK", model.base_atk)
        .lineIfAny("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_SPD", model.base_speed)
        .lineIfAny("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_RANGE", model.base_range)
        .lineIfAny("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_HP", model.base_hp)
        .line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_ABOUT", model.desc);
    if (model.is_set > 0) text.line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_TALENT", model.talent_desc);
    // Shards have no wearer, so a fixed grey text takes the place of the effect or the count of
    // worn pieces.
    if (EquipData::getEquipSet(model.id))
        text.line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_SET_EFFECT",
                  TooltipText::colored(L::g("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_NO_SET"), "#999999"));
}

/// Describes hero echoes, the items that the player collects to get a hero. Adds their name, and the hero's stats.
void addHeroPieces(TooltipText& text, const ItemModel& item, const HeroModel& hero, bool in_storage)
{
    // The place only changes the labels of the name and the stats. A label added with `keys` needs
    // a text under both prefixes.
    const std::string keys = in_storage ? "UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_" : "UI_HERO_TOOLTIP_TEXT_MSG_HERO_";
    text.line(keys + "NAME", TooltipText::inGrade(hero.grade, item.name))
        .line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_TYPE", hero.getTypeString())
        .line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_GRADE", hero.grade)
        .line(keys + "ATK", hero.base_atk)
        .line(keys + "SPD", hero.base_speed)
        .line(keys + "RANGE", hero.base_range)
        .line(keys + "HP", hero.base_hp);
}

std::string textOf(const Equip& piece, const EquipModel& model)
{
    // A `hero_id` of 0 or less means that nobody wears the piece. The hero is kept for two uses
    // below: the line with the wearer's name and the count of worn set pieces.
    const auto wearer = piece.hero_id > 0 ? HeroData::getHero(piece.hero_id) : nullptr;
    TooltipText text;
    text.line("UI_RUNE_TOOLTIP_TEXT_NAME_DETAIL_NAME", TooltipText::inGrade(model.grade, model.name))
        .line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_GRADE", std::to_string(model.grade) + "★");
    // Shows the level and its limit: level 3 with a limit of 10 gives "3/10".
    if (model.is_god > 0)
        text.line("UI_EQUIP_TOOLTIP_TEXT_MSG_UPGRADE_GRADE",
                  std::to_string(piece.enhance_level) + "/" + std::to_string(Value::getInt("MaxEquipEnhance")));
    text.line("UI_EQUIP_TOOLTIP_TEXT_MSG_TYPE", typeOf(model));
    if (model.is_material > 0) text.line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_ABOUT", model.desc);
    if (piece.imbue_id > 0) text.line("UI_EQUIP_TOOLTIP_TEXT_MSG_CURRENT_IMBUE", piece.getFullImbueStrHtml());
    // These values come from the piece itself, whereas shards show the base values of the model.
    text.lineIfAny("UI_HERO_TEXT_HERO_STATUS_ATK_NAME", piece.atk())
        .lineIfAny("UI_HERO_TEXT_HERO_STATUS_SPD_NAME", piece.speed())
        .lineIfAny("UI_HERO_TEXT_HERO_STATUS_RANGE_NAME", piece.range())
        .lineIfAny("UI_HERO_TEXT_HERO_STATUS_HP_NAME", piece.hp());
    // The line is left out if nobody wears the piece, or if the hero or its model isn't found.
    if (const auto hero = wearer ? wearer->model() : nullptr)
        text.line("UI_EQUIP_TOOLTIP_TEXT_MSG_EQUIP_HERO", TooltipText::inGrade(hero->grade, hero->name));
    text.lineIfAny("UI_EQUIP_TOOLTIP_TEXT_MSG_PRICE", piece.sell_cost); // prizes have no price yet
    if (model.is_set > 0) text.line("UI_EQUIP_TOOLTIP_TEXT_MSG_TALENT", model.talent_desc);
    // `wearer` may be null here; `setEffect` then counts 0 pieces.
    if (const auto set = EquipData::getEquipSet(model.id))
        text.line("UI_EQUIP_TOOLTIP_TEXT_MSG_SET_EFFECT", setEffect(*set, wearer.get()));
    return text;
}

std::string textOf(const RuneModel& model)
{
    // The chain ends in a `TooltipText`, which converts to the returned string.
    return TooltipText()
        .line("UI_RUNE_TOOLTIP_TEXT_NAME_DETAIL_NAME", model.name)
        .line("UI_RUNE_TOOLTIP_TEXT_NAME_DETAIL_LEVEL", model.level)
        .line("UI_RUNE_TOOLTIP_TEXT_NAME_DETAIL_DESE", model.desc)
        .emptyLine();
}

std::string textOf(const RewardResource& amount)
{
    return TooltipText()
        .line("UI_RESOURCE_TOOLTIP_TEXT_MSG_RESOURCE_NAME", amount.name)
        .line("UI_RESOURCE_TOOLTIP_TEXT_MSG_RESOURCE_AMOUNT", amount.amount);
}

} // namespace

std::string AssetText::of(const RewardObject& thing, bool in_storage)
{
    // A matching cast always returns, even with an empty text, so a piece without a model never
    // reaches the branches below.
    if (const auto* piece = dynamic_cast<const Equip*>(&thing)) {
        const auto model = piece->model();
        return model ? textOf(*piece, *model) : "";
    }
    if (const auto* item = dynamic_cast<const Item*>(&thing)) {
        const auto model = item->model();
        // Only items pass `in_storage` on; the other kinds read the same everywhere.
        return model ? of(*model, in_storage) : "";
    }
    if (const auto* rune = dynamic_cast<const Rune*>(&thing)) {
        const auto model = rune->model();
        return model ? textOf(*model) : "";
    }
    // A hero is described as a resource with the amount 1. The model is only checked for existence
    // here, not read.
    if (const auto* hero = dynamic_cast<const Hero*>(&thing))
        return hero->model() ? textOf(RewardResource(RewardResource::HeroResource, 1, hero->hero_id)) : "";
    const auto* amount = dynamic_cast<const RewardResource*>(&thing);
    // A kind that none of the casts recognizes gives an empty text.
    return amount ? textOf(*amount) : "";
}

std::string AssetText::of(const ItemModel& item, bool in_storage)
{
    TooltipText text;
    // The type is checked before the lookup because `piece_id` means equipment for one type and a
    // hero for the other. A failed lookup leads to the branch for plain items.
    if (const auto equip = item.type == "EquipPiece" ? EquipData::getModel(item.piece_id) : nullptr) {
        addEquipPieces(text, item, *equip);
    } else {
        if (const auto hero = item.type == "HeroPiece" ? HeroData::getModel(item.piece_id) : nullptr)
            addHeroPieces(text, item, *hero, in_storage);
        else
            text.line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_NAME", item.name);
        // Equipment shards skip this line, since `addEquipPieces` has already added the
        // description of the equipment.
        text.line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_ABOUT", item.desc);
    }
    if (!in_storage) return text;
    // Packages and runes get an empty line where other items show their price.
    if (item.type == "Package" || item.type == "Rune") return text.emptyLine();
    return text.line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_SELL_COST", item.sell_value);
}
