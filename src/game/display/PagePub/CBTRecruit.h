#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The button of the rare summon, with the number of free summons left today and the player's scrolls.
class CBTRecruitBeginner : public Clip {
public:
    using Clip::Clip;

    void SetText(int free_left, int free_max, int payable);

    Button& btn = part("btn");

private:
    TextField& instTxtTicketCount = part("instTxtTicketCount");
    TextField& instTxtUseCountDaily = part("instTxtUseCountDaily");
};

/// The button of the friend summon. Also shows the cost, and how many summons the player's friend points can pay for.
class CBTRecruitMid : public CBTRecruitBeginner {
public:
    using CBTRecruitBeginner::CBTRecruitBeginner;

    void SetText(int free_left, int free_max, int payable, int cost);

private:
    TextField& text_count = part("text_count");
};
