/*
 * Sends tries to enhance a piece to `EquipLogic` and shows their results. Each try carries the
 * functions from `callbacks()`, and its answer arrives in `showResult()`, which starts the hammer
 * animation; the new level appears when the hammer hits. In automatic mode, `showResult()` also
 * schedules the next try, so the tries form a chain that lasts until `setAuto(false)`. Meanwhile,
 * two watches on the forge's countdowns keep the success rate and the cooldown up to date.
 */
#include "game/display/popup/main/EnhancePopup.h"

#include "game/Config.h"
#include "game/common/SoundControl.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/Stage.h"

const Announce<EnhancePopup> announced{{.key = "equip_enhance", .width = 976, .height = 590}};

namespace {

constexpr int hammer_falls = 6; ///< animation frame of `instStrike` in which the hammer hits and the result appears
// The argument is the number of levels to look ahead: 0 gives the present value, 1 the value after
// the next level. The order matters too, because `BuildStats()` shows frame `kind + 1` of a row
// for the stat at index `kind`.
constexpr int (Equip::*stats[])(int) const = {&Equip::atk_by_level, &Equip::speed_by_level, &Equip::range_by_level,
                                              &Equip::hp_by_level};
constexpr int pause_between_tries = 23; ///< in animation frames

} // namespace

void EnhancePopup::onCreated()
{
    instCheckBox.toggled = [this] { BuildChance(); };

    onTap(btn_enforce, "btn_click1", "enchan", [this] {
        const bool is_protected = instCheckBox.GetCheckValue();
        if (!is_protected && !GameData::tutorialIsOver()) return; // the tutorial explains how to protect equipment
        EquipLogic::upgradeItemCheck(piece_->id, is_protected, callbacks());
    });
    onTap(btn_auto, "btn_click1", "no", [this] {
        // Must come before the request, since `showResult()` reads `autoState` to decide whether
        // another try follows.
        setAuto(true);
        tryAgain();
    });
    onTap(btn_auto_stop, "btn_click1", "no", [this] { setAuto(false); });
    onTap(instRest.btn, "btn_click1", "cool", [this] { EquipLogic::upgradeAccelerate(callbacks().left); });

    insetAutoCover.onClick([this] { setAuto(false); });
    // The effects get the same handler as the cover, so a tap that lands on an effect stops the
    // automatic tries as well.
    for (const auto& row : effects)
        for (OneShot* effect : row) effect->onClick([this] { setAuto(false); });
    instStrike.onFrame([this] {
        // While the strike is visible, `onChanged()` leaves out `BuildPiece()`. This frame makes
        // up for it, so the level and the stats change together with the sound.
        if (instStrike.frame() != hammer_falls) return;
        SoundControl::play(has_risen_ ? "success" : "fail");
        BuildPiece();
    });
}

void EnhancePopup::gotoClose()
{
    if (TutorialLogic::mayTap("enhance")) Popup::gotoClose();
}

void EnhancePopup::onActivated(std::shared_ptr<Equip> piece)
{
    piece_ = std::move(piece);
    instCheckBox.Clean();
    setAuto(false);
    onChanged();
}

void EnhancePopup::onDeactivated()
{
    // Ends whatever could still act on the hidden popup. If the answer to a try arrives
    // afterwards, `showResult()` finds the popup hidden and `autoState` false, so it starts no
    // effect and no further try.
    chance_.end();
    cooldown_.end();
    setAuto(false);
    hideEffects();
}

void EnhancePopup::hideEffects()
{
    instStrike.hide();
    for (const auto& row : effects)
        for (OneShot* effect : row) effect->hide();
}

void EnhancePopup::BuildPiece()
{
    const auto model = piece_->model();
    const auto costs = EquipData::getLevelModelByEquip(*piece_);
    instTarget.Build(piece_);
    // Has to be set before `BuildStats()` and `showCooldown()`, which both read it. A piece whose
    // `max_level` is 0 never counts as full.
    instFull.visible = model && model->max_level > 0 && piece_->level >= model->max_level;
    btn_auto.visible = !instFull.visible;
    BuildStats();
    text_price.setText(StringUtil::commaInt(costs ? costs->upgrade_cost : 0));
    showCooldown();
}

