#include "game/display/popup/Popup.h"

#include "game/Config.h"
#include "game/common/SoundControl.h"
#include "platform/InputField.h"

namespace {

double sizeOr(int given, double measured)
{
    return given == ViewProperty::own ? measured : given;
}

} // namespace

void Popup::measure()
{
    popup_width = sizeOr(prop->width, width());
    popup_height = sizeOr(prop->height, height());
}

void Popup::close()
{
    GameView::unloadPopup(*this);
}

void Popup::makeRoomFor(InputField& field)
{
    field.on(On::KeyboardShown, [this, &field] {
        if (!rests_at_) rests_at_ = y;
        y = Config::Y_POS_INPUT_TEXT_1 + field.height() / 2 - field.y;
    });
    field.on(On::KeyboardHidden, [this] { y = std::exchange(rests_at_, {}).value_or(y); });
}

void Popup::gotoClose()
{
    SoundControl::play("btn_click2");
    close();
}
