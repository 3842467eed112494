/*
 * Runs the world map between two cloud animations. `move()` starts the opening or closing clouds,
 * and `follow()` checks on each frame whether they have finished. After the opening, the map
 * presents its sections; after the closing, the page closes. Travelling to a section and leaving
 * through `gotoClose()` both take the closing path.
 */
#include "game/display/page/sub/WorldPage.h"

#include "game/common/SoundControl.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/page/sub/EventRankPage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/EventLogic.h"
#include "lib/L.h"

const Announce<WorldPage> announced{{.key = "world", .level = 2, .back_to = "frame", .tracked_as = "월드맵 화면"}};

void WorldPage::onCreated()
{
    onTap(instEventSection1.part<Button>("btn"), "btn_click2", [this] { askForEvent(); });
    onTap(part("btn_event_rank"), "btn_click1", [] { // the layout file (`.xml`) hides this button
        if (AttackData::chkEventDefense(1)) return Page::open<EventRankPage>();
        SimplePopup::load(L::g("UI_PAGE_WORLD_MAP_TEXT_SIMPLE_POPUP_NO_EVENT"));
    });
    instWorldMap_0.travelled = [this] { move(State::Closes); };
}

void WorldPage::onActivated()
{
    instWorldMap_0.Build();
    chkAndViewEventMap();
    move(State::Opens);
}

// Leaving by the back key can interrupt the clouds. Without the stop, `follow()` could go on and
// act on a page that is no longer shown.
void WorldPage::onDeactivated()
{
    frames_.stop();
    instWorldMap_0.stopShowingWay();
}

void WorldPage::onChanged()
{
    chkAndViewEventMap();
}

void WorldPage::move(State state)
{
    mState = state;
    instCloudOpen.visible = state == State::Opens;
    instCloudClose.visible = state == State::Closes;
    // The way to a new section ends with a question, which would stay open in the town.
    if (state == State::Closes) instWorldMap_0.stopShowingWay();
    (state == State::Opens ? instCloudOpen : instCloudClose).playFrom(1);
    // Assigned after the clip has been started, so the first check already sees the new animation.
    frames_ = Listening(*this, On::Frame, [this] { follow(); });
}

void WorldPage::follow()
{
    Clip& clouds = mState == State::Opens ? instCloudOpen : instCloudClose;
    if (clouds.frame() < clouds.frames()) return;
    clouds.stop();
    frames_.stop();
    // The state becomes `Idle` before the next step runs, while the old value decides which step
    // that is.
    if (std::exchange(mState, State::Idle) == State::Opens) {
        return instWorldMap_0.BeginDoneAndToDoSection();
    }
    // Rewinds the clouds, so the next closing doesn't begin with the last frame of this one.
    clouds.stopAt(1);
    close();
}

void WorldPage::gotoClose()
{
    // A second tap during the closing would start the clouds again from frame 1 and delay the
    // exit.
    if (mState == State::Closes) return;
    SoundControl::play("btn_click2");
    move(State::Closes);
}

/// Shows the event's island while the event is running.
void WorldPage::chkAndViewEventMap()
{
    const auto event = AttackData::chkEventDefense(1);
    // `event` is used only after this test, so an event must exist whenever
    // `chkEventDefenseAble(1)` is true.
    instEventSection1.visible = GameData::tutorialIsOver() && AttackData::chkEventDefenseAble(1);
    if (!instEventSection1.visible) return;
    const auto place = AttackData::getSectionModel(event->section_id);
    instEventSection1.part<TextField>("text_name").setText(place ? place->name : "");
    const auto progress = AttackData::getSection(event->section_id);
    instEventSection1.part<TextField>("instStarPoint.text_count")
        .setText(std::to_string(progress ? progress->getCurStar() : 0) + "/60");
}

void WorldPage::askForEvent()
{
    if (GameData::player->level < GameData::levelFor("event"))
        return SimplePopup::load(L::g("UI_PAGE_WORLD_MAP_TEXT_SIMPLE_POPUP_NEED_15_LEVEL"));
    // The event may have ended since the island was last drawn, so this is tested again at the
    // tap.
    if (!AttackData::chkEventDefenseAble(1)) return;
    const int section_id = AttackData::chkEventDefense(1)->section_id;
    // Requested before the question, so the section's data can load while the player decides.
    AttackLogic::reqSectionData(section_id);
    // The callback uses this page's map, so it is bound to the page's lifetime. It keeps the id of
    // the section that the question was about.
    DecidePopup::load(L::g("UI_PAGE_WORLD_MAP_TEXT_DECIDE_POPUP_GO_TO_EVENT_ZONE"), whileAlive([this, section_id] {
                          instWorldMap_0.GoSection(section_id);
                          EventLogic::getEventinfo();
                      }));
}
