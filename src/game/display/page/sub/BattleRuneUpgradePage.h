#pragma once

#include "game/display/Simple/CountPicker.h"
#include "game/display/Simple/OneShot.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/page/Page.h"

/// Fuses three equal runes into one rune of the next level. One request can do several fusions. The player can buy the
/// runes that are missing for a single fusion.
class BattleRuneUpgradePage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;

private:
    static constexpr int fused = 3;

    void choose(const std::shared_ptr<Rune>& rune);
    void showFurnace();
    int free() const; ///< returns how many copies of the chosen rune aren't equipped
    void begin();
    void OnAckDoUpgradeRune(); ///< called when the server has fused the runes
    void announceRune();

    std::vector<CSlotAsset*> instSlotCur = parts<CSlotAsset>("instSlotCur_", fused);
    CSlotAsset& instSlotWill = part("instSlotWill");
    CSlotAssetBundleEx& instRuneBundle = part("instRuneBundle");
    CountPicker& instCount = part("instCount");
    TextField& text_count_max = part("text_count_max");
    TextField& text_effect = part("text_effect");
    DisplayObject& instlblPlease = part("instlblPlease");
    Button& btn_begin = part("btn_begin");
    OneShot& instFx = part("instFx");

    std::shared_ptr<Rune> rune_;              ///< the chosen rune
    std::shared_ptr<const RuneModel> result_; ///< the rune that the fusion makes
};
