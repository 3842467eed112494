/*
 * Fills the tooltip for a tapped thing and carries out what its buttons offer. A screen calls
 * SetBelongToMC() first; Show() then stores the thing and its index, gets the text from AssetText,
 * lets DecideDisplayBtns() narrow the screen's offer to what suits the thing, and places the box.
 * The button handlers run later and read the stored thing again through tapped(), so a button may
 * be shown only for the kind of thing that its handler expects.
 */
#include "game/display/Tooltip/CTooltipAsset.h"

#include <map>

#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Rune.h"
#include "game/data/model/HeroModel.h"
#include "game/data/model/ItemModel.h"
#include "game/display/GameView.h"
#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Tooltip/AssetText.h"
#include "game/display/TutorialLogic.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/EnhancePopup.h"
#include "game/display/popup/main/EvolutionPopup.h"
#include "game/display/popup/main/ImbuePopup.h"
#include "game/display/popup/main/InvenSellPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/EquipLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/PvpLogic.h"
#include "lib/L.h"

const Announce<CTooltipAsset> announced;

namespace {

constexpr int imbue_level = 40; ///< the level from which a piece of equipment can be imbued
/// Default for `ItemModel::compose_cnt`: how many shards make a piece of equipment, or how many echoes make a hero.
constexpr int compose_count = 10;
constexpr int last_rune_level = 10;

// Show() looks a set up with at(), which throws std::out_of_range for a missing key, so a set that
// DecideDisplayBtns() can return needs an entry here.
const std::map<TypeTooltip, std::vector<std::string>> buttons = {
    {TypeTooltip::NONE, {}},
    {TypeTooltip::EQUIP, {"btn_equip"}},
    {TypeTooltip::UNEQUIP, {"btn_unequip"}},
    {TypeTooltip::EQUIP_ENHANCE, {"btn_equip_select_enhance", "btn_imbue", "btn_equip_select_evolution"}},
    {TypeTooltip::EQUIP_SELECT_MATERIAL, {"btn_equip_select_material"}},
    {TypeTooltip::OPEN, {"btn_open"}},
    {TypeTooltip::OPEN_OPENALL, {"btn_open", "btn_openall"}},
    {TypeTooltip::SELL, {"btn_sell"}},
    {TypeTooltip::TRADE_SELL, {"btn_trade", "btn_sell"}},
    {TypeTooltip::RUNE_CHANGE_ENTRY, {"btn_change_entry"}},
    {TypeTooltip::RUNE_SELECT_ENTRY, {"btn_select_entry"}},
    {TypeTooltip::RUNE_SELECT_UPGRADE, {"btn_select_upgrade"}},
};

/// Returns the buttons that the storage offers for a stack.
TypeTooltip offersFor(const Item& stack, const ItemModel& model)
{
    // A package with `use_type` 2 gets only the button for a single one, however large the stack
    // is.
    if (model.type == "Package")
        return stack.count >= 2 && model.use_type != 2 ? TypeTooltip::OPEN_OPENALL : TypeTooltip::OPEN;
    // With `compose_cnt` 0 the default of 10 applies: a stack of 9 can only be sold, a stack of 10
    // can also be traded.
    if (model.type == "EquipPiece" || model.type == "HeroPiece")
        return stack.count >= (model.compose_cnt > 0 ? model.compose_cnt : compose_count) ? TypeTooltip::TRADE_SELL
                                                                                          : TypeTooltip::SELL;
    return model.type == "Item" ? TypeTooltip::SELL : TypeTooltip::NONE;
}

} // namespace

CTooltipAsset::CTooltipAsset(const ArtNode& art) : CTooltip(art)
{
    // Needs `Actions::target`: calling an empty std::function throws, and it stays empty unless
    // the screen passes one to SetBelongToMC().
    onButton("btn_equip", [this] { HeroLogic::equip(actions_.target(), tapped<Equip>()->id); });
    // `index_` counts from 0, but the call takes a number from 1: a slot at place 3 arrives here
    // as index 2 and is passed on as 3.
    onButton("btn_unequip", [this] { HeroLogic::unequip(actions_.target(), index_ + 1); });
    onButton("btn_sell", [this] {
        if (tapped<Equip>())
            sellEquip();
        else
            sellItem();
    });

    onButton("btn_equip_select_enhance", [this] { Popup::open<EnhancePopup>(tapped<Equip>()); });
    onButton("btn_equip_select_evolution", [this] { Popup::open<EvolutionPopup>(tapped<Equip>()); });
    onButton("btn_imbue", [this] {
        if (TutorialLogic::mayTap("after_tutorial")) Popup::open<ImbuePopup>(tapped<Equip>());
    });
    onButton("btn_equip_select_material", [this] { actions_.picked(); });

    onButton("btn_open", [this] { open(1); });
    onButton("btn_openall", [this] { open(tapped<Item>()->count); });
    onButton("btn_trade", [this] { exchange(); });

    onButton("btn_change_entry", [this] { actions_.picked(); });
    onButton("btn_select_entry", [this] { setRune(); });
    onButton("btn_select_upgrade", [this] {
        // A rune of level 9 can still be picked; one of level 10 only brings up the message.
        if (tapped<Rune>()->model()->level < last_rune_level) return actions_.picked();
        SimplePopup::load(L::g("UI_ASSET_TOOLTIP_TEXT_SIMPLE_POPUP_CANNOT_FUSION"));
    });
}

void CTooltipAsset::SetBelongToMC(TypeTooltip offers, Actions actions)
{
    offers_ = offers;
    actions_ = std::move(actions);
}

