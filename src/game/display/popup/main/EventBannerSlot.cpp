/*
 * Turns one `EventNews` into a banner. The kind selects the frame, and the pictures are filled in
 * for new heroes alone.
 */
#include "game/display/popup/main/EventBannerSlot.h"

#include "game/common/data/ImageResource.h"
#include "game/data/model/HeroModel.h"

const Announce<EventBannerSlot> announced;

void EventBannerSlot::Build(const EventNews& news)
{
    // The values of `EventNews::Kind` double as frame numbers, so the enum can't be renumbered
    // without changing the clip.
    stopAt(news.kind);
    part<TextField>("text_title").setText(news.title);
    part<TextField>("text_detail").setMarkup(news.detail);
    if (news.kind != EventNews::NewHeroes) return;
    const auto models = EventNews::newHeroes();
    for (std::size_t i = 0; i < models.size(); ++i) ImageResource::show(*heroes[i], "images", models[i]->image, "png");
}
