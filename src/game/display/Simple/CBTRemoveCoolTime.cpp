/*
 * Writes the remaining seconds into the text field as a formatted time.
 */
#include "game/display/Simple/CBTRemoveCoolTime.h"

#include "game/display/CDrovutil.h"

const Announce<CBTRemoveCoolTime> announced;

void CBTRemoveCoolTime::SetText(int remaining_seconds)
{
    text_remain_time.setText(CDrovutil::ConvertTimeString(remaining_seconds));
}
