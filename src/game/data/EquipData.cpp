/*
 * Holds the player's pieces by id, next to the server's tables of equipment, levels, imbues and
 * sets. The init methods for the tables fill the maps from an answer, and later answers patch,
 * renew or remove pieces. A piece leads to its table row through `model()`, and the row's grade
 * together with the piece's level leads to the level row. Lists are built for each call, so
 * sorting or filtering them doesn't change the stored pieces.
 */
#include "game/data/EquipData.h"

#include <algorithm>
#include <tuple>

#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"

namespace {

Records<&Equip::id> pieces;
std::map<int, std::shared_ptr<EquipModel>> models;
std::map<int, std::shared_ptr<EquipLevelNumModel>> levels; ///< by `EquipLevelNumModel::makeKey()`
std::map<int, std::shared_ptr<ImbueModel>> imbues;
std::map<int, std::shared_ptr<EquipSetModel>> sets; ///< for each equipment id, the set to which it belongs
const PlayerScoped of_player(pieces);
const ServerScoped of_server(models, levels, imbues, sets);

/// Returns the sort key for lists. Pieces that the equipment table doesn't contain go last.
auto orderOf(const Equip& piece)
{
    // Stands in for a missing table row, so that the key below can be built for each piece.
    static const EquipModel unknown;
    const auto held = piece.model();
    const EquipModel& model = held ? *held : unknown;
    // Tuples compare from left to right in ascending order, and false comes before true. Pieces
    // with `is_god` above 0 therefore go first, and the minus signs put high grades and levels in
    // front: grade 5 becomes -5 and precedes grade 4, which becomes -4. The id at the end gives
    // pieces that are otherwise equal a fixed order, which `std::sort` alone doesn't guarantee.
    return std::tuple(held == nullptr, model.is_god <= 0, -model.grade, -piece.level, model.getEquipTypeInt(),
                      piece.id);
}

int statOf(int id, int (Equip::*stat)() const)
{
    const auto piece = pieces.find(id);
    // Calls the stat method through the member pointer, so the four public getters share this
    // lookup.
    return piece ? ((*piece).*stat)() : 0;
}

} // namespace

void EquipData::initModel(const Element& answer)
{
    models = makeMap(answer.child("equip_model_list").children("equip_model"), &EquipModel::id);
}

void EquipData::initLevelModel(const Element& answer)
{
    levels.clear();
    for (const auto& row :
         makeList<EquipLevelNumModel>(answer.child("equip_level_model_list").children("equip_level_model")))
        levels[EquipLevelNumModel::makeKey(row->grade, row->level)] = row;
}

void EquipData::initImbueModel(const Element& answer)
{
    imbues = makeMap(answer.child("imbue_model_list").children("imbue_model"), &ImbueModel::id);
}

void EquipData::initEquipSetModel(const Element& answer)
{
    sets.clear();
    for (const auto& set : makeList<EquipSetModel>(answer.child("equip_set_model_list").children("equip_set_model"))) {
        set->initMap();
        // The members of a set share one record. If two sets name the same piece of equipment, the
        // later set in the answer wins.
        for (const int member : set->chk_map) sets[member] = set;
    }
}

std::shared_ptr<const EquipModel> EquipData::getModel(int model_id)
{
    return findRecord(models, model_id);
}
std::shared_ptr<const ImbueModel> EquipData::getImbueModel(int imbue_id)
{
    return findRecord(imbues, imbue_id);
}
std::shared_ptr<const EquipSetModel> EquipData::getEquipSet(int model_id)
{
    return findRecord(sets, model_id);
}

std::shared_ptr<const EquipLevelNumModel> EquipData::getLevelModelByEquip(const Equip& equip)
{
    const auto model = equip.model();
    // The grade comes from the table and the level from the player's piece. Without a table row
    // there is no grade, and the result is null.
    return model ? findRecord(levels, EquipLevelNumModel::makeKey(model->grade, equip.level)) : nullptr;
}

void EquipData::initList(const Element& answer)
{
    pieces.replace(answer.child("equip_list").children("equip"));
}

void EquipData::renewList(const Element& answer)
{
    pieces.renew(answer.child("equip_list").children("equip"));
}

std::shared_ptr<Equip> EquipData::updateOne(const Element& element)
{
    return pieces.patch(element);
}

void EquipData::updateList(const Element& answer)
{
    // Pieces that the answer doesn't mention stay as they are.
    for (const Element& piece : answer.child("equip_list").children("equip")) updateOne(piece);
}

std::shared_ptr<Equip> EquipData::deleteOne(const Element& element)
{
    return pieces.remove(element);
}

void EquipData::deleteList(const Element& answer)
{
    for (const Element& piece : answer.child("equip_list").children("equip")) deleteOne(piece);
}

std::shared_ptr<Equip> EquipData::getEquip(int id)
{
    return pieces.find(id);
}

EquipData::EquipList EquipData::getAllEquipList()
{
    EquipList list = pieces.all();
    std::sort(list.begin(), list.end(), [](const auto& a, const auto& b) { return orderOf(*a) < orderOf(*b); });
    return list;
}

EquipData::EquipList EquipData::getUnequipedList()
{
    EquipList list = getAllEquipList();
    // A `hero_id` above 0 means that a hero wears the piece.
    std::erase_if(list, [](const auto& piece) { return piece->hero_id > 0; });
    return list;
}

int EquipData::getAtk(int id)
{
    return statOf(id, &Equip::atk);
}
int EquipData::getSpeed(int id)
{
    return statOf(id, &Equip::speed);
}
int EquipData::getRange(int id)
{
    return statOf(id, &Equip::range);
}
int EquipData::getHp(int id)
{
    return statOf(id, &Equip::hp);
}
