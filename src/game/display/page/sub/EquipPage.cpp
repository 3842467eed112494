/*
 * Shows the player's gold and the owned equipment that fits the slot of the chosen tab. Activation
 * requests the equipment data and meanwhile draws what is already there. onChanged() rebuilds the
 * list from EquipData.
 */
#include "game/display/page/sub/EquipPage.h"

#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/logic/EquipLogic.h"
#include "lib/StringUtil.h"

const Announce<EquipPage> announced{
    {.key = "equip", .level = 2, .back_to = "frame", .tracked_as = "장비강화 화면", .tracked_twice = true}};

void EquipPage::onCreated()
{
    for (CSlotAsset* cell : instEquipSrc.cells()) cell->shows_wearing = true;
    instEquipSrc.SetSprite(*this, TypeTooltip::EQUIP_ENHANCE);
    tabs.onChosen([this] {
        instEquipSrc.CleanPage();
        onChanged();
    });
}

void EquipPage::onActivated()
{
    EquipLogic::requestEquipData();
    onChanged();
}

void EquipPage::onChanged()
{
    text_money.setText(StringUtil::commaInt(GameData::player ? GameData::player->gold : 0));

    EquipData::EquipList pieces = EquipData::getAllEquipList();
    std::erase_if(pieces, [this](const auto& piece) {
        const auto model = piece->model();
        // Slots count from 1 and tabs from 0, so tab 2 keeps the pieces of slot 3. A piece without
        // a model has no known slot and is dropped.
        return !model || model->getSlot() != tabs.chosen() + 1;
    });
    instEquipSrc.Build(pieces);
}