void CTooltipAsset::Show(const DisplayObject& cell, const std::shared_ptr<RewardObject>& thing, int index)
{
    // Hidden first, so that a missing thing or an empty text doesn't leave the previous box on the
    // screen while its buttons already act on the new `thing_`.
    visible = false;
    thing_ = thing;
    index_ = index;
    const std::string text = thing ? AssetText::of(*thing, offers_ == TypeTooltip::SELL) : "";
    if (text.empty()) return;

    const TypeTooltip set = DecideDisplayBtns();
    // chkTutorial() only asks. mayTap() would also bring up the tutorial message whenever the
    // tooltip is shown with selling locked.
    part<Button>("btn_sell").enable(TutorialLogic::chkTutorial("item_sell"));
    const auto piece = tapped<Equip>();
    if (piece) {
        const auto model = piece->model();
        // At level 39 the button is disabled, at 40 it works, provided that `is_set` is 0 or less.
        part<Button>("btn_imbue").enable(piece->level >= imbue_level && model->is_set <= 0);
        part<Button>("btn_equip_select_evolution").enable(model->is_god > 0);
    }
    write(text, buttons.at(set), piece && set != TypeTooltip::SELL ? wide : narrow);
    showAt(cell);
}

void CTooltipAsset::Show(const DisplayObject& cell, const ItemModel& model)
{
    // There is only a model here, so the previous thing is dropped and write() gets no buttons,
    // because the handlers would have nothing to act on.
    thing_.reset();
    write(AssetText::of(model, offers_ == TypeTooltip::SELL));
    showAt(cell);
}

void CTooltipAsset::Show(const CSlotAsset& cell)
{
    if (cell.itemModel())
        Show(cell, *cell.itemModel());
    else
        Show(cell, cell.thing(), cell.place() - 1);
}

/// Returns the buttons for the tapped thing. They depend on the screen (`offers_`) and on the thing: for example, only
/// packages can be opened.
TypeTooltip CTooltipAsset::DecideDisplayBtns() const
{
    if (tapped<Equip>()) return offers_;
    if (const auto item = tapped<Item>(); item && offers_ == TypeTooltip::SELL) return offersFor(*item, *item->model());
    // The comparison relies on the order in TypeTooltip: a value added after RUNE_CHANGE_ENTRY
    // passes this test too and then needs an entry in `buttons`.
    return tapped<Rune>() && offers_ >= TypeTooltip::RUNE_CHANGE_ENTRY ? offers_ : TypeTooltip::NONE;
}

/// Exchanges echoes or shards. If the hero can't become stronger, asks first, because the echoes bring only medals.
void CTooltipAsset::exchange()
{
    const auto stack = tapped<Item>();
    const auto hero = stack->model()->type == "HeroPiece" ? HeroData::getHero(stack->model()->piece_id) : nullptr;
    const auto model = hero ? hero->model() : nullptr;
    // Copies the id, because the player may answer the popup after another cell has replaced
    // `thing_`.
    const auto compose = [id = stack->item_id] { ItemLogic::compose(id); };
    // Asks only if the hero is found and `enhance` has reached the limit, for example 5 of 5.
    // Shards and echoes of a hero that isn't found are exchanged at once.
    if (model && hero->enhance >= model->max_enhance)
        DecidePopup::load(L::g("UI_PUB_HIRE_TOAST_TEXT_MSG_BRINGS_MEDALS"), compose);
    else
        compose();
}

void CTooltipAsset::sellEquip()
{
    const auto piece = tapped<Equip>();
    const auto model = piece->model();
    // Both texts receive the same three values in the same order, so a change to the arguments has
    // to suit both.
    const char* question = model->is_material > 0 ? "UI_ASSET_TOOLTIP_TEXT_DECIDE_POPUP_SELL_WARNING"
                                                  : "UI_ASSET_TOOLTIP_TEXT_DECIDE_POPUP_SELL";
    DecidePopup::load(L::g(question, piece->sell_cost, model->name, model->grade),
                      [id = piece->id] { EquipLogic::sell(id); });
}

void CTooltipAsset::sellItem()
{
    InvenSellPopup::load(tapped<Item>()->item_id);
}

void CTooltipAsset::open(int count)
{
    const auto item = tapped<Item>();
    // For `use_type` 2, offersFor() never offers btn_openall, so `count` is 1 on the direct path
    // in that case.
    const bool used_at_once = item->model()->use_type > 0;
    if (used_at_once)
        ItemLogic::openPackageDirect(item->item_id, count);
    else
        ItemLogic::openPackage(item->item_id, count);
}

/// Equips the tapped rune. Asks for confirmation if it would replace a stronger rune of the same type.
void CTooltipAsset::setRune()
{
    const int rune_id = tapped<Rune>()->rune_id, slot = actions_.target();
    const auto chosen = tapped<Rune>()->model();
    // Without equipment data the slot counts as empty, and the rune is set without a question.
    const auto set = GameData::player_equip ? GameData::player_equip->getRune(slot) : nullptr;
    const auto old = set ? set->model() : nullptr;
    const auto change = [=] {
        PvpLogic::doEquipRune(rune_id, slot, [] { GameView::unloadPopupByKey("rune_select"); });
    };
    // A level 5 rune over a level 7 one of the same type asks first. An equal level, a higher one
    // or another type goes straight through.
    if (old && old->type == chosen->type && chosen->level < old->level)
        DecidePopup::load(L::g("UI_ASSET_TOOLTIP_TEXT_DECIDE_POPUP_CHANGE_WARNING"), change);
    else
        change();
}
