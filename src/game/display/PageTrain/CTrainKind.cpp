/*
 * Shows one kind of training as available, running or finished, depending on the hero. `Create()`
 * must run before `BuildOn()`, because the type it stores finds the training model, the row in
 * `kinds` and the match with the hero's own training.
 */
#include "game/display/PageTrain/CTrainKind.h"

#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/display/CDrovutil.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CTrainKind> announced;

namespace {

struct Kind {
    const char* name;
    // A pointer to a member, so that one expression can read the cost of whichever kind is shown.
    int HeroLevelNumModel::*cost;
};

// The order matters: type 1 is the first row, since `BuildOn()` subtracts 1.
constexpr Kind kinds[] = {{"UI_TRAIN_IMAGE_BTN_NORMAL_BASIC_TRAIN", &HeroLevelNumModel::train1_gold},
                          {"UI_TRAIN_IMAGE_BTN_NORMAL_RARE_TRAIN", &HeroLevelNumModel::train2_gold},
                          {"UI_TRAIN_IMAGE_BTN_NORMAL_SPECIAL_TRAIN", &HeroLevelNumModel::train3_item}};

} // namespace

void CTrainKind::Create(int type)
{
    type_ = type;
    stopAt(type);
}

void CTrainKind::BuildOn(const Hero& hero)
{
    const auto model = HeroData::getTrain(type_);
    const auto level = HeroData::getLevelModel(hero.level);
    visible = model != nullptr;
    if (!model) return;

    // For type 2, a hero with `train_type` 2 and 90 left is training, and with 0 left is done.
    // With `train_type` 1, both flags are false.
    const bool is_chosen = hero.train_type == type_, lasts = is_chosen && hero.train_remain > 0,
               is_over = is_chosen && !lasts;
    const Kind& kind = kinds[type_ - 1];
    lbl_train_btn_text.setText(L::g(lasts     ? "UI_FRAME_IMAGE_HERO_SLOT_TRAINING"
                                    : is_over ? "UI_FRAME_IMAGE_HERO_SLOT_TRAIN_COMPLETE"
                                              : kind.name));
    text_time.setText(CDrovutil::ConvertTimeString(is_chosen ? std::max(0, hero.train_remain) : model->total_time));
    const std::string exp = "+" + StringUtil::commaInt(model->getTotalExp());
    text_exp.setText(exp);
    text_learnt.setText(exp);
    text_cost.setText(level ? StringUtil::commaInt((*level).*kind.cost) : "");

    btn_train.visible = !is_chosen;
    // A hero who is in another training still sees the button, but disabled.
    btn_train.enable(level && hero.train_type == 0);
    btn_train_ing.visible = lasts;
    instComplete.visible = is_over;
}
