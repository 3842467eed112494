// Tests of the player's settings and of coupons, with the local server.

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "OnlineTest.h"
#include "game/Setting.h"
#include "game/common/SoundControl.h"
#include "game/control/GameVarControl.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/popup/main/CouponPopup.h"
#include "game/display/popup/main/OptionPopup.h"
#include "lib/L.h"
#include "platform/KeyTarget.h"

namespace {

using testing::HasSubstr;

// Logs in through the constructor, then drives the client as a player would, tapping buttons by
// name and checking what it shows, logs or holds. The way in is OptionPopup, except in the coupon
// test. Several tests call start() again midway. Only saved settings should outlive that, so the
// checks after it tell what was really stored.
struct Options : OnlineTest {
    Options() { login(); }
};

TEST_F(Options, NewLanguageAppliesAtTheNextStart)
{
    Popup::open<OptionPopup>();
    tap("btn_language_ios");
    tap("btn_7");
    tap("btn_cancel");
    EXPECT_EQ(exits, 0);
    tap("btn_15");
    tap("btn_ok");
    EXPECT_EQ(exits, 1) << "the game closes";
    start();
    EXPECT_EQ(L::l, "vi");
}

TEST_F(Options, SwitchingTheEffectsClicksBothWays)
{
    Popup::open<OptionPopup>();
    // The button is named after the current state: btn_effect_on switches the effects off, and
    // btn_effect_off then takes its place. The order therefore can't be swapped.
    for (const char* button : {"btn_effect_on", "btn_effect_off"}) {
        seconds(1); // a pause, because the client doesn't immediately repeat a sound
        logged();
        tap(button);
        EXPECT_TRUE(hasLogged("btn_click")) << button;
    }
}

TEST_F(Options, SoundStaysOffUntilItIsSwitchedOn)
{
    Popup::open<OptionPopup>();
    for (const char* button : {"btn_music_on", "btn_effect_on"}) tap(button);
    // A new process has no muted sounds yet, and remembers no music.
    SoundControl::is_bgm = SoundControl::is_efx = true;
    SoundControl::playBgm("bgm_town");
    SoundControl::stopBgm();
    start();
    login();
    logged();
    Popup::open<OptionPopup>();
    EXPECT_TRUE(canTap("btn_effect_off"));
    // Nothing after this tap asks for bgm_town, so switching the music on must start it by itself.
    tap("btn_music_off");
    EXPECT_TRUE(hasLogged("[Sound play] \tbgm_town"));
}

TEST_F(Options, UnsavedSettingsAreReported)
{
    Popup::open<OptionPopup>();
    std::filesystem::remove_all(storage);
    // A plain file with the folder's name makes writing settings into that folder fail.
    std::ofstream(storage) << "no folder any more";
    tap("btn_music_on");
    EXPECT_EQ(text("text_message"), L::g("UI_OPTION_POPUP_TEXT_NOT_SAVED"));
    tap("btn_ok");
    EXPECT_TRUE(canTap("btn_music_off")) << "the setting must apply anyway";
    tap("btn_language_ios");
    tap("btn_7");
    tap("btn_ok");
    EXPECT_EQ(exits, 0);
    EXPECT_THAT(text("text_message"), HasSubstr("Nothing has changed"));
    tap("btn_ok");
    std::filesystem::remove(storage);
    // If the refused language were still held in memory, this would write it, and the next start
    // would no longer be in "en".
    GameVarControl::save("any", true); // writes all settings
    start();
    EXPECT_EQ(L::l, "en");
}

TEST_F(Options, ButtonsWithoutAFunctionAreHidden)
{
    Popup::open<OptionPopup>();
    // Shows that the popup is open, so the buttons below are really hidden.
    EXPECT_TRUE(canTap("btn_attendance"));
    for (const char* button :
         {"btn_facebook", "btn_coupon", "btn_ostrel_logout", "btn_mirrin_logout", "btn_ostrel_exit"})
        EXPECT_FALSE(canTap(button)) << button;
}

TEST_F(Options, CouponsBringTheirGiftOnce)
{
    // The field called gold holds silver; gold is in cash.
    const auto silver = GameData::player->gold;
    const auto redeem = [this](const std::string& code) {
        CouponPopup::load();
        tap("text_input");
        Stage::focus()->typed(code);
        tap("btn_ok");
        waitForCover();
        const std::string told = text("text_message");
        tap("btn_ok");
        return told;
    };
    for (const std::string& wrong :
         {std::string("nothing"), std::string("' OR 1=1 --"), std::string(5000, 'x'), std::string("쿠폰")})
        EXPECT_EQ(redeem(wrong), L::g("UI_CONST_MESSAGE_TEXT_MSG_invalid_coupon_number")) << wrong.substr(0, 20);
    EXPECT_EQ(GameData::player->gold, silver);
    // Spaces and case don't matter: this redeems the coupon, and "FIVESTARS" below counts as the
    // same one, so the silver rises by 1,000 in total, not 2,000.
    EXPECT_EQ(redeem(" fivestars "), "Two bronze stars and 1,000 silver for you!");
    EXPECT_EQ(GameData::player->gold, silver + 1000);
    EXPECT_EQ(redeem("FIVESTARS"), L::g("UI_CONST_MESSAGE_TEXT_MSG_already_get_coupon_number"));
    EXPECT_EQ(GameData::player->gold, silver + 1000);
}

} // namespace
