#pragma once

#include "game/display/PageTitle/CrossPromotion.h"
#include "game/display/PageTitle/ServerSlot.h"
#include "game/display/page/Page.h"

/// The first screen: downloads updates, lets the player choose a server, and logs in. If the service has ended, shows a
/// notice instead, and ends the game when the player closes the notice.
class TitlePage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;

    void loginSelectServer(int server_id);

private:
    void loadingProgress(int step, int total); ///< shows how many of the game's tables have been read
    void offerServer();                        ///< lets the player choose a server; also called after a refused login
    void openServers();                        ///< shows all servers
    void offerLogin();                         ///< shows the platform's login button; also called after a failed login
    void DLStart();
    void signIn();
    void doPreLoginServerEffect();
    void preLogined();
    void showWaiting(bool waits);
    void deviceLogined();
    void checkToken();
    void waitForPlayer();       ///< hides the buttons while the platform logs the player in
    void logIn(bool has_token); ///< `has_token`: whether the platform remembers the player
    void onGuestClick();
    void guestLogin();
    bool isNewEnough();
    void userLogined();

    Button& btn_connect = part("btn_connect");
    ServerSlot& instMyServer = part("instMyServer");
    Button& btn_mirrin_login = part("btn_mirrin_login");
    Button& btn_ostrel_login = part("btn_ostrel_login");
    Button& btn_guest_login = part("btn_guest_login");
    Clip& insPos = part("insPos");
    Clip& instLoading = part("instLoading");
    /// Shown while the edition for the streaming platform (Ostrel) downloads updates.
    Clip& instOstrelPreLoading = part("instOstrelPreLoading");
    Clip& loading_bar = part("loading_bar");
    TextField& text_loading = part("loading_bar.text_loading");
    TextField& text_dl = part("text_dl");
    TextField& text_version = part("text_version");

    std::shared_ptr<Clip> effect_title;
    std::shared_ptr<CrossPromotion> promotion;    ///< shows advertisements for the publisher's other games
    Registration progress_, refusals_, failures_; ///< callbacks for the login's progress, refusals and failures
};
