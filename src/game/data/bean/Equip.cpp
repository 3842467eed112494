/*
 * Computes the stats and imbue texts of a piece of equipment, and reads the rune slots of the
 * forge record. A piece holds only its levels and the id of its kind; base values and growth come
 * from the `EquipModel` that `EquipData` finds for it. Runes work alike: a slot leads to an id,
 * the id to a rune, the rune to its model, and a gap on the way yields null or an empty text.
 */
#include "game/data/bean/Equip.h"

#include <algorithm>

#include "game/data/EquipData.h"
#include "game/data/PvpData.h"
#include "game/data/Refresh.h"
#include "lib/Number.h"

namespace {

/// Returns a stat of the piece, with `more` additional levels. Truncates it only once, at the end.
int statAt(const Equip& piece, int more, int EquipModel::*base, double EquipModel::*growth)
{
    constexpr double evolution_share = 0.1;

    const auto model = piece.model();
    if (!model) return 0;
    // The base value already belongs to level 1, hence the -1. With base 10, growth 2.5, level 4
    // and evolution level 5, this is 17.5, and the result is 17.5 * 1.5 = 26.25, so 26. Truncating
    // here too would give 17 * 1.5 = 25.5, so 25.
    const double levelled = (*model).*base + (piece.level - 1 + more) * (*model).*growth;
    return toInt32(levelled * (1 + piece.enhance_level * evolution_share));
}

} // namespace

std::shared_ptr<const EquipModel> Equip::model() const
{
    return EquipData::getModel(equip_id);
}

int Equip::atk_by_level(int more) const
{
    return statAt(*this, more, &EquipModel::base_atk, &EquipModel::diff_atk);
}

int Equip::speed_by_level(int more) const
{
    return statAt(*this, more, &EquipModel::base_speed, &EquipModel::diff_speed);
}

int Equip::range_by_level(int more) const
{
    return statAt(*this, more, &EquipModel::base_range, &EquipModel::diff_range);
}

int Equip::hp_by_level(int more) const
{
    return statAt(*this, more, &EquipModel::base_hp, &EquipModel::diff_hp);
}

std::string Equip::getImbueBaseName() const
{
    const auto imbue = EquipData::getImbueModel(imbue_id);
    return imbue ? imbue->getName() : "";
}

std::string Equip::imbueText(const std::string& between) const
{
    const std::string name = imbue_id > 0 ? getImbueBaseName() : "";
    // Without a name the effect is dropped too, so that no text starts with a bare separator.
    return name.empty() ? "" : name + between + imbue_effect;
}

PlayerEquip::PlayerEquip()
{
    for (RemainTimer* timer : {&upgrade_delay_remain, &upgrade_prop_remain, &imbue_delay_remain})
        refreshAtEnd(*timer, Refresh::Forge);
}

void PlayerEquip::setData(const Element& player_equip)
{
    Bean::setData(player_equip);
    // The array isn't among `nodes`, so its attributes "rune1" to "rune7" are read here, into the
    // indices 0 to 6.
    for (int slot = 1; slot <= rune_slots; ++slot)
        runes[slot - 1] = player_equip.integer(("rune" + std::to_string(slot)).c_str());
}

int PlayerEquip::getRuneId(int slot) const
{
    return slot >= 1 && slot <= rune_slots ? runes[slot - 1] : 0;
}

std::shared_ptr<Rune> PlayerEquip::getRune(int slot) const
{
    const int id = getRuneId(slot);
    return id > 0 ? PvpData::getRune(id) : nullptr;
}

std::string PlayerEquip::getEffect(int slot) const
{
    const auto rune = getRune(slot);
    const auto model = rune ? rune->model() : nullptr;
    return model ? model->getEffect() : "";
}

int PlayerEquip::getEquipedRuneCount() const
{
    return int(std::count_if(runes.begin(), runes.end(), [](int id) { return id > 0; }));
}
