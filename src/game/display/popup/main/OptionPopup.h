/*
 * Declares the options popup, whose buttons are bound to parts of the layout by name and shown or
 * hidden by edition and sound state.
 */
#pragma once

#include "game/display/popup/Popup.h"

/// The settings, and buttons for the player's account, such as logging out.
class OptionPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    void chooseEdition();
    void BuildSwitches();
    // `hook` is the platform's own logout call.
    void logOut(const Updater& hook);

    Button& btn_change_server = part("btn_change_server");
    Button& btn_facebook = part("btn_facebook");
    Button& btn_coupon = part("btn_coupon");
    Button& btn_mirrin_logout = part("btn_mirrin_logout");
    Button& btn_ostrel_logout = part("btn_ostrel_logout");
    Button& btn_ostrel_exit = part("btn_ostrel_exit");
    // Music and effects each have two buttons, of which BuildSwitches() shows one. The "on" button
    // is visible while the sound is on and turns it off.
    Button& btn_music_on = part("btn_music_on");
    Button& btn_music_off = part("btn_music_off");
    Button& btn_effect_on = part("btn_effect_on");
    Button& btn_effect_off = part("btn_effect_off");
    TextField& text_version = part("text_version");
    TextField& text_member = part("text_member");
};
