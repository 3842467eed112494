/*
 * Leads the player from the download of updates to the town, or to the choice of a name, as a
 * chain of callbacks in which each step starts the next. After the download come a Google Play
 * sign-in where it applies, the title animation, the login server, the choice of a game server,
 * the device login and at last the account login. `GameData::myServer` carries the chosen server
 * between these steps. Refused and failed logins arrive through registrations made in
 * `onCreated()`, and bring back the choice of server or the login buttons. Each step shows and
 * hides the parts it needs, so a step that can be repeated has to undo what the waiting state
 * changed.
 */
#include "game/display/page/top/TitlePage.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/SoundControl.h"
#include "game/common/askOnce.h"
#include "game/common/dl/DLManager.h"
#include "game/control/SOControl.h"
#include "game/control/SOManager.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Server.h"
#include "game/display/page/BgPage.h"
#include "game/display/page/top/CreateIDPage.h"
#include "game/display/page/top/FramePage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/RewardSpecialPopup.h"
#include "game/display/popup/main/SelectServerPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GameServer.h"
#include "game/logic/LoginServer.h"
#include "game/logic/PlayerLogic.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/Animation.h"
#include "platform/Stage.h"

// Used for the page's announcement and for the events sent below, so a change here affects both.
constexpr const char* screen_name = "타이틀 화면";
const Announce<TitlePage> announced{
    {.key = "title", .level = 1, .disposable = true, .always_open = true, .tracked_as = screen_name}};

namespace {

// The animation's last frame, and the base for its duration: at 30 frames a second, 85 frames
// would take about 2.8 seconds.
constexpr int title_frames = 85;

void sendEvent(const char* action)
{
    InterDevice::call_google_analytics_send_eventTracker.update(screen_name, action);
}

// Has its own texts instead of using `L::g`. Every language except Korean gets the English one.
void showEndOfService()
{
    SimplePopup::load(L::l == "ko" ? "KORVANTH\n서비스가 종료되었습니다.\n\n확인 버튼 입력 시 앱이 종료됩니다."
                                   : "KORVANTH's\nservice has been over.\n\nTouch the Confirm button to close the app.",
                      [] { InterDevice::goto_shutdown.update(); });
}

} // namespace

void TitlePage::onCreated()
{
    // A tap on these buttons means a fresh login, hence `false`: with `true`, Ostrel's edition
    // would ask for the account's data without logging in first.
    for (Button* button : {&btn_mirrin_login, &btn_ostrel_login}) button->onClick([this] { logIn(false); });
    btn_guest_login.onClick([this] { onGuestClick(); });
    onTap(btn_connect, "btn_click1", [this] {
        if (GameData::myServer) loginSelectServer(GameData::myServer->id);
    });
    instMyServer.setFunc([this](int) { openServers(); });
    // Everything here belongs to a later step, which shows it when its turn comes.
    for (DisplayObject* part :
         std::initializer_list<DisplayObject*>{&instMyServer, &btn_connect, &btn_mirrin_login, &btn_ostrel_login,
                                               &btn_guest_login, &instLoading, &loading_bar})
        part->visible = false;

    const char* title = Setting::IS_OSTREL ? "OstrelTitle" : Setting::IS_MIRRIN ? "MirrinTitle" : "NormalTitle";
    effect_title = Classes::make(std::string("game.resource.object.") + title);
    effect_title->visible = false;
    effect_title->stopAt(1);
    insPos.add(effect_title);

    // These registrations are members because refusals and failures can come at any point of the
    // login, not just as the answer to one call.
    progress_ = GameServer::tables_read.watch([this](int step, int total) { loadingProgress(step, total); });
    refusals_ = GameServer::refused.watch([this] { offerServer(); });
    failures_ = GameServer::login_failed.watch([this] {
        if (shown()) offerLogin();
    });
}

void TitlePage::onActivated()
{
    sendEvent("타이틀화면 실행");
    text_version.setText(GameData::prop.version);
    // An ended service stops here: without the download, no later step of the login begins.
    if (Setting::IS_SERVICE_ENDED)
        showEndOfService();
    else
        DLStart();
}

void TitlePage::DLStart()
{
    const auto progress = [this](const std::string&, int number, int count, double received, double total) {
        text_dl.setText(StringUtil::outOf(number, count) + " (" +
                        StringUtil::outOf((long long)received, (long long)total) + ")");
    };
    // Stays visible until `doPreLoginServerEffect()` hides it.
    instOstrelPreLoading.visible = Setting::IS_OSTREL;
    DLManager::dl(whileAlive(progress), whileAlive([this] {
                      text_dl.setText("");
                      if (GameData::prop.provider == "googleplay")
                          signIn();
                      else
                          doPreLoginServerEffect();
                  }));
}

