#include "game/display/Simple/CDrovGuage.h"

#include "lib/StringUtil.h"

const Announce<CGuageExpHero> hero;
const Announce<CGuageExpPlayer> player;
const Announce<CGuageGuildExp> guild;
const Announce<CGuageSuccess> success;
const Announce<CGuageHeat> heat;
const Announce<CGuageEvolution> evolution;

void CDrovGuage::Create()
{
    mpMaskBar = &part<DisplayObject>("instMask");
    if (textName()) text = &part<TextField>(textName());
    Build();
    Clean();
}

void CDrovGuage::Clean()
{
    if (text) text->setText("");
}
void CDrovGuage::Build()
{
    mCur = mMax = mpMaskBar->width();
}

void CDrovGuage::BuildOn(int current, int full)
{
    mCur = current;
    mMax = full;
    if (text) text->setText(StringUtil::outOf(current, full));
}

void CDrovGuage::moveBar()
{
    const double width = mpMaskBar->width();
    mpMaskBar->x = mMax > 0 ? -(width - width / mMax * mCur) : -width;
}
