/*
 * Switches between two states: below the limit, the hint and the cooling time show; from the limit
 * on, the button appears and the gauge stays full.
 */
#include "game/display/PageEquip/ForgeRest.h"

#include <algorithm>

#include "game/display/CDrovutil.h"

const Announce<ForgeRest> announced;

bool ForgeRest::Build(int seconds, int most)
{
    const bool works = seconds < most;
    btn_remove_cooltime.visible = !works;
    // The forge works again one second below the limit: with 650 of 600, that takes 51 seconds.
    btn_remove_cooltime.SetText(seconds - most + 1);
    text_hint.visible = works;
    instGuage.BuildOn(std::min(seconds, most), most);
    text_remain_time.setText(works && seconds > 0 ? CDrovutil::ConvertTimeString(seconds) : "");
    return works;
}