void TitlePage::signIn()
{
    // Shared with its own callback, so that it outlives this method and the callback can end it.
    // If it weren't ended, a second answer would play the animation and log in again.
    const auto registration = std::make_shared<Registration>();
    *registration = InterDevice::inter_call_back_googlegames_signin.watch(
        whileAlive([this, registration](bool ok, const std::string& player) {
            registration->end();
            // An id that is already set wins over the one from the sign-in. A failed sign-in
            // changes nothing, and the login goes on without it.
            if (ok && GameData::prop.uid2.empty()) GameData::prop.uid2 = player;
            doPreLoginServerEffect();
        }));
    // Comes after `watch()`, so that even an immediate answer finds the callback in place.
    InterDevice::inter_call_googlegames_signin.update();
}

void TitlePage::doPreLoginServerEffect()
{
    instOstrelPreLoading.visible = false;
    effect_title->visible = true;
    effect_title->playFrom(1);
    // Logs in after the animation's duration, even if a slow machine hasn't drawn all frames of the animation.
    afterSeconds(title_frames / double(Stage::frames_per_second), whileAlive([this] {
                     effect_title->stopAt(title_frames);
                     LoginServer::login(whileAlive([this] { preLogined(); }));
                 }));
}

void TitlePage::preLogined()
{
    const bool is_first_run = SOControl::isFirstRun();
    // Guests can log in again only with the data saved on this device, so warn the player if saving fails.
    if (!SOManager::isSaved()) SimplePopup::load(L::g("UI_TITLE_TEXT_SIMPLE_POPUP_NOT_KEPT"));
    // Only Korean players are asked to agree, on their first run or whenever the login server
    // demands it. The login doesn't wait for the answer.
    if (LoginServer::is_login_server && (LoginServer::need_term || is_first_run) && L::l == "ko")
        PlayerLogic::reqAgreement([] {
            if (!GameView::chkPopupDup("agree")) GameView::loadPopup("agree");
        });
    promotion = std::make_shared<CrossPromotion>();
    promotion->start();
    if (LoginServer::is_login_server) return offerServer();

    // Without a login server there is nothing to choose: this entry takes the place of the chosen
    // server, and the device login follows at once.
    GameData::myServer = std::make_shared<Server>();
    GameData::myServer->name = "dev";
    GameServer::deviceLogin(whileAlive([this] { deviceLogined(); }));
}

// Also undoes the waiting state, since a refused login or an outdated version leads back here. If
// no server is known for the player, the list opens in place of the page's own slot and button.
void TitlePage::offerServer()
{
    showWaiting(false);
    loading_bar.visible = false;
    if (!LoginServer::is_login_server) return void(btn_connect.visible = true); // there is only one server
    const auto server = LoginServer::getMyServer();
    if (!server) return openServers();
    GameData::myServer = server;
    instMyServer.Build(server, ServerSlot::OwnServer);
    instMyServer.visible = btn_connect.visible = true;
    sendEvent("서버선택창 출현");
}

void TitlePage::openServers()
{
    Popup::open<SelectServerPopup>(whileAlive([this](int server_id) { loginSelectServer(server_id); }));
}

// Called with the player's own server from the page's button, or with any server from the list.
// Nothing on the page changes until `LoginServer::select()` agrees, so after a refusal the player
// can choose again.
void TitlePage::loginSelectServer(int server_id)
{
    // If the server is closed, and the page has no button that opens the list of servers, show the list again.
    if (!LoginServer::accepts(server_id) && !instMyServer.visible) openServers();
    if (!LoginServer::select(server_id)) return;
    if (const auto server = LoginServer::getServer(server_id)) GameData::myServer = server;
    sendEvent("서버선택버튼 클릭");
    instMyServer.visible = btn_connect.visible = false;
    showWaiting(true);
    GameServer::deviceLogin(whileAlive([this] { deviceLogined(); }));
}

void TitlePage::loadingProgress(int step, int total)
{
    loading_bar.visible = true;
    loading_bar.stopAt(step);
    // Rounds to the nearest percent in whole numbers: step 2 of 3 gives (400 + 3) / 6 = 67, where
    // plain division would give 66. `total` must not be 0.
    text_loading.setText(std::to_string((200 * step + total) / (2 * total)) + "%");
}

void TitlePage::showWaiting(bool waits)
{
    instLoading.visible = waits;
    if (waits)
        instLoading.play();
    else
        instLoading.stop();
}

