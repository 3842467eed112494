#pragma once

#include "game/display/PageEquip/EquipTarget.h"
#include "game/display/Simple/CDrovGuage.h"
#include "game/display/Simple/OneShot.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/popup/Popup.h"

struct Equip;

/// Evolves a piece of titan equipment by using up other pieces, one at a time.
class EvolutionPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<Equip> piece);
    void onChanged() override;
    void onDeactivated() override;

private:
    void showResult(int steps);                          ///< `steps`: by how many levels the piece has evolved
    void choose(const std::shared_ptr<Equip>& material); ///< `material`: null if no material is chosen
    void BuildList();

    EquipTarget& instTarget = part("instTarget");
    TextField& text_hero_name = part("text_hero_name");
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 2);
    std::vector<TextField*> text_stat_after = parts<TextField>("text_stat_after_", 2);
    CDrovGuage& instGuage = part("instGuage");
    CSlotAsset& instSlotEquipMaterial = part("instSlotEquipMaterial");
    TextField& text_price = part("text_price");
    TextField& text_money = part("text_money");
    CSlotAssetBundleEx& instEquipMaterial = part("instEquipMaterial");
    DisplayObject& instNoMaterial = part("instNoMaterial");
    Button& btn_evolution = part("btn_evolution");
    OneShot& instFxExpUp = part("instFxExpUp");
    OneShot& instFxExpLevelUp = part("instFxExpLevelUp");

    std::shared_ptr<Equip> piece_, material_;
};
