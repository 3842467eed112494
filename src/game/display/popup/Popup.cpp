/*
 * Settles a popup's size for centring and leaves its removal to `GameView`.
 */
#include "game/display/popup/Popup.h"

namespace {

double sizeOr(int given, double measured)
{
    return given == ViewProperty::own ? measured : given;
}

} // namespace

// Width and height are decided separately, so one can be fixed and the other measured.
void Popup::measure()
{
    popup_width = sizeOr(prop->width, width());
    popup_height = sizeOr(prop->height, height());
}

void Popup::close()
{
    GameView::unloadPopup(*this);
}
