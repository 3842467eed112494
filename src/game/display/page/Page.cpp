#include "game/display/page/Page.h"

#include "game/common/SoundControl.h"
#include "game/display/GameView.h"
#include "game/display/Registry.h"

namespace {

Registry<Page>& registry()
{
    static Registry<Page> the("Page");
    return the;
}

} // namespace

void Page::announce(ViewProperty property, std::type_index type)
{
    registry().announce(std::move(property), type);
}

void Page::init()
{
    registry().clear();
}

const std::string& Page::keyOf(std::type_index type)
{
    return registry().keyOf(type);
}
std::shared_ptr<Page> Page::getPage(const std::string& key)
{
    return registry().get(key);
}
std::shared_ptr<Page> Page::findPage(const std::string& key)
{
    return registry().find(key);
}
void Page::destroyPage(Page& page)
{
    registry().destroy(page);
}
std::vector<std::string> Page::keys()
{
    return registry().keys();
}

void Page::close()
{
    SoundControl::play("btn_click2");
    leave();
}

void Page::leave()
{
    GameView::unloadPage(*this);
    if (!prop->back_to.empty()) GameView::loadPage(prop->back_to);
}
