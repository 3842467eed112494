#pragma once

#include <deque>
#include <functional>

#include "game/display/PageFrame/AlarmSlot.h"
#include "game/display/PageFrame/CHUD.h"
#include "game/display/PageFrame/FrameBadges.h"
#include "game/display/PageFrame/FrameSlides.h"
#include "game/display/PageFrame/TowerLayer.h"
#include "game/display/page/Page.h"

/// The town, where the player comes home after everything: the towers and people of a section, and around them the ways
/// to all other screens.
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

    // The menus make room while the player arranges towers
    bool IsShowFrameMenu() const { return slides.shown(); }
    void HideFrameMenu();
    void ShowFrameMenu();
    void showAddBtn();
    void waitWithGreetings(); ///< nobody wants to sell anything to who has just lost a battle
    void hideAddBtn() { btn_tower_clear.visible = false; }

private:
    void watch();
    void showEditions();
    void fetchOnce();
    void receive(); ///< a player who has learned all
    void greet();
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
    std::deque<std::function<void()>> greetings_; ///< of the day, still to come
    double greeted_at_ = 0;                       ///< in seconds
    double reward_checked_at_ = 0;                ///< seconds since the epoch; 0 before the first time
    std::weak_ptr<Alarm> alarm_;                  ///< whose messages have run
    Registration comes_back_, premium_;
};
