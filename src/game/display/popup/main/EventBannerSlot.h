/*
 * A clip that `Build()` fills for one event; the kind of event decides which frame it shows.
 */
#pragma once

#include "game/display/popup/main/EventNews.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// The banner of a current event.
class EventBannerSlot : public Clip {
public:
    using Clip::Clip;

    void Build(const EventNews& news);

private:
    // Two bitmaps, because `EventNews::newHeroes()` returns at most two heroes.
    std::vector<Bitmap*> heroes = parts<Bitmap>("img_hero", 2, 1);
};
