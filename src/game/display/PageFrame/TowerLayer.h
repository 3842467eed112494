#pragma once

#include "game/display/PageFrame/CDxHeroSelect.h"
#include "game/display/PageFrame/CDxSelectTowerInfo.h"
#include "game/display/PageFrame/CDxTowerModify.h"
#include "game/display/PageFrame/CLayerNPC.h"
#include "game/display/PageFrame/OneTower.h"

class FramePage;
struct Section;

/// The ground of the town, with the towers and the people of the current section. The player places heroes as towers
/// here. Each change is drawn immediately and sent to the server. After the answer, the towers are drawn as the server
/// has stored them.
class TowerLayer : public Clip {
public:
    using Clip::Clip;

    void Create(FramePage& page);
    void Build(); ///< shows the section `AttackData::mSelectSectionId`
    void UnBuild();

    /// Lets the player choose one of the hero's two towers, then places it.
    void PlaceTower(const std::shared_ptr<Hero>& hero);
    void deployTower(int idx, const std::shared_ptr<Hero>& hero, int branch);
    void RemoveTower(int idx);
    void clearTower();

    bool isGround(const DisplayObject& part) const; ///< whether the part is neither a tower nor a person
    /// Called after a tap on the ground. Hides the menus, or shows them again if they are hidden.
    void onThisClick();
    void endEditing();  ///< shows the town's menus and closes the panels
    void closePanels(); ///< closes the panels for towers, such as the list of heroes

    CLayerNPC& instLayerNPC = part("instLayerNPC");

protected:
    /// The server gets a list with the upgrade branch of each tower. This number stands for places without a tower.
    int branch_of_empty_place = 0;

private:
    static constexpr int places = 8; ///< number of tower places in a section's record

    void onEmptyPlace(OneTower& place);
    void onTower(const OneTower& place);
    void chooseHero(OneTower& place);         ///< shows the heroes that can be placed here
    void makeRoom(const OneTower& place);     ///< hides the menus and keeps the panels away from the place
    void placeButtons(const OneTower& place); ///< places them above or below the tower, where they cover less
    void showRange(const OneTower& place, const Hero& hero);
    std::set<int> standing() const; ///< returns the ids of the heroes placed as towers, and 0 for empty places
    void SaveDataTo();

    DisplayObject& instBg = part("instBg");
    DisplayObject& instRectForAutoDisplayNPCWords = part("instRectForAutoDisplayNPCWords");
    Clip& instForCircleRange = part("instForCircleRange");
    Panel& range = part("instForCircleRange.range");
    Clip& instForTower = part("instForTower");
    CDxHeroSelect& instDxHeroSelect = part("instDxHeroSelect");
    CDxSelectTowerInfo& instDxSelectTowerInfo = part("instDxSelectTowerInfo");
    CDxTowerModify& instDxTowerModify = part("instDxTowerModify");

    FramePage* mpPage = nullptr;
    std::vector<std::shared_ptr<OneTower>> towers_; ///< `towers_[0]` is place 1
    int section_id_ = 0;
    int selectedIdx = 0; ///< the tower place for which the player chooses a hero
};
