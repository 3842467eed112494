#pragma once

#include "game/display/PageFrame/AlarmSlot.h"
#include "game/display/PageFrame/CHUD.h"
#include "game/display/PageFrame/FrameBadges.h"
#include "game/display/PageFrame/FrameSlides.h"
#include "game/display/PageFrame/TowerLayer.h"
#include "game/display/page/Page.h"
#include "platform/Clock.h"

/// The town, the game's main screen: the towers and people of a section, and menus that lead to all other screens.
class FramePage : public Page {
public:
    explicit FramePage(const ArtNode& art) : Page(art) {}

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;
    bool stepBack() override;
    DisplayObject* at(Point own) override;

    CHUD& instHUD = part("instHUD");
    TowerLayer& instTowerLayer = part("instTowerLayer");
    void PlaceTower(const std::shared_ptr<Hero>& hero) { instTowerLayer.PlaceTower(hero); }

    // The menus are hidden while the player arranges towers
    bool IsShowFrameMenu() const { return slides.shown(); }
    void HideFrameMenu();
    void ShowFrameMenu();
    void showAddBtn();
    void hideAddBtn() { btn_tower_clear.visible = false; }

private:
    void watch();
    void showEditions();
    void fetchOnce();
    void welcomePlayer(); ///< opens the chat and greets the player; called only after the tutorial
    void greet();
    void greetSoon();
    void fetchEvents();
    void checkLoginReward();
    void fetchSection();
    void leaveEndedEvent();
    static void explainMove();
    void askForVelloc();

    AlarmSlot& instAlarm = part("instAlarm");
    Button& btn_tower_clear = part("btn_tower_clear");

    FrameSlides slides{*this};
    FrameBadges badges{*this};

    bool fetched_once_ = false;
    /// When `checkLoginReward()` was first called or has last sent a request, in seconds since the program started; 0
    /// before the first call.
    double reward_checked_at_ = 0;
    std::weak_ptr<Alarm> shown_alarm_;
    Registration comes_back_, premium_;
    Clock::Timer greeting_;
};
