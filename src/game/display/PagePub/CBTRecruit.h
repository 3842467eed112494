#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The button of the rare summon: how many are free today, and how many tickets the player holds.
class CBTRecruitBeginner : public Clip {
public:
    using Clip::Clip;

    void SetText(int free_left, int free_max, int payable);

    Button& btn = part("btn");

private:
    TextField& instTxtTicketCount = part("instTxtTicketCount");
    TextField& instTxtUseCountDaily = part("instTxtUseCountDaily");
};

/// That of the friend summon: how many the player's friend points pay for, and what one costs.
class CBTRecruitMid : public CBTRecruitBeginner {
public:
    using CBTRecruitBeginner::CBTRecruitBeginner;

    void SetText(int free_left, int free_max, int payable, int cost);

private:
    TextField& text_count = part("text_count");
};
