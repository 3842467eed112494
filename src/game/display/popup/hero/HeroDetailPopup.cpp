/*
 * Fills the popup from a single hero model; load filters out null, and onActivated relies on that
 * when it reads the fields.
 */
#include "game/display/popup/hero/HeroDetailPopup.h"

#include "game/data/model/HeroModel.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "lib/L.h"

const Announce<HeroDetailPopup> announced{{.key = "hero_detail"}};

void HeroDetailPopup::load(const std::shared_ptr<const HeroModel>& model)
{
    if (model) open<HeroDetailPopup>(model);
}

void HeroDetailPopup::onCreated()
{
    onTap(*this, "btn_click2", [this] { close(); });
}

void HeroDetailPopup::onActivated(std::shared_ptr<const HeroModel> model)
{
    // Colours of the rebirth line, picked by the same flag as its text so that the two agree.
    constexpr std::uint32_t can = 0x00EAFF, can_not = 0xFF0808;

    instSlotHeroCur.BuildOnHeroModel(model);
    text_desc.setText(model->desc);
    text_type.setText(model->getTypeString());
    text_grade.setText(L::g("UI_HERO_TEXT_HERO_STATUS_GRADE", model->grade));
    text_grade.setColor(CDrovutil::GetColorOnGrade(model->grade));
    // Any value above 0 counts as a possible rebirth; 0 selects the other text and colour.
    const bool reborn = model->rebirth_main_heros > 0;
    text_rebirth.setText(L::g(reborn ? "UI_HERO_DETAIL_POPUP_TEXT_STATUS_MSG_REBIRTH_ENABLE"
                                     : "UI_HERO_DETAIL_POPUP_TEXT_STATUS_MSG_REBIRTH_NO"));
    text_rebirth.setColor(reborn ? can : can_not);
}
