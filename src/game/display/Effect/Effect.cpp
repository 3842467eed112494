#include "game/display/Effect/Effect.h"

#include "game/display/GameView.h"
#include "game/display/Registry.h"

namespace {

Registry<Effect>& registry()
{
    static Registry<Effect> the("Effect");
    return the;
}

} // namespace

void Effect::announce(ViewProperty property, std::type_index type)
{
    registry().announce(std::move(property), type);
}
void Effect::init()
{
    registry().clear();
}
const std::string& Effect::keyOf(std::type_index type)
{
    return registry().keyOf(type);
}
std::shared_ptr<Effect> Effect::getEffect(const std::string& key)
{
    return registry().get(key);
}
void Effect::destroyEffect(Effect& effect)
{
    registry().destroy(effect);
}
std::vector<std::string> Effect::keys()
{
    return registry().keys();
}
void Effect::close()
{
    GameView::unloadEffect(*this);
}
