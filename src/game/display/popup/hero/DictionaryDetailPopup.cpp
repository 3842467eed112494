/*
 * Fills the popup from a single hero model, which load checks for null before opening, so
 * onActivated can dereference it freely.
 */
#include "game/display/popup/hero/DictionaryDetailPopup.h"

#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "lib/L.h"

const Announce<DictionaryDetailPopup> announced{{.key = "dictionary_detail"}};

void DictionaryDetailPopup::load(const std::shared_ptr<const HeroModel>& model)
{
    if (model) open<DictionaryDetailPopup>(model);
}

void DictionaryDetailPopup::onCreated()
{
    // The story has its own handler, so a tap on the text closes the popup too.
    for (const char* anywhere : {"collision_page", "story"}) onTap(part(anywhere), "btn_click2", [this] { close(); });
    instSlotSkillBundle.SetSprite(*this);
}

void DictionaryDetailPopup::onActivated(std::shared_ptr<const HeroModel> model)
{
    instSlotHeroCur.BuildForCatalogue(model);
    instUIStats.BuildOn(*model);
    instSlotSkillBundle.Build(model);
    text_type.setText(model->getTypeString());
    text_grade.setText(L::g("UI_HERO_TEXT_HERO_STATUS_GRADE", model->grade));
    text_grade.setColor(CDrovutil::GetColorOnGrade(model->grade));
    text_desc.setText(model->desc);
    // Without this, a story could open at the position where the previous one was left.
    story.toTop();
}
