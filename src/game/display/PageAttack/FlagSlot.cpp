/*
 * Draws one stage of a section as a flag or, for an advanced stage, as a card with the mode's
 * name. Build derives the whole look from the stage and the player's progress, where null progress
 * means that nothing is won. A tap plays a sound and calls `picked`, if the owner has set it.
 */
#include "game/display/PageAttack/FlagSlot.h"

#include "game/common/SoundControl.h"
#include "game/data/Battle.h"
#include "game/data/bean/Section.h"
#include "game/data/model/SectionModel.h"

const Announce<FlagSlot> announced;

namespace {

constexpr int normal = 1;

/// Returns the stage's stars. An advanced stage has none: returns 1 if it is cleared.
int starsOf(const StageModel& stage, const Section* progress)
{
    if (!progress) return 0;
    if (stage.type == normal) return progress->stars(stage.idx);
    // Each mode has one character in ah_progress, starting with idx 1. An idx of 0 wraps around to
    // a huge number, so the size check rejects it as it does a text that is too short.
    const std::size_t mode = std::size_t(stage.idx - 1);
    return mode < progress->ah_progress.size() && progress->ah_progress[mode] > '0';
}

} // namespace

FlagSlot::FlagSlot(const ArtNode& art) : Clip(art)
{
    onClick([this] {
        SoundControl::play("btn_click1");
        if (picked) picked();
    });
}

void FlagSlot::Build(const StageModel& stage, const Section* progress, bool is_current, bool is_event)
{
    const bool is_mode = stage.type != normal;
    const bool has_boss = !is_mode && (stage.is_boss == 1 || stage.is_boss == 3);
    const int won = starsOf(stage, progress);
    boss.visible = has_boss;
    // Numbers start again at 1 after Battle::normal_stages stages: if that is 10, stage 11 shows
    // 1.
    num.setText(has_boss || is_mode ? "" : std::to_string((stage.idx - 1) % Battle::normal_stages + 1));
    mode.setText(is_mode ? Battle{Battle::Advanced, stage.section_id, stage.idx}.name() : "");
    // The order matters: a boss stage that is won gets the flag of a won stage, though its boss
    // icon stays.
    face.setLook(is_mode    ? "mode-" + std::to_string(stage.idx)
                 : won > 0  ? "flag-won"
                 : has_boss ? "flag-boss"
                            : "flag-open");
    for (std::size_t i = 0; i < stars.size(); ++i) {
        stars[i]->visible = won > 0 && !is_mode;
        stars[i]->setLook(int(i) >= won ? "icon-star-empty" : is_event ? "icon-star-event" : "icon-star");
    }
    insComplete.visible = won > 0 && is_mode;
    insNow.visible = is_current;
}