/// Shows the piece's stats, one in each row. If there is only one stat, uses the middle row.
void EnhancePopup::BuildStats()
{
    std::vector<int> kinds;
    // A stat gets a row if it is above 0 one level from now, so a stat that the next level
    // introduces is listed too.
    for (int kind = 0; kind < int(std::size(stats)); ++kind)
        if (((*piece_).*stats[kind])(1) > 0) kinds.push_back(kind);
    // This is 1 for a single stat and 0 otherwise. With one stat, row 0 is hidden and row 1 shows
    // `kinds[0]`; with two, rows 0 and 1 are used. The test `i >= first` must stay in front,
    // because `i - first` would wrap around for row 0.
    const std::size_t first = kinds.size() == 1;
    for (std::size_t i = 0; i < instStat.size(); ++i) {
        Clip& row = *instStat[i];
        row.visible = i >= first && i - first < kinds.size();
        if (!row.visible) continue;
        const int kind = kinds[i - first];
        row.stopAt(kind + 1);
        const int now = ((*piece_).*stats[kind])(0), after = ((*piece_).*stats[kind])(1);
        row.part<TextField>("text_now").setText(StringUtil::commaInt(now));
        row.part<Clip>("instAfter").visible = !instFull.visible && after != now;
        row.part<TextField>("instAfter.text_after").setText(StringUtil::commaInt(after));
    }
}

/// Updates the popup. After a try, the piece's new level is shown later, when the animated hammer hits the piece.
void EnhancePopup::onChanged()
{
    if (!instStrike.visible) BuildPiece();
    if (const auto& forge = GameData::player_equip) {
        // Assigning a new registration replaces the one from the previous update, so repeated
        // updates don't pile up callbacks.
        chance_ = forge->upgrade_prop_remain.watch({this, &EnhancePopup::BuildChance});
        cooldown_ = forge->upgrade_delay_remain.watch({this, &EnhancePopup::showCooldown});
    }
    const char* protection = Config::PROTECT_EQUIP_ENCHAN_ITEM_KEY;
    instSlotProtect.BuildOnObject(ItemData::getItemModelByKey(protection));
    text_protect.setText(L::g("UI_POPUP_ENHANCE_EQUIP_TEXT_DESC_OWN_INFO", ItemData::getItemCountByKey(protection)));
    text_gold.setText(StringUtil::commaInt(GameData::player->gold));
    BuildChance();
    showCooldown();
}

void EnhancePopup::BuildChance()
{
    const auto& forge = GameData::player_equip;
    // Protection makes the try certain, whatever the forge's rate is. Without protection and
    // without forge data, the rate is shown as 0%.
    const int chance = instCheckBox.GetCheckValue() ? 100 : forge ? forge->upgrade_prop : 0;
    instGuage.BuildOn(chance, 100);
    text_percent.setText(std::to_string(chance) + "%");
    instEffectArrowHigh.visible = forge && forge->upgrade_prop_is_increase == 1;
    // Exactly one arrow is visible. Without forge data it is the low one.
    instEffectArrowLow.visible = !instEffectArrowHigh.visible;
    text_remain_time.setText(L::g("UI_POPUP_ENHANCE_EQUIP_TEXT_DESC_SUCCESS_UP",
                                  CDrovutil::ConvertTimeString(forge ? forge->upgrade_prop_remain.count : 0)));
}

void EnhancePopup::showCooldown()
{
    const int seconds = GameData::player_equip ? GameData::player_equip->upgrade_delay_remain.count : 0;
    const bool works = instRest.Build(seconds, Value::getInt("TimeEquipUpgradeDelayMax"));
    // A piece at the highest level keeps both buttons disabled even when the forge is ready.
    btn_enforce.enable(works && !instFull.visible);
    btn_auto.enable(btn_enforce.enabled());
}

void EnhancePopup::tryAgain()
{
    EquipLogic::upgradeAuto(piece_->id, instCheckBox.GetCheckValue(), callbacks());
}

void EnhancePopup::setAuto(bool runs)
{
    autoState = runs;
    // Cancels on starting as well as on stopping, so a try left over from an earlier chain can't
    // run beside a new one.
    next_try_.cancel();
    insetAutoCover.visible = btn_auto_stop.visible = runs;
}

EquipLogic::Try EnhancePopup::callbacks()
{
    // The id is copied when the try is sent, because `piece_` may be another piece by the time the
    // answer arrives.
    return {whileAlive([this, id = piece_->id](bool has_risen, bool cooldown_ended) {
                showResult(id, has_risen, cooldown_ended);
            }),
            whileAlive([this] { setAuto(false); }), whileAlive([this] { close(); })};
}

void EnhancePopup::showResult(int equip_id, bool has_risen, bool cooldown_ended)
{
    if (shown() && piece_->id == equip_id) {
        // Stored before the animation starts, since the hammer's frame handler picks the sound
        // from it.
        has_risen_ = has_risen;
        hideEffects();
        instStrike.start();
        // The flags serve as indexes 0 and 1: a raised level without an ended cooldown gives
        // `effects[1][0]`, which is `instFxSuccess`.
        effects[has_risen][cooldown_ended]->start();
    }
    if (autoState)
        next_try_ = Clock::after(pause_between_tries * 1000.0 / Stage::frames_per_second, [this] { tryAgain(); });
}
