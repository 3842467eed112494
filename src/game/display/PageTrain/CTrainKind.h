#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

struct Hero;

/// A kind of training, with its cost and result. While the hero is in this kind of training, shows the remaining time.
/// Afterwards, shows a button to collect the experience.
class CTrainKind : public Clip {
public:
    using Clip::Clip;

    void Create(int type); ///< `type`: the value of `Hero::train_type` for this kind of training
    void BuildOn(const Hero& hero);

    // Only one of the three buttons is visible at a time
    Button& btn_train = part("btn_train");
    Button& btn_train_ing = part("btn_train_ing");
    Button& btn_train_complete = part("instComplete.btn");

private:
    TextField& lbl_train_btn_text = part("lbl_train_btn_text");
    TextField& text_time = part("text_time");
    TextField& text_exp = part("text_exp");
    TextField& text_cost = part("text_cost");
    DisplayObject& instComplete = part("instComplete");
    TextField& text_learnt = part("instComplete.text_exp");

    int type_ = 0;
};
