/*
 * Celebrates a new level and reports it. `load()` opens the effect with the level from the gains,
 * and a tap or the last frame calls `close()`. The level is kept in between, because `close()`
 * decides from it whether a dialog follows.
 */
#include "game/display/Effect/PlayerLevelUpEffect.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/SoundControl.h"
#include "game/data/GameData.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/popup/main/EvaluationPopup.h"
#include "game/logic/Achievements.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "platform/App.h"

const Announce<PlayerLevelUpEffect> announced{{.key = "levelup"}};

namespace {

constexpr int silent_levels = 6; ///< the first levels, for which no hero explains what is new

/// Returns the address of the game in its store, or "".
std::string storePage()
{
    const std::string& provider = GameData::prop.provider;
    // Any other provider gives "", and then `reportToPlatforms()` doesn't ask for a rating.
    return provider == "ios" ? Setting::APP_URL_IOS : provider == "googleplay" ? Setting::APP_URL_GOOGLEPLAY : "";
}

} // namespace

void PlayerLevelUpEffect::load(const Gains& gains)
{
    if (gains.level > 0) open<PlayerLevelUpEffect>(gains.level);
}

void PlayerLevelUpEffect::onCreated()
{
    onClick([this] { close(); });
    onFrame([this] {
        if (shown() && playing() && frame() == frames()) close();
    });
}

void PlayerLevelUpEffect::onActivated(int level)
{
    // Has to be set before `reportToPlatforms()`, which reads it.
    level_ = level;
    text_level.setText(std::to_string(level));
    SoundControl::play("levelup");
    playFrom(1);
    reportToPlatforms();
}

void PlayerLevelUpEffect::reportToPlatforms() const
{
    InterDevice::call_google_analytics_send_eventTracker.update("LEVEL UP", "LEVEL " + std::to_string(level_));
    Achievements::unlock();
    // The question is opened while the animation is still playing, not after it.
    if ((level_ == 10 || level_ == 15) && !storePage().empty())
        Popup::open<EvaluationPopup>(L::g("UI_PLAYER_LEVEL_UP_TEXT_IMG_TEXT_GOTOSTAR"),
                                     [] { App::openLink(storePage()); });
}

void PlayerLevelUpEffect::close()
{
    stop();
    Effect::close();
    // Level 6 still ends without a dialog; level 7 is the first with one.
    if (level_ > silent_levels) LevelupDialogPage::loadLevelUp(level_);
}