// Only the editions with a platform account can have a remembered player. The others go straight
// to the account login, where `has_token` has no effect.
void TitlePage::deviceLogined()
{
    if (Setting::IS_OSTREL || Setting::IS_MIRRIN) return checkToken();
    logIn(false);
}

void TitlePage::checkToken()
{
    constexpr double patience = 10; // seconds to wait for an answer; then the player has to log in

    const auto answered = whileAlive([this](bool has_token) {
        if (has_token)
            logIn(true);
        else
            offerLogin();
    });
    if (Setting::IS_OSTREL) {
        // Ostrel answers with text, and anything but "1" counts as no token. Mirrin's answer is
        // passed on as it is.
        askOnce(InterDevice::call_ostrel_is_valid_token, InterDevice::back_ostrel_is_valid_token, patience,
                [answered](const std::string& valid) { answered(valid == "1"); });
    } else {
        askOnce(InterDevice::call_mirrin_has_token, InterDevice::back_mirrin_has_token, patience, answered);
    }
}

void TitlePage::offerLogin()
{
    // The login button's `y` in the two layouts. On iOS the guest button is shown too, so Ostrel's
    // button is placed at 516; elsewhere it stands alone at 591.
    struct Place {
        double beside_guest, alone;
    };
    showWaiting(false);
    const Place place = Setting::IS_OSTREL ? Place{516, 591} : Place{520, 608};
    Button& button = Setting::IS_OSTREL ? btn_ostrel_login : btn_mirrin_login;
    button.visible = true;
    button.y = Setting::IS_IOS ? place.beside_guest : place.alone;
    btn_guest_login.visible = Setting::IS_IOS;
    loading_bar.visible = false;
}

void TitlePage::waitForPlayer()
{
    btn_ostrel_login.visible = btn_mirrin_login.visible = btn_guest_login.visible = false;
    showWaiting(true);
}

// Returns false before the player has answered the notice, so callers must stop at once. The
// notice's callback then opens the update link and shows the buttons from which the player can try
// again.
bool TitlePage::isNewEnough()
{
    if (GameServer::checkVersion()) return true;
    SimplePopup::load(L::g("UI_TITLE_TEXT_SIMPLE_POPUP_ERROR_NEW_VERSION"), whileAlive([this] {
                          GameServer::tryUpdateLink();
                          if (Setting::IS_OSTREL || Setting::IS_MIRRIN)
                              offerLogin();
                          else
                              offerServer();
                      }));
    return false;
}

void TitlePage::logIn(bool has_token)
{
    if (!isNewEnough()) return;
    const auto logined = whileAlive([this] { userLogined(); });
    // On iOS, the login with the messenger (Mirrin) may never answer. Keep the buttons, so that the player can try
    // again.
    const bool keeps_buttons = Setting::IS_MIRRIN && Setting::IS_IOS;
    if (!keeps_buttons) waitForPlayer();

    // The token matters only for Ostrel. Mirrin's edition makes the same call with or without one.
    if (Setting::IS_OSTREL && has_token)
        GameServer::getInfoWithOstrel(logined);
    else if (Setting::IS_OSTREL)
        GameServer::userLoginWithOstrel(logined);
    else if (Setting::IS_MIRRIN)
        GameServer::userLoginWithMirrin(logined);
    else
        GameServer::userLogin(logined);
}

// Checks the version before the warning. The warning is marked as given only in the popup's
// callback, so until that has run, the next tap shows it again.
void TitlePage::onGuestClick()
{
    if (!isNewEnough()) return;
    if (!SOControl::isFirstGuest()) return guestLogin();
    DecidePopup::load(L::g("UI_TITLE_TEXT_SIMPLE_POPUP_ERROR_GUEST_WARNING"), whileAlive([this] {
                          SOControl::setFirstGuest();
                          guestLogin();
                      }));
}

// Takes the same call as the editions without a platform account, whatever the edition.
void TitlePage::guestLogin()
{
    waitForPlayer();
    GameServer::userLogin(whileAlive([this] { userLogined(); }));
}

// The common end of all logins. A player without a name goes to `CreateIDPage`, and the music, the
// report and the reward below are skipped.
void TitlePage::userLogined()
{
    const bool has_name = GameData::player && !GameData::player->name.empty();
    close();
    if (!has_name) return Page::open<CreateIDPage>();
    Page::open<BgPage>();
    Page::open<FramePage>();
    SoundControl::playBgm("bgm_town");
    LoginServer::report();
    // Opened last, when the town is already there to lie behind it.
    if (!AttackData::card_reward.empty()) Popup::open<RewardSpecialPopup>();
}
