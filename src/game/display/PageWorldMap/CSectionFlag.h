#pragma once

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A section on the world map: its landmark, its name and the stars that the player has won there.
class CSectionFlag : public Clip {
public:
    explicit CSectionFlag(const ArtNode& art);

    std::function<void()> flared; ///< called after the animation of a new section

    enum class Look { Opened, Newest, Flare };

    void SetSectionId(int section_id) { mSectionId = section_id; }
    void Build(); ///< updates stars, name and landmark
    void Show(Look look);
    void Hide();
    void stopFlare() { flare_.stop(); }
    bool isNow() const { return effect_now.visible; } ///< whether the flag marks the section that the town shows

private:
    void followFlare();

    DisplayObject& instDone = part("instDone");
    DisplayObject& instDoing = part("instDoing");
    DisplayObject& icon_new = part("icon_new");
    DisplayObject& effect_now = part("effect_now");
    DisplayObject& instStarPoint = part("instStarPoint");
    Clip& instEffect = part("instEffect");
    Panel &landmark = part("landmark"), &falling = part("instEffect.falling.landmark");
    TextField& text_count = part("instStarPoint.text_count");
    TextField& text_name = part("text_name");
    Listening flare_;
    int mSectionId = 0, curStar = 0;
};
