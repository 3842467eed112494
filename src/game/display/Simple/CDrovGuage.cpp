/*
 * Shows progress by sliding a mask of fixed width, and registers one class under several layout
 * names.
 */
#include "game/display/Simple/CDrovGuage.h"

#include "lib/StringUtil.h"

namespace {

const bool announced = [] {
    for (const char* gauge : {"ExpHero", "ExpPlayer", "GuildExp", "Success", "Heat", "Evolution"})
        Announce<CDrovGuage>(std::string("game.display.Simple.CGuage") + gauge);
    return true;
}();

} // namespace

void CDrovGuage::BuildOn(int current, int full)
{
    const double width = instMask.width();
    // At a width of 200, 50 of 100 gives x -100, and a full bar gives 0.
    instMask.x = full > 0 ? width * current / full - width : -width;
    if (text) text->setText(StringUtil::outOf(current, full));
}

void CDrovGuage::BuildFull()
{
    instMask.x = 0;
    if (text) text->setText("");
}
