#pragma once

#include "game/data/bean/Equip.h"
#include "game/data/model/EquipModel.h"

/// The player's equipment, and the tables of all equipment. The tables are loaded at login. The server's answers update
/// the player's equipment.
class EquipData {
public:
    using EquipList = std::vector<std::shared_ptr<Equip>>;

    // Tables
    static void initModel(const Element& answer);
    static void initLevelModel(const Element& answer);
    static void initImbueModel(const Element& answer);
    static void initEquipSetModel(const Element& answer);
    static std::shared_ptr<const EquipModel> getModel(int model_id);
    static std::shared_ptr<const ImbueModel> getImbueModel(int imbue_id);
    static std::shared_ptr<const EquipLevelNumModel> getLevelModelByEquip(const Equip& equip);
    static std::shared_ptr<const EquipSetModel> getEquipSet(int model_id); ///< the set that contains this equipment

    // The player's pieces
    static void initList(const Element& answer);
    static void renewList(const Element& answer); ///< replaces the player's pieces with those in the answer
    static std::shared_ptr<Equip> updateOne(const Element& equip);
    static void updateList(const Element& answer);
    static std::shared_ptr<Equip> deleteOne(const Element& equip); ///< null if the player didn't have the piece
    static void deleteList(const Element& answer);
    static std::shared_ptr<Equip> getEquip(int id);
    static EquipList getUnequipedList();
    static EquipList getAllEquipList();

    /// Return a stat of the piece with this id, or 0 if the player doesn't have the piece.
    static int getAtk(int id);
    static int getSpeed(int id);
    static int getRange(int id);
    static int getHp(int id);
};
