/*
 * Keeps the stamp hidden on its first frame until the activation shows it and plays it.
 */
#include "game/display/Effect/AttendanceStampEffect.h"

const Announce<AttendanceStampEffect> announced{{.key = "stamp"}};

AttendanceStampEffect::AttendanceStampEffect(const ArtNode& art) : Effect(art)
{
    visible = false;
    stopAt(1);
}

void AttendanceStampEffect::onActivated()
{
    visible = true;
    playFrom(1);
}
