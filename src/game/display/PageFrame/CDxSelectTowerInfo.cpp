/*
 * Fills one hero frame picture and three text fields that describe a tower and its hero. Build
 * finds the upgrade step by the hero's type and the tower's branch and level, then combines it
 * with the hero's model and level.
 */
#include "game/display/PageFrame/CDxSelectTowerInfo.h"

#include "game/common/data/ImageResource.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/display/CDrovutil.h"
#include "game/display/Tooltip/TooltipText.h"
#include "lib/L.h"

const Announce<CDxSelectTowerInfo> announced;

void CDxSelectTowerInfo::Build(const Hero& hero, const TowerKind& tower)
{
    const auto model = hero.model();
    // A hero without a model gives a null step, so the one check of step below also guards the
    // later uses of model.
    const auto step = model ? HeroData::getUpgrade(model->type, tower.branch, tower.level) : nullptr;
    text_desc1.setText("");
    if (!step) return;
    ImageResource::show(img_hero_frame, "images", model->image + "_frame", "png");

    using Text = TooltipText;
    const std::string gap = "    ";
    text_desc1.setMarkup(Text::colored(L::g("UI_FRAME_TEXT_TOWER_SELECT_INFO") + ": ", "#00ff00") +
                         model->getTypeString() + gap + Text::colored(step->name, "#00ff00") + gap +
                         Text::colored(step->display_talent, "#ff9999"));
    text_desc2.setMarkup(Text::colored(L::g("UI_HERO_TEXT_HERO_STATUS_GRADE", model->grade),
                                       CDrovutil::GetColorOnGradeHtml(model->grade)));
    text_desc3.setMarkup(Text::colored(L::g("UI_TEXT_LEVEL", hero.level), "#ffff00") + gap +
                         Text::colored(model->name, "#ffff00") + gap +
                         L::g("UI_FRAME_TEXT_TOWER_SELECT_INFO2", step->atk));
}
