#pragma once

#include "game/display/PageFrame/TowerLayer.h"
#include "game/display/page/Page.h"

/// The town. So far it greets the player and shows the land; its menus are being built.
class FramePage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onDeactivated() override { instTowerLayer.UnBuild(); }

    TowerLayer& instTowerLayer = part("instTowerLayer");

    void PlaceTower(const std::shared_ptr<Hero>& hero) { instTowerLayer.PlaceTower(hero); }

    // The menus make room while towers are placed
    bool IsShowFrameMenu() const { return instMenus.visible; }
    void ShowFrameMenu() { instMenus.visible = true; }
    void HideFrameMenu() { instMenus.visible = false; }
    void showAddBtn() {}
    void hideAddBtn() {}

private:
    Clip& instMenus = part("instMenus");
    TextField& text_name = part("instMenus.text_name");
    TextField& text_level = part("instMenus.text_level");
    TextField& text_silver = part("instMenus.text_silver");
    TextField& text_gold = part("instMenus.text_gold");
    Registration player_changes;
};
