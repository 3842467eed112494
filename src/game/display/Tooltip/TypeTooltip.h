#pragma once

/// The set of buttons in a tooltip. For example, `TRADE_SELL` stands for two buttons: "Trade" and "Sell".
enum class TypeTooltip {
    NONE,
    EQUIP,
    UNEQUIP,
    EQUIP_ENHANCE,
    EQUIP_SELECT_MATERIAL,
    OPEN,
    OPEN_OPENALL,
    SELL,
    TRADE_SELL,
    HERO_CHANGE_MATERIAL,
    HERO_SELECT_MATERIAL,
    HERO_CHANGE_ENTRY,
    HERO_SELECT_ENTRY,
    HERO_SELECT_MAPEDIT,
    RUNE_CHANGE_ENTRY,
    RUNE_SELECT_ENTRY,
    RUNE_SELECT_UPGRADE,
    HERO_CHANGE_MATERIAL_NONE,
};
