/*
 * Flips the tick at each click; its visibility is the stored state, so `toggled` already reads the
 * new value.
 */
#include "game/display/Simple/CCheckBox.h"

#include "game/common/SoundControl.h"

const Announce<CCheckBox> announced;

CCheckBox::CCheckBox(const ArtNode& art) : Clip(art)
{
    onClick([this] {
        instE.visible = !instE.visible;
        SoundControl::play(instE.visible ? "btn_click1" : "btn_click2");
        toggled();
    });
}
