/*
 * Loads four modules, from the app's package on iOS and through DLManager elsewhere, and waits for
 * all of them with one shared counter. When the last has reported, the sounds are registered under
 * short names, the intro music starts, push is initialised and the caller's callback runs, in that
 * order. A module that fails to load from the package never reports, so none of this happens then.
 */
#include "game/control/SwfControl.h"

#include <filesystem>
#include <memory>
#include <string>

#include "game/Setting.h"
#include "game/common/SoundControl.h"
#include "game/common/dl/DLManager.h"
#include "game/control/GameVarControl.h"
#include "lib/Log.h"
#include "lib/RemainCounter.h"
#include "platform/App.h"
#include "platform/Clock.h"
#include "platform/Module.h"

namespace {

constexpr const char* extension = ".module";
constexpr const char* modules[] = {"Sound", "Battle", "Defence3", "DefenceResource"};

// Pairs the name that the game plays a sound by with the sound's class. Both are listed because
// neither can be derived from the other: "btn_click1" belongs to "effect.posi_click".
struct NamedSound {
    const char* name;
    const char* sound; ///< the sound's class, without the prefix `game.sound.`
};

constexpr NamedSound sounds[] = {
    {"bgm_intro", "bgm.intro"},
    {"bgm_town", "bgm.town"},
    {"bgm_defence", "bgm.defence"},
    {"bgm_pvp", "bgm.pvp"},
    {"win", "win"},
    {"lose", "lose"},
    {"tax", "effect.tax"},
    {"wear", "effect.wear"},
    {"btn_click1", "effect.posi_click"},
    {"btn_click2", "effect.nega_click"},
    {"compose", "effect.compose"},
    {"success", "effect.success"},
    {"get_some", "effect.get_some"},
    {"high_star", "effect.high_star"},
    {"levelup", "effect.levelup"},
    {"rebirth", "effect.rebirth"},
    {"rune", "effect.rune"},
    {"gacha", "effect.gacha"},
    {"tower_upgrade", "effect.tower_upgrade"},
    {"fail", "effect.fail"},
};

/// Ids of the first and the last skill with a sound.
constexpr int defence_skills[] = {2003, 2028}, battle_skills[] = {2029, 2040};
// Used for both name and class: "1A" becomes "tower1A" with the class "game.sound.tower.1A".
constexpr const char* towers[] = {"1A", "1B", "2A", "2B", "3A", "3B", "4A", "4B"};
constexpr NamedSound conquest_sounds[] = {
    {"cq_complete", "cq.com"}, {"cq_defeat", "cq.defeat"}, {"cq_bgm", "cq.bgm"},     {"cq_move", "cq.move"},
    {"cq_other", "cq.other"},  {"cq_battle", "cq.battle"}, {"cq_magic", "cq.magic"}, {"cq_buff", "cq.buff"},
    {"cq_win", "cq.win"},      {"cq_heal", "cq.heal"},
};

void add(const std::string& name, const std::string& sound)
{
    SoundControl::registerByName(name, "game.sound." + sound);
}

// The order matters: SoundControl is initialised before names are registered, and "bgm_intro" has
// to be registered before it is played.
void setUpSound()
{
    SoundControl::init();
    for (const auto& [name, sound] : sounds) add(name, sound);
    // Both ends are included, so 2003 to 2028 gives 26 names, from "defence_skill2003" to
    // "defence_skill2028". The battle skills continue at 2029.
    for (int n = defence_skills[0]; n <= defence_skills[1]; ++n)
        add("defence_skill" + std::to_string(n), "defence.skill" + std::to_string(n));
    for (int n = battle_skills[0]; n <= battle_skills[1]; ++n)
        add("battle_skill" + std::to_string(n), "battle.skill" + std::to_string(n));
    for (const std::string tower : towers) add("tower" + tower, "tower." + tower);
    for (const auto& [name, sound] : conquest_sounds) add(name, sound);
    SoundControl::playBgm("bgm_intro");
}

/// Loads a module from the app's package. Used on iOS, where the store allows no downloaded code.
void loadFromPackage(const std::string& module, std::function<void()> complete)
{
    Log::i("swf load", "", module);
    const auto file = App::packageFile("modules/" + module);
    // An empty reason means success. The stem drops the extension, so "Battle.module" is loaded
    // under the name "Battle".
    const std::string reason =
        file ? Module::load(*file, Setting::MODULE_KEY, std::filesystem::path(module).stem()) : "it is missing";
    if (reason.empty()) return Clock::later(std::move(complete));
    Log::e("swf load", module, reason);
    DLManager::fail(reason);
}

} // namespace

void SwfControl::init(std::function<void()> callback)
{
    // Shared, because loading may go on after this function has returned; each copy of `count`
    // keeps the counter alive.
    const auto loaded = std::make_shared<RemainCounter>([callback = std::move(callback)] {
        setUpSound();
        GameVarControl::initPush();
        callback();
    });
    const auto count = [loaded] { loaded->count(); };
    // The full number is set before the first load starts, so a module that completes at once is
    // already counted.
    loaded->start(int(std::size(modules)));
    // A std::string, because two C strings can't be joined with `+`.
    for (const std::string module : modules)
        if (Setting::IS_IOS)
            loadFromPackage(module + extension, count);
        else
            DLManager::loadSwf(module + extension, count);
}
