/*
 * Connects the option buttons to sound, language, support and account functions. onCreated() picks
 * the buttons for the edition once, while onActivated() refreshes the version, the account and the
 * switches each time. Tapping a sound switch changes SoundControl, redraws the switches from its
 * flags and warns if the settings weren't saved. Logging out ends in a shutdown of the game.
 */
#include "game/display/popup/main/OptionPopup.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/SoundControl.h"
#include "game/control/SOManager.h"
#include "game/data/GameData.h"
#include "game/data/MirrinPlayer.h"
#include "game/data/bean/Player.h"
#include "game/display/popup/main/AttendancePopup.h"
#include "game/display/popup/main/CouponPopup.h"
#include "game/display/popup/main/CustomerServicePopup.h"
#include "game/display/popup/main/GameExitPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/display/popup/option/LanguagePopup.h"
#include "game/logic/GameServer.h"
#include "game/logic/LoginServer.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "platform/App.h"

const Announce<OptionPopup> announced{{.key = "option", .tracked_as = "옵션 화면"}};

namespace {

// Text that identifies the player. The guest check comes first, so a guest sees "GUEST" in every
// edition.
std::string account()
{
    if (GameServer::isGuest()) return "GUEST";
    if (Setting::IS_OSTREL) return GameServer::getOstrelId();
    return Setting::IS_MIRRIN ? MirrinPlayer::user_id : std::to_string(GameData::player->id);
}

/// Tells the player if the settings couldn't be saved and will be lost when the game ends.
void warnIfNotSaved()
{
    if (!SOManager::isSaved()) SimplePopup::load(L::g("UI_OPTION_POPUP_TEXT_NOT_SAVED"));
}

} // namespace

void OptionPopup::onCreated()
{
    chooseEdition();
    onTap(part("btn_language_ios"), "btn_click1", [] { Popup::open<LanguagePopup>(); });
    onTap(part("btn_attendance"), "btn_click1", [] { AttendancePopup::attend(); });
    onTap(btn_change_server, "btn_click1",
          [] { CustomerServicePopup::load(L::g("UI_OPTION_POPUP_TEXT_MSG_SERVICE_MSG")); });
    onTap(btn_facebook, "btn_click1", [] { App::openLink(Setting::SOCIAL_URL); });
    onTap(btn_coupon, "btn_click1", &CouponPopup::load);
    onTap(btn_ostrel_exit, "btn_click1", [] { Popup::open<GameExitPopup>(); });
    onTap(btn_mirrin_logout, "btn_click1", [this] { logOut(InterDevice::call_mirrin_logout); });
    onTap(btn_ostrel_logout, "btn_click1", [this] { logOut(InterDevice::call_ostrel_logout); });

    // `before` and `after` are click sounds, played before or after the change.
    const auto onSwitch = [this](Button& button, const char* before, void (*change)(), const char* after) {
        // The switches are redrawn after the change, because BuildSwitches() reads the flags that
        // the change sets.
        button.onClick([this, before, change, after] {
            if (before) SoundControl::play(before);
            change();
            if (after) SoundControl::play(after);
            BuildSwitches();
            warnIfNotSaved();
        });
    };
    // The "on" button is the one visible while music is on, so tapping it mutes.
    onSwitch(btn_music_on, "btn_click2", &SoundControl::muteBgm, nullptr);
    onSwitch(
        btn_music_off, "btn_click1",
        [] {
            // Unmuting is followed by an explicit start of the town music.
            SoundControl::unmuteBgm();
            SoundControl::playBgm("bgm_town");
        },
        nullptr);
    // The click is played before effects are muted, and for the opposite switch after they are
    // unmuted; in the other order it would fall into the muted time.
    onSwitch(btn_effect_on, "btn_click2", &SoundControl::muteEfx, nullptr);
    onSwitch(btn_effect_off, nullptr, &SoundControl::unmuteEfx, "btn_click1");
}

// Shows only the buttons that belong to the edition. On iOS both coupon buttons are hidden;
// elsewhere Ostrel has the working one and Mirrin the disabled one.
void OptionPopup::chooseEdition()
{
    const bool is_own = !Setting::IS_MIRRIN && !Setting::IS_OSTREL;
    btn_change_server.visible = is_own;
    btn_facebook.visible = is_own && !Setting::SOCIAL_URL.empty();
    btn_coupon.visible = Setting::IS_OSTREL && !Setting::IS_IOS;
    part<DisplayObject>("btn_coupon_disable").visible = Setting::IS_MIRRIN && !Setting::IS_IOS;
    btn_mirrin_logout.visible = Setting::IS_MIRRIN;
    btn_ostrel_logout.visible = btn_ostrel_exit.visible = Setting::IS_OSTREL;
    // Frame 2 is for the edition without a platform when there is no social link to show; all
    // other cases use frame 1.
    stopAt(is_own && !btn_facebook.visible ? 2 : 1);
}

void OptionPopup::onActivated()
{
    text_version.setText("ver. " + GameData::prop.version);
    text_member.setText(account());
    // A guest has no platform account to log out of, so both buttons are disabled.
    btn_mirrin_logout.enable(!GameServer::isGuest());
    btn_ostrel_logout.enable(!GameServer::isGuest());
    BuildSwitches();
}

void OptionPopup::BuildSwitches()
{
    // Exactly one button of each pair is visible, the one that shows the current state.
    btn_music_on.visible = SoundControl::is_bgm;
    btn_music_off.visible = !SoundControl::is_bgm;
    btn_effect_on.visible = SoundControl::is_efx;
    btn_effect_off.visible = !SoundControl::is_efx;
}

/// Logs out of the platform and ends the game. The platform doesn't report when the logout is done, so the client waits
/// five seconds.
void OptionPopup::logOut(const Updater& hook)
{
    constexpr double milliseconds = 5000;

    LoginServer::resetTerm();
    hook.update();
    GameView::addLoading();
    // The callback captures nothing from the popup, so it works even if the popup is gone by then.
    // The shutdown is passed to the message as its callback.
    Clock::later(
        [] {
            GameView::removeLoading();
            SimplePopup::load(L::g("UI_OPTION_POPUP_TEXT_LOGGED_OUT"), [] { InterDevice::goto_shutdown.update(); });
        },
        milliseconds);
}
