/*
 * Connects the three buttons of a selected tower to popups and to the tower layer. Create has to
 * run before a click, because handlers go through layer_. The handlers read idx_ and hero_ when
 * they run, so setTowerData can switch to another tower without connecting the buttons again.
 */
#include "game/display/PageFrame/CDxTowerModify.h"

#include "game/common/data/ImageResource.h"
#include "game/data/bean/Hero.h"
#include "game/data/model/HeroModel.h"
#include "game/display/PageFrame/TowerLayer.h"
#include "game/display/popup/main/AdvanceTowerPopup.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SelectTowerTypePopup.h"
#include "lib/L.h"

const Announce<CDxTowerModify> announced;

void CDxTowerModify::Create(TowerLayer& layer)
{
    layer_ = &layer;
    btn_change.onClick([this] {
        Hide();
        Popup::open<SelectTowerTypePopup>(idx_, hero_);
    });
    btn_reserve_remove.onClick([this] { askToRemove(); });
    btn_upgrade.onClick([this] {
        layer_->endEditing();
        Popup::open<AdvanceTowerPopup>(hero_);
    });
}

void CDxTowerModify::setTowerData(int place, const std::shared_ptr<Hero>& hero)
{
    idx_ = place;
    hero_ = hero;
    const auto model = hero->model();
    if (!model) return;
    ImageResource::show(bg, "images", model->image + "_frame", "png");
    // The grade serves directly as the number of the animation frame.
    frame.stopAt(model->grade);
}

void CDxTowerModify::askToRemove()
{
    DecidePopup::load(L::g("UI_CDX_TOWER_MODIFY_TEXT_DECIDE_POPUP_REMOVE_TOWER"),
                      whileAlive([this] { layer_->RemoveTower(idx_); }));
}
