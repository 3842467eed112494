/*
 * Runs the editing of towers on the town's ground. `Create` must come first: it makes the places
 * and connects the taps. `Build` then fills the places from the section's model and its record. A
 * tap on an empty place leads through the list of heroes and `PlaceTower` to a popup for the
 * branch, a tap on a tower opens its info and buttons. Changes end in `SaveDataTo`, which sends
 * all places at once and calls `Build` again after the answer. `selectedIdx` links the steps of
 * placing a hero.
 */
#include "game/display/PageFrame/TowerLayer.h"

#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/display/TutorialLogic.h"
#include "game/display/keepOnScreen.h"
#include "game/display/page/BgPage.h"
#include "game/display/page/top/FramePage.h"
#include "game/display/popup/main/SelectTowerTypePopup.h"
#include "game/logic/AttackLogic.h"
#include "platform/Stage.h"

const Announce<TowerLayer> announced;

void TowerLayer::Create(FramePage& page)
{
    mpPage = &page;
    // These parts can lie under the player's finger where no tower is, so a tap on them counts as
    // a tap on the ground.
    for (DisplayObject* ground : std::initializer_list<DisplayObject*>{&instBg, &instRectForAutoDisplayNPCWords,
                                                                       &instForCircleRange, &instDxSelectTowerInfo})
        ground->onClick([this] { onThisClick(); });
    for (int i = 0; i < places; ++i) {
        const auto tower = Classes::make<OneTower>();
        tower->emptyCall = [this](OneTower& place) { onEmptyPlace(place); };
        tower->towerCall = [this](OneTower& place) { onTower(place); };
        instForTower.add(tower);
        towers_.push_back(tower);
    }
    instDxHeroSelect.Create(page);
    instDxTowerModify.Create(*this);
    instLayerNPC.Create(instForTower, instRectForAutoDisplayNPCWords);
    if (GameData::player) AttackData::mSelectSectionId = GameData::player->last_section;
    closePanels();
}

void TowerLayer::Build()
{
    const int section_id = AttackData::mSelectSectionId;
    // `exchange` stores the new id and returns the old one. Panels close only if the section
    // changes, so a redraw of the same section leaves an open list of heroes alone.
    if (section_id != std::exchange(section_id_, section_id)) closePanels();
    const auto model = AttackData::getSectionModel(section_id);
    const auto section = AttackData::getSection(section_id);
    for (std::size_t i = 0; i < towers_.size(); ++i) {
        const int number = int(i) + 1;
        // A map may have fewer places than `towers_`. The surplus ones are cleared, which also
        // sets their hero to 0 for `SaveDataTo`.
        if (!model || !model->tower_map.contains(number)) {
            towers_[i]->Clear();
            continue;
        }
        towers_[i]->setBase(number, model->tower_map.at(number));
        // `setHero` comes after `setBase` because it draws with the new number. Without a record,
        // the place is drawn empty.
        towers_[i]->setHero(section ? section->heroes()[i] : 0, section ? section->types[i] : 0);
    }
    if (instDxHeroSelect.visible) instDxHeroSelect.Build(standing());
    if (!model) return;
    if (const auto land = Page::get<BgPage>()) land->setMap(model->image);
    instLayerNPC.Build(*model);
}

void TowerLayer::onEmptyPlace(OneTower& place)
{
    if (!TutorialLogic::chkTutorial("tower", place.idx)) return;
    if (AttackData::getSection(section_id_)) return chooseHero(place);
    // The server may have copied towers to a new section. As long as the section's record is missing, the client
    // doesn't show them, and the next change would remove them.
    AttackLogic::reqSectionData(section_id_, whileAlive([this, &place] {
                                    Build();
                                    // `Build` may just have drawn a tower here from the new
                                    // record. Then the place is no longer empty, and the list
                                    // stays closed.
                                    if (place.setHeroId == 0) chooseHero(place);
                                }));
}

void TowerLayer::chooseHero(OneTower& place)
{
    // Must come before `mark` and `selectedIdx`, since it resets both.
    closePanels();
    makeRoom(place);
    instDxHeroSelect.Show(standing());
    place.mark(true);
    selectedIdx = place.idx;
}

void TowerLayer::onTower(const OneTower& place)
{
    const auto hero = HeroData::getHero(place.setHeroId);
    if (!hero || !hero->model() || !TutorialLogic::chkTutorial("tower_sel", place.idx)) return;
    closePanels();
    makeRoom(place);
    instDxSelectTowerInfo.Build(*hero, place.kind());
    instDxSelectTowerInfo.Show();
    showRange(place, *hero);
    instDxTowerModify.setTowerData(place.idx, hero);
    placeButtons(place);
    instDxTowerModify.Show();
}

