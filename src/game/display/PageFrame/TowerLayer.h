#pragma once

#include "game/display/PageFrame/CDxHeroSelect.h"
#include "game/display/PageFrame/CDxSelectTowerInfo.h"
#include "game/display/PageFrame/CDxTowerModify.h"
#include "game/display/PageFrame/CLayerNPC.h"
#include "game/display/PageFrame/OneTower.h"

class FramePage;
struct Section;

/// The land of the town: the towers of the section that is shown, and its people. Here heroes are placed as towers.
/// Each change is drawn at once and sent to the server, whose answer is drawn again.
class TowerLayer : public Clip {
public:
    using Clip::Clip;

    void Create(FramePage& page);
    void Build(); ///< for the section that CDrovutil has selected
    void UnBuild();

    void PlaceTower(const std::shared_ptr<Hero>& hero); ///< the picker's choice for the free place
    void deployTower(int idx, const std::shared_ptr<Hero>& hero, int line);
    void RemoveTower(int idx);
    void clearTower();

    bool isGround(const DisplayObject& part) const; ///< neither a tower nor people
    void onThisClick();                             ///< a tap on the ground: the menus make room, or come back
    void endEditing();                              ///< the menus come back
    void onCloseMenu();                             ///< the panels close

    CLayerNPC& instLayerNPC = part("instLayerNPC");

protected:
    virtual void onTower(const OneTower& place);

    int line_of_free = 0; ///< what the server gets as the line of a free place

private:
    static constexpr int places = 8; ///< as many as the section's record holds

    void onEmptyPlace(OneTower& place);
    void makeRoom(const OneTower& place); ///< for the panels about it
    void showRange(const OneTower& place, const Hero& hero);
    std::set<int> standing() const; ///< the heroes who have a place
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
    std::vector<std::shared_ptr<OneTower>> towers_; ///< by place, from 1
    int section_id_ = 0;
    int selectedIdx = 0; ///< the free place that waits for a hero
};
