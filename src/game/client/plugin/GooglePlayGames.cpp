/*
 * Passes sign-in and achievement calls on to `GameServices`. `is_signed_in` holds the last answer,
 * and the other calls do nothing while it is false.
 */
#include "game/client/plugin/GooglePlayGames.h"

#include "game/common/InterDevice.h"
#include "platform/Services.h"

namespace {

bool is_signed_in = false;

void answer(bool ok, const std::string& player)
{
    // Set before the game is told, so that its callbacks can unlock achievements at once.
    is_signed_in = ok;
    InterDevice::inter_call_back_googlegames_signin.update(ok, ok ? player : "");
}

void signIn()
{
    if (!GameServices::sign_in) return answer(false, "");
    GameServices::sign_in(answer);
}

void signOut()
{
    // Clears the flag first, so a second call doesn't sign out again.
    if (std::exchange(is_signed_in, false)) GameServices::sign_out();
}

void unlockAchievement(const std::string& id)
{
    if (is_signed_in) GameServices::unlock(id);
}

void showAchieve()
{
    if (is_signed_in) GameServices::show_achievements();
}

} // namespace

void GooglePlayGames::init()
{
    InterDevice::inter_call_googlegames_signin.register_(signIn);
    // Sign-in is registered even without game services, because the game waits for an answer. The
    // other calls need none.
    if (!GameServices::sign_in) return;
    InterDevice::inter_call_googlegames_signout.register_(signOut);
    InterDevice::inter_call_googlegames_unlock_achievement.register_(unlockAchievement);
    InterDevice::inter_call_googlegames_show_achieve.register_(showAchieve);
}
