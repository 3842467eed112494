/*
 * Fills the frame from the model found by the hero's id, and gives the picture, name and
 * background a fallback when no model is found.
 */
#include "game/display/Slot/HeroSimpleFrame.h"

#include "game/common/data/ImageResource.h"
#include "game/data/HeroData.h"
#include "game/display/CDrovutil.h"

const Announce<HeroSimpleFrame> announced;

void HeroSimpleFrame::Build(int hero_id)
{
    const auto model = HeroData::getModel(hero_id);
    ImageResource::show(insPos, "images", model ? model->image + "_frame" : "", "png");
    text_name.setText(model ? model->name : "");
    part<Panel>("instBg").setLook(model ? CDrovutil::lookOnGrade("slot", model->grade) : "slot-0");
    // Without a model the name is empty, so its colour is left as it was.
    if (model) text_name.setColor(CDrovutil::GetColorOnGrade(model->grade));
}
