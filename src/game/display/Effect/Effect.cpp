#include "game/display/Effect/Effect.h"

#include "game/display/GameView.h"
#include "game/display/Registry.h"

namespace {

struct Row {
    const char* key;
    const char* main_class; ///< below game.display.Effect
};

constexpr Row rows[] = {
    {"gacha", "GachaBoxEffect"},           {"levelup", "PlayerLevelUpEffect"},    {"stamp", "AttendanceStampEffect"},
    {"rare_card", "RareCardAppearEffect"}, {"in_defence", "SwapInDefenceEffect"},
};

Registry<Effect>& registry()
{
    static Registry<Effect> the("Effect");
    return the;
}

} // namespace

void Effect::init()
{
    registry().clear();
    for (const Row& row : rows)
        registry().add(
            {.key = row.key, .type = "effect", .main_class = std::string("game.display.Effect.") + row.main_class});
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