void TowerLayer::placeButtons(const OneTower& place)
{
    const auto boxOf = [](const DisplayObject& object) { return object.placement().around(object.bounds()); };
    // Moves the buttons to the height `y`, centred on the tower, and returns the area of the tower
    // places they cover. It measures after `keepOnScreen`, which may have shifted them.
    const auto put = [&](double y) {
        instDxTowerModify.x = place.base.sx - instDxTowerModify.width() / 2;
        instDxTowerModify.y = y;
        keepOnScreen(instDxTowerModify);
        double covered = 0;
        for (const auto& tower : towers_) {
            const Rect hidden = boxOf(*tower).cut(boxOf(instDxTowerModify));
            covered += hidden.width * hidden.height;
        }
        return covered;
    };
    const Rect chosen = boxOf(place);
    const double above = chosen.y - instDxTowerModify.height(), covered_above = put(above);
    // The second call has already moved the buttons below the tower, so they stay there on a tie.
    // If they cover 200 above and 500 below, the third call moves them back up.
    if (put(chosen.bottom()) > covered_above) put(above);
}

void TowerLayer::makeRoom(const OneTower& place)
{
    constexpr int below = 1, above = 2;
    constexpr double lower_places = 420;
    // A place at y 500 selects frame 2, one at exactly 420 still frame 1.
    stopAt(place.y > lower_places ? above : below); // moves the panels away from the place
    if (mpPage->IsShowFrameMenu()) mpPage->HideFrameMenu();
    mpPage->hideAddBtn();
}

void TowerLayer::showRange(const OneTower& place, const Hero& hero)
{
    const auto step = HeroData::getUpgrade(hero.model()->type, place.kind().branch, place.kind().level);
    // The hero's own range, the equipment's and the upgrade's add up: 100 + 20 + 30 gives a radius
    // of 150 and a circle 300 wide. An upgrade that isn't found adds 0.
    const double wanted =
        HeroData::getRange(hero.hero_id) + HeroData::getEquipRange(hero.hero_id) + (step ? step->range : 0);
    const double radius = std::clamp(wanted, 0.0, Stage::width);
    range.resize(2 * radius, 2 * radius);
    range.x = place.base.sx - radius;
    range.y = place.base.sy - radius;
    instForCircleRange.visible = true;
}

bool TowerLayer::isGround(const DisplayObject& part) const
{
    return !instForTower.contains(part) && !instLayerNPC.contains(part);
}

void TowerLayer::onThisClick()
{
    // With the menus hidden, a tap ends the editing. With the menus shown, it hides them, unless a
    // tooltip is open or the tutorial still locks `option`.
    if (!mpPage->IsShowFrameMenu())
        endEditing();
    else if (!mpPage->instHUD.isTooltipShown() && TutorialLogic::chkTutorial("option"))
        mpPage->HideFrameMenu();
}

void TowerLayer::endEditing()
{
    mpPage->ShowFrameMenu();
    closePanels();
}

void TowerLayer::closePanels()
{
    instDxHeroSelect.Hide();
    instDxSelectTowerInfo.Hide();
    instDxTowerModify.Hide();
    instForCircleRange.visible = false;
    for (const auto& tower : towers_) tower->mark(false);
    selectedIdx = 0;
}

void TowerLayer::PlaceTower(const std::shared_ptr<Hero>& hero)
{
    // Hides just the list instead of calling `closePanels`, which would set `selectedIdx` to 0
    // before the popup gets it.
    instDxHeroSelect.Hide();
    mpPage->showAddBtn();
    Popup::open<SelectTowerTypePopup>(selectedIdx, hero);
}

void TowerLayer::deployTower(int idx, const std::shared_ptr<Hero>& hero, int branch)
{
    // `idx` counts from 1. For 0 or a number above 8, `at` throws instead of changing another
    // place.
    towers_.at(std::size_t(idx - 1))->setHero(hero->hero_id, branch);
    SaveDataTo();
}

void TowerLayer::RemoveTower(int idx)
{
    towers_.at(std::size_t(idx - 1))->Remove();
    SaveDataTo();
}

void TowerLayer::clearTower()
{
    // All places are emptied before the single save, so the server gets one request rather than
    // one per tower.
    for (const auto& tower : towers_) tower->Remove();
    SaveDataTo();
}

std::set<int> TowerLayer::standing() const
{
    std::set<int> heroes;
    for (const auto& tower : towers_) heroes.insert(tower->setHeroId);
    return heroes;
}

void TowerLayer::SaveDataTo()
{
    std::array<int, places> heroes{}, branches{};
    for (std::size_t i = 0; i < towers_.size(); ++i) {
        heroes[i] = towers_[i]->setHeroId;
        // An empty place has branch 0 in its kind, so the number for empty places is put in
        // explicitly.
        branches[i] = heroes[i] > 0 ? towers_[i]->kind().branch : branch_of_empty_place;
    }
    // After the answer, draw the towers that the server has stored. If the server has refused the change, this undoes
    // it on the screen.
    AttackLogic::deploy(section_id_, heroes, branches, whileAlive([this] { Build(); }));
    // Brings the menus back without waiting for the answer.
    endEditing();
}

void TowerLayer::UnBuild()
{
    // Only the people are taken down. The towers stay until the next `Build`.
    instLayerNPC.UnBuild();
}
