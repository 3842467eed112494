#include "game/display/popup/Popup.h"

#include "game/Config.h"
#include "game/common/SoundControl.h"
#include "game/display/GameView.h"
#include "game/display/Registry.h"
#include "platform/InputField.h"

namespace {

Registry<Popup>& registry()
{
    static Registry<Popup> the("Popup");
    return the;
}

double sizeOr(int given, double measured)
{
    return given == ViewProperty::own ? measured : given;
}

} // namespace

void Popup::announce(ViewProperty property, std::type_index type)
{
    registry().announce(std::move(property), type);
}

void Popup::init()
{
    registry().clear();
}

const std::string& Popup::keyOf(std::type_index type)
{
    return registry().keyOf(type);
}

std::shared_ptr<Popup> Popup::getPopup(const std::string& key)
{
    return registry().get(key, [](Popup& popup) {
        popup.popup_width = sizeOr(popup.prop->width, popup.width());
        popup.popup_height = sizeOr(popup.prop->height, popup.height());
    });
}

std::shared_ptr<Popup> Popup::findPopup(const std::string& key)
{
    return registry().find(key);
}
void Popup::destroyPopup(Popup& popup)
{
    registry().destroy(popup);
}
std::vector<std::string> Popup::keys()
{
    return registry().keys();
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
