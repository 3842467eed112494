/*
 * Runs the imbuing of one piece of equipment: a tap calls EquipLogic::imbue(), its callback starts
 * the success animation, and the end of the animation rebuilds the piece and opens
 * ImbueSuccessPopup. onChanged() refreshes scrolls, gold and cooldown in the meantime, and the
 * forge's countdown calls showCooldown() by itself.
 */
#include "game/display/popup/main/ImbuePopup.h"

#include "game/common/SoundControl.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/display/popup/main/ImbueSuccessPopup.h"
#include "game/logic/EquipLogic.h"
#include "lib/L.h"

const Announce<ImbuePopup> announced{{.key = "imbue"}};

void ImbuePopup::onCreated()
{
    constexpr int help = 9;

    // whileAlive() guards the inner callback, which uses this popup and may be called after it is
    // gone.
    onTap(btn_imbue, "btn_click1",
          [this] { EquipLogic::imbue(piece_->id, whileAlive([this] { SuccessEquipEnhance(); })); });
    onTap(instRest.btn, "btn_click1", "cool", &EquipLogic::imbueAccelerate);
    onTap(part("btn_help"), "btn_click1", [] { Popup::open<FuncDescPopup>(help); });
    // The piece is rebuilt here because onChanged() skips it while the animation is visible.
    instFxSuccess.ended = [this] {
        BuildPiece();
        Popup::open<ImbueSuccessPopup>(piece_);
    };
}

void ImbuePopup::onActivated(std::shared_ptr<Equip> piece)
{
    piece_ = std::move(piece);
    onChanged();
}

void ImbuePopup::onDeactivated()
{
    // Ends the countdown callback, so that a closed popup is no longer updated. Hiding the
    // animation also lets the next onChanged() build its piece.
    cooldown_.end();
    instFxSuccess.hide();
}

void ImbuePopup::BuildPiece()
{
    const auto costs = EquipData::getLevelModelByEquip(*piece_);
    instTarget.Build(piece_);
    const std::string power = piece_->getFullImbueStrSe();
    text_imbue.setText(power.empty() ? L::g("UI_IMBUE_POPUP_TEXT_NONE") : power);
    text_price.setText(CDrovutil::ConvertTenThousand(costs ? costs->imbue_cost : 0));
}

/// Updates the popup. After imbuing, the piece's new power is shown later, when the success animation has ended.
void ImbuePopup::onChanged()
{
    if (!instFxSuccess.visible) BuildPiece();
    // Assigning to cooldown_ replaces the registration from an earlier call.
    if (const auto& forge = GameData::player_equip)
        cooldown_ = forge->imbue_delay_remain.watch({this, &ImbuePopup::showCooldown});
    const int scrolls = ItemData::getItemCountByKey("ImbueScroll");
    text_count.setText(scrolls > 0 ? L::g("UI_IMBUE_POPUP_TEXT_TEXT_HAVE_PAPER", scrolls)
                                   : L::g("UI_IMBUE_POPUP_TEXT_NO_PAPER"));
    text_gold.setText(CDrovutil::ConvertTenThousand(GameData::player->gold));
    showCooldown();
}

void ImbuePopup::showCooldown()
{
    const int seconds = GameData::player_equip ? GameData::player_equip->imbue_delay_remain.count : 0;
    // The result of instRest.Build() decides whether the imbue button can be tapped. Without forge
    // data the remaining time counts as 0.
    btn_imbue.enable(instRest.Build(seconds, Value::getInt("TimeImbueDelayMax")));
}

void ImbuePopup::SuccessEquipEnhance()
{
    // The popup may have been closed before the imbuing was done; then there is neither sound nor
    // animation.
    if (!shown()) return;
    SoundControl::play("success");
    instFxSuccess.start();
}
