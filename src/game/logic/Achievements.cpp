/*
 * Derives the reached achievements from the player's level and passes their IDs to the platform.
 * `show()` starts a sign-in, and the rest waits for its answer: a success stores the player's ID,
 * unlocks the achievements and then opens the list.
 */
#include "game/logic/Achievements.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/main/ClientProperty.h"
#include "lib/StringUtil.h"

namespace {

constexpr int levels_each = 5;

void rememberId(const std::string& player_id)
{
    // Keeps an ID that is already set, so a later sign-in with another account doesn't replace it.
    if (GameData::prop.uid2.empty()) GameData::prop.uid2 = player_id;
}

template <class Platform>
void unlockOn(const Platform& platform)
{
    const auto ids = StringUtil::split(Setting::ACHIEVEMENT_IDS, ",");
    // Rounds down: level 23 reaches 23 / 5 = 4 achievements, level 4 none.
    const std::size_t reached = std::size_t(std::max(0, GameData::player->level / levels_each));
    // An empty ID is skipped but keeps its place, so the IDs after it still match their levels.
    for (std::size_t i = 0; i < std::min(ids.size(), reached); ++i)
        if (!ids[i].empty()) platform.update(ids[i]);
}

void showOnGooglePlay()
{
    // Static, because the answer arrives through a callback that ends this registration itself.
    static Registration answer;
    answer = InterDevice::inter_call_back_googlegames_signin.watch([](bool signed_in, const std::string& player_id) {
        answer.end();
        if (!signed_in) return;
        rememberId(player_id);
        unlockOn(InterDevice::inter_call_googlegames_unlock_achievement);
        InterDevice::inter_call_googlegames_show_achieve.update();
    });
    InterDevice::inter_call_googlegames_signin.update();
}

void showOnIos()
{
    InterDevice::call_apple_Authenticate.update([](const std::string& player_id) {
        // An empty ID counts as a failed sign-in.
        if (player_id.empty()) return;
        rememberId(player_id);
        unlockOn(InterDevice::call_apple_reportAchievement);
        InterDevice::call_apple_showAchievement.update();
    });
}

} // namespace

bool Achievements::exist()
{
    const std::string& provider = GameData::prop.provider;
    return !Setting::ACHIEVEMENT_IDS.empty() && (provider == "googleplay" || provider == "ios");
}

void Achievements::unlock()
{
    unlockOn(InterDevice::inter_call_googlegames_unlock_achievement);
}

void Achievements::show()
{
    if (GameData::prop.provider == "googleplay") showOnGooglePlay();
    if (GameData::prop.provider == "ios") showOnIos();
}
