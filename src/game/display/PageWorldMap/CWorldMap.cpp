/*
 * Shows the sections as flags on a map that can be dragged, and reveals a newly unlocked one.
 * `Build()` decides whether there is something to reveal and draws the map as it was before.
 * `BeginDoneAndToDoSection()` then starts the animation, which `follow()` advances frame by frame
 * until the new flag flares. Afterwards, or when a flag is tapped, a popup leads to `GoSection()`.
 * Array indexes start at 0 and section IDs at 1, so the section at index `i` has the ID `i + 1`.
 */
#include "game/display/PageWorldMap/CWorldMap.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/Config.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/BgPage.h"
#include "game/display/page/sub/WorldPage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/AttackLogic.h"
#include "lib/L.h"
#include "platform/Stage.h"

const Announce<CWorldMap> announced;

CWorldMap::CWorldMap(const ArtNode& art) : Clip(art)
{
    for (int i = 0; i < places; ++i) {
        CSectionFlag& flag = *mSectionArray[i];
        flag.SetSectionId(i + 1);
        flag.flared = [this, i] {
            if (AttackData::chkTutoState2() == 1)
                OnSelectSectionSimple(i);
            else if (!GameView::chkPopupDup("decide")) // the player may have tapped a section during the animation
                OnSelectSection(i);
        };
    }
    scroll_x_.Create(*this, [this] { tapped(); });
    scroll_y_.Create(*this);
    scroll_x_.follow(*this);
    scroll_y_.follow(*this);
}

bool CWorldMap::hasNewSection()
{
    const int newest = std::min(GameData::player->last_section, places), here = AttackData::mSelectSectionId;
    // With `last_section` 5, this is true if section 4 is selected and has a record while section
    // 5 has none.
    return here == newest - 1 && AttackData::getSection(here) && !AttackData::getSection(newest);
}

void CWorldMap::Build()
{
    const int newest = std::clamp(GameData::player->last_section, 1, places) - 1;
    newSectionAni = hasNewSection();
    mState = State::Idle;
    frames_.stop();
    // With `last_section` 5, the newest index is 4. If that section is still to be revealed, the
    // map is drawn up to index 3, and `follow()` raises the index later.
    mLatestSectionIndex = newSectionAni ? newest - 1 : newest;
    show();
}

void CWorldMap::show()
{
    const CSectionFlag* middle = nullptr;
    for (int i = 0; i < places; ++i) {
        CSectionFlag& flag = *mSectionArray[i];
        clouds[i]->visible = i > mLatestSectionIndex;
        // `follow()` fades a cloud out, so a rebuild has to make it opaque again.
        clouds[i]->alpha = 1;
        if (i > 0) {
            Clip& path = *mPathClipArray[i - 1];
            // Path `i - 1` leads to section `i`. Its last frame shows it fully drawn, its first
            // frame not yet drawn.
            path.stopAt(i <= mLatestSectionIndex ? path.frames() : 1);
        }
        if (i > mLatestSectionIndex) {
            flag.Hide();
            continue;
        }
        flag.Build();
        flag.Show(i < mLatestSectionIndex ? CSectionFlag::Look::Opened : CSectionFlag::Look::Newest);
        // An earlier flag is centered if it marks the selected section; otherwise the newest one
        // is.
        if (i < mLatestSectionIndex ? flag.isNow() : !middle) middle = &flag;
    }
    // Puts the flag's center in the middle of the screen. On a screen 1000 wide, a flag at 700
    // with a width of 100 gives 500 - 700 - 50 = -250, which moves its center from 750 to 500.
    scroll_x_.setPosX(Config::SCREEN_WIDTH / 2 - middle->x - middle->width() / 2);
    scroll_y_.setPosY(Config::SCREEN_HEIGHT / 2 - middle->y - middle->height() / 2);
    // Needs the scroll position set just above, since it compares positions on the screen.
    floatIsle();
}

