/*
 * Strengthens one piece of equipment by using up another. `choose()` is the centre: a pick in the
 * list, changed data and the end of an effect all lead to it, and it redraws the target, the
 * preview, the price and the list. The button sends both pieces to `EquipLogic`, and the answer
 * starts an effect in `showResult()`. While an effect is visible, `onChanged()` updates just the
 * gold, and the effect itself triggers the redraw.
 */
#include "game/display/popup/main/EvolutionPopup.h"

#include "game/common/SoundControl.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/Value.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/model/HeroModel.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/logic/EquipLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<EvolutionPopup> announced{{.key = "evolution", .width = 1185}};

namespace {

constexpr int percent_of_level = 10; ///< what each level of evolution adds to the bonuses of a piece

/// Returns whether evolving `piece` can use up `material`. The material is an ingot, or equipment for the same slot.
bool takes(const EquipModel& piece, const EquipModel& material)
{
    // The ids are those of the models, so a second copy of the same equipment is refused too. An
    // ingot passes whatever its slot is.
    return piece.id != material.id && material.is_god <= 0 && piece.chkMaterial(material.id) &&
           (material.chkOnlyMaterial() || material.getSlot() == piece.getSlot());
}

} // namespace

void EvolutionPopup::onCreated()
{
    constexpr int help = 5, used_up = 13;

    instEquipMaterial.SetSprite(*this, TypeTooltip::EQUIP_SELECT_MATERIAL, {.picked = [this] {
        // The cast gives null when no equipment is selected, and `choose()` then clears the
        // material.
        choose(std::dynamic_pointer_cast<Equip>(instEquipMaterial.GetCurSelect()));
    }});
    onTap(btn_evolution, "btn_click1", [this] {
        // `material_` isn't null here, because `choose()` enables the button only when there is a
        // material.
        EquipLogic::enhance(piece_->id, material_->id, whileAlive([this](int steps) { showResult(steps); }));
    });
    onTap(part("btn_help"), "btn_click1", [] { Popup::open<FuncDescPopup>(help); });

    for (OneShot* effect : {&instFxExpUp, &instFxExpLevelUp}) {
        effect->onFrame([this, effect] {
            if (effect->frame() == used_up) choose(nullptr);
        });
        // Redraws once more at the end, which picks up data that arrived after the `used_up` frame
        // while `onChanged()` was holding back.
        effect->ended = [this] { choose(nullptr); };
    }
}

void EvolutionPopup::onActivated(std::shared_ptr<Equip> piece)
{
    piece_ = std::move(piece);
    // Cleared before `onChanged()`, which would otherwise look up the material chosen for the
    // previous piece and select it again.
    material_.reset();
    instEquipMaterial.CleanPage();
    onChanged();
}

void EvolutionPopup::onDeactivated()
{
    instFxExpUp.hide();
    instFxExpLevelUp.hide();
}

void EvolutionPopup::choose(const std::shared_ptr<Equip>& material)
{
    material_ = material;
    instTarget.Build(piece_);
    const auto wearer = piece_->hero_id > 0 ? HeroData::getHero(piece_->hero_id) : nullptr;
    const auto hero = wearer ? wearer->model() : nullptr;
    text_hero_name.setText(hero ? hero->name : "");

    // The preview stops at the highest level. With `most` at 5, level 4 shows "+40%" and then
    // "+50%", while level 5 shows "+50%" twice.
    const int level = piece_->enhance_level, most = Value::getInt("MaxEquipEnhance"), next = std::min(level + 1, most);
    const auto showLevel = [](const std::vector<TextField*>& texts, int level) {
        texts[0]->setText(std::to_string(level));
        texts[1]->setText("+" + std::to_string(level * percent_of_level) + "%");
    };
    showLevel(text_stat, level);
    showLevel(text_stat_after, next);
    if (level < most)
        instGuage.BuildOn(piece_->enhance_exp, piece_->enhance_exp_next);
    else
        instGuage.BuildOn(most, most);

    const auto costs = material ? EquipData::getLevelModelByEquip(*material) : nullptr;
    instSlotEquipMaterial.BuildOnObject(material);
    // The price comes from the material's level and not from the piece's. It is blank without a
    // material, and 0 if the material has no level data.
    text_price.setText(material ? StringUtil::commaInt(costs ? costs->sell_cost : 0) : "");
    btn_evolution.enable(material != nullptr);
    BuildList();
}

void EvolutionPopup::BuildList()
{
    const auto model = piece_->model();
    EquipData::EquipList pieces = EquipData::getUnequipedList();
    std::erase_if(pieces, [&](const auto& piece) {
        const auto offered = piece->model();
        // The chosen material leaves the list because it has its own slot. If the piece itself has
        // no model, nothing can be offered and the list becomes empty.
        return piece == material_ || !model || !offered || !takes(*model, *offered);
    });
    // The list can also be empty because the last candidate has been chosen, and the notice must
    // stay hidden then.
    instNoMaterial.visible = pieces.empty() && !material_;
    instEquipMaterial.Build(pieces);
}

void EvolutionPopup::onChanged()
{
    text_money.setText(StringUtil::commaInt(GameData::player->gold));
    if (instFxExpUp.visible || instFxExpLevelUp.visible) return; // these animations show the piece's new level
    // Looks the material up again by its id, since it may have been used up or replaced in the new
    // data. A null result clears the choice.
    choose(material_ ? EquipData::getEquip(material_->id) : nullptr);
}

void EvolutionPopup::showResult(int steps)
{
    if (!shown()) return;
    SoundControl::play("success");
    instEquipMaterial.CleanPage();
    instFxExpLevelUp.part<TextField>("plate.text_gain")
        .setText(L::g("UI_EVOLUTION_POPUP_TEXT_STRONGER", steps * percent_of_level));
    (steps > 0 ? instFxExpLevelUp : instFxExpUp).start();
}
