/*
 * Draws a section's flag on the world map and runs the animation that reveals a new section.
 * `Build()` loads the stars, name and landmark, and `Show()` then picks the visible parts using
 * the star count, so `Build()` has to come first. During a flare, a frame listener waits for the
 * effect to end, switches the flag to `Newest` and calls `flared`.
 */
#include "game/display/PageWorldMap/CSectionFlag.h"

#include "game/common/SoundControl.h"
#include "game/data/AttackData.h"
#include "platform/Theme.h"

const Announce<CSectionFlag> announced;

namespace {

/// Returns the name of the landmark's drawing: "landmark/mill" for a section with the map "map/02-mill".
std::string landmarkOf(const SectionModel& place)
{
    // Without a '-', `find()` returns `npos`, and adding 1 wraps to 0, so the whole name is used.
    const std::string look = "landmark/" + place.map_image.substr(place.map_image.find('-') + 1);
    return Theme::has(look) ? look : "landmark/unknown";
}

} // namespace

CSectionFlag::CSectionFlag(const ArtNode& art) : Clip(art)
{
    Hide();
}

void CSectionFlag::Build()
{
    constexpr int stars_of_first = 30, stars_of_others = 60;

    const auto model = AttackData::getSectionModel(mSectionId);
    const auto progress = AttackData::getSection(mSectionId);
    const int total = model ? model->total_req_count : mSectionId == 1 ? stars_of_first : stars_of_others;
    curStar = progress ? progress->getCurStar() : 0;
    text_count.setText(std::to_string(curStar) + "/" + std::to_string(total));
    text_name.setText(model ? model->name : "");
    // The flare has its own copy of the landmark, which must look the same.
    for (Panel* panel : {&landmark, &falling}) panel->setLook(model ? landmarkOf(*model) : "landmark/unknown");
}

void CSectionFlag::Show(Look look)
{
    constexpr std::uint32_t plain = 0xFFFFFF, shining = 0xF9FF5F;

    const bool flares = look == Look::Flare;
    visible = true;
    instDone.visible = look == Look::Opened;
    instDoing.visible = look == Look::Newest;
    text_count.setColor(look == Look::Opened ? plain : shining);
    icon_new.visible = !flares && curStar <= 0;
    instStarPoint.visible = !flares && curStar > 0;
    // A flag without stars is never marked, even if its section is selected, so `isNow()` is false
    // for it.
    effect_now.visible = instStarPoint.visible && mSectionId == AttackData::mSelectSectionId;
    instEffect.visible = flares;
    flare_.stop();
    if (!flares) return instEffect.stopAt(1);
    SoundControl::play("high_star");
    instEffect.playFrom(1);
    flare_ = Listening(*this, On::Frame, [this] { followFlare(); });
}

void CSectionFlag::followFlare()
{
    constexpr int last_frame = 20;

    if (instEffect.frame() < last_frame) return;
    // This also stops the frame listener, so `flared` is called once per flare.
    Show(Look::Newest);
    if (flared) flared();
}

void CSectionFlag::Hide()
{
    visible = effect_now.visible = false;
    flare_.stop();
}