/// Moves the event's island (`instEventSection1`) to a free area of the world map, near the middle of the screen.
void CWorldMap::floatIsle()
{
    constexpr double step = 40,                           ///< distance between the positions that are compared
        left = 40, right = 1080, top = 130, bottom = 560; ///< limits of the island's position
    constexpr double enough = 200; ///< the island should be at least this far from the open sections
    constexpr double flat = 1.15;  ///< vertical distances count 15 percent more

    double most = 0;
    for (double spot_y = top; spot_y <= bottom; spot_y += step)
        for (double spot_x = left; spot_x <= right; spot_x += step) {
            // Starting at `enough` caps the value: beyond 200, more distance gains nothing, and
            // closeness to the middle decides.
            double room = enough;
            // Includes the section after the latest one, so that the island also keeps away from
            // the flag that may appear next.
            for (int i = 0; i <= std::min(mLatestSectionIndex + 1, places - 1); ++i) {
                const CSectionFlag& flag = *mSectionArray[i];
                room = std::min(room, std::hypot(x + flag.x - spot_x, (y + flag.y - spot_y) * flat));
            }
            const double away = std::hypot(spot_x - (left + right) / 2, spot_y - (top + bottom) / 2);
            // Room counts far more than closeness to the middle. A spot with room 200 that is 300
            // away scores 39700 and beats one in the exact middle with room 190, which scores
            // 38000.
            const double worth = enough * room - away;
            if (worth <= most) continue;
            most = worth;
            // The spot is a screen position, while the island is placed relative to the map.
            instEventSection1.x = spot_x - x;
            instEventSection1.y = spot_y - y;
        }
}

void CWorldMap::BeginDoneAndToDoSection()
{
    // Clearing the flag makes a second call do nothing until `Build()` sets it again.
    if (!std::exchange(newSectionAni, false)) return;
    mSectionArray[mLatestSectionIndex]->Show(CSectionFlag::Look::Opened);
    mPathClipArray[mLatestSectionIndex]->playFrom(1);
    mState = State::DrawsPath;
    frames_ = Listening(*this, On::Frame, [this] { follow(); });
}

void CWorldMap::stopShowingWay()
{
    frames_.stop();
    // The state must be checked first: when nothing is running, the latest section may be the last
    // one, which has no path after it.
    if (std::exchange(mState, State::Idle) != State::Idle) mPathClipArray[mLatestSectionIndex]->stop();
    for (CSectionFlag* flag : mSectionArray) flag->stopFlare();
}

void CWorldMap::follow()
{
    Clip& path = *mPathClipArray[mLatestSectionIndex];
    DisplayObject& cloud = *clouds[mLatestSectionIndex + 1];
    if (mState == State::DrawsPath) {
        // The cloud fades as the path grows: at frame 5 of 20, its alpha is 0.75.
        cloud.alpha = 1 - double(path.frame()) / path.frames();
        if (path.frame() < path.frames()) return;
        path.stop();
        // The flag appears one frame later, so the finished path is seen first.
        mState = State::PathDrawn;
        return;
    }
    frames_.stop();
    mState = State::Idle;
    cloud.visible = false;
    CSectionFlag& flag = *mSectionArray[++mLatestSectionIndex];
    flag.Build();
    flag.Show(CSectionFlag::Look::Flare);
}

void CWorldMap::tapped()
{
    // In this tutorial state, taps are ignored; the end of the flare opens the popup instead.
    if (AttackData::chkTutoState2() == 1) return;
    for (int i = 0; i < places; ++i)
        if (mSectionArray[i]->visible && mSectionArray[i]->hits(Stage::pointer())) return OnSelectSection(i);
}

void CWorldMap::OnSelectSection(int index)
{
    const auto model = AttackData::getSectionModel(index + 1);
    if (!model) return;
    AttackLogic::reqSectionData(index + 1);
    DecidePopup::load(L::g("UI_CWORLDMAP_TEXT_SIMPLE_POPUP_QUESTION_MOVE", model->area_id, model->name),
                      whileAlive([this, index] { GoSection(index + 1); }));
}

/// Called for the player's first move to another section. Announces the move without asking for confirmation.
void CWorldMap::OnSelectSectionSimple(int index)
{
    const auto model = AttackData::getSectionModel(index + 1);
    if (!model) return;
    AttackLogic::reqSectionData(index + 1);
    SimplePopup::load(
        L::g("UI_CWORLDMAP_TEXT_SIMPLE_POPUP_MOVE_MAP", model->area_id, model->name), whileAlive([this, index] {
            GoSection(index + 1);
            Page::get<WorldPage>()->whenGone([] { SimplePopup::load(L::g("UI_FRAME_TEXT_SIMPLE_POPUP_NEW_SECTION")); });
        }));
}

void CWorldMap::GoSection(int section_id)
{
    AttackData::mSelectSectionId = section_id;
    const auto model = AttackData::getSectionModel(section_id);
    const auto land = Page::get<BgPage>();
    // The section is selected even if its model is unknown; only the background then stays as it
    // was.
    if (model && land) land->setMap(model->map_image);
    // Comes last, so that the listener already finds the new section selected.
    if (travelled) travelled();
}
