/*
 * Declares a panel that Build fills, while Show and Hide only switch its visibility and leave the
 * texts as they are.
 */
#pragma once

#include "game/display/PageFrame/TowerKind.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// Describes the selected tower and its hero.
class CDxSelectTowerInfo : public Clip {
public:
    using Clip::Clip;

    void Build(const Hero& hero, const TowerKind& tower);
    void Show() { visible = true; }
    void Hide() { visible = false; }

private:
    // These references are bound by name during construction, so the art has to contain parts with
    // these names.
    Bitmap& img_hero_frame = part("img_hero_frame");
    TextField& text_desc1 = part("text_desc1");
    TextField& text_desc2 = part("text_desc2");
    TextField& text_desc3 = part("text_desc3");
};
