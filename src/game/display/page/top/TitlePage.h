#pragma once

#include "game/display/PageTitle/CrossPromotion.h"
#include "game/display/PageTitle/ServerSlot.h"
#include "game/display/page/Page.h"

/// The first screen of every run: fetches what is new, lets the player choose a server, and leads into the game. With
/// the service ended it shows the notice of that, whose closing ends the game.
class TitlePage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;

    void loginSelectServer(int server_id);

private:
    void loadingProgress(int step, int total); ///< of the game's tables
    void offerServer();                        ///< also after a refused login
    void openServers();                        ///< all there are
    void offerLogin();                         ///< of the platform's account, also after a failed one
    void DLStart();
    void signIn();
    void doPreLoginServerEffect();
    void preLogined();
    void showWaiting(bool waits);
    void deviceLogined();
    void checkToken();
    void waitForPlayer(); ///< platforms take their time to say who he is
    void onClick();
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
    Clip& instOstrelPreLoading = part("instOstrelPreLoading"); ///< while that edition fetches what is new
    Clip& loading_bar = part("loading_bar");
    TextField& text_loading = part("loading_bar.text_loading");
    TextField& text_dl = part("text_dl");
    TextField& text_version = part("text_version");

    std::shared_ptr<Clip> effect_title;
    std::shared_ptr<CrossPromotion> promotion; ///< goes on when the page has gone
    bool loading_completed = false;            ///< waits for a login
    bool ostrel_valid_token = false;
    Registration progress_, refusals_, failures_; ///< on the way in
};
