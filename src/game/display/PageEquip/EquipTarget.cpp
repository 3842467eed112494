/*
 * Shows a piece in a cell, with its name beside it, and takes no taps. The piece must not be null,
 * but its model may be: then the name is empty and has the colour of grade 1.
 */
#include "game/display/PageEquip/EquipTarget.h"

#include "game/data/bean/Equip.h"
#include "game/data/model/EquipModel.h"
#include "game/display/CDrovutil.h"

const Announce<EquipTarget> announced;

EquipTarget::EquipTarget(const ArtNode& art) : Clip(art)
{
    ignorePointerWithChildren();
    instSlotEquipCur.shows_wearing = true;
}

void EquipTarget::Build(const std::shared_ptr<Equip>& piece)
{
    const auto model = piece->model();
    instSlotEquipCur.BuildOnObject(piece);
    text_name.setText(model ? model->name : "");
    text_name.setColor(CDrovutil::GetColorOnGrade(model ? model->grade : 1));
}
