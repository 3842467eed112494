#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "lib/Updater.h"
#include "platform/TextFormat.h"

class TextField;
struct HeroModel;

/// Connects loaded modules with the screens that host them, and provides text functions for modules.
struct InterSwf {
    /// Called at the end of a tower-defence battle, with the stars that the player won and with statistics for the
    /// server.
    static inline UpdaterOf<int, std::string> defence_result_updater;
    static inline Updater defence_restart_updater;
    static inline Updater battle_end_updater;
    static inline Updater inter_battle_pause; ///< pauses or resumes a replay

    static inline Updater call_get_hero;
    static inline UpdaterOf<std::vector<std::shared_ptr<const HeroModel>>>
        call_hero_model_list; ///< the player's heroes, with their strength in the conquest
    static inline Updater call_exit_cq;
    static inline UpdaterOf<int> chat_cq_on;  ///< (room id): opens the chat of a conquest between guilds or fan clans
    static inline UpdaterOf<int> chat_cq3_on; ///< (room id): opens the team chat of a conquest between single players
    static inline Updater chat_org_on;

    static inline std::function<std::string(const std::string& key, const std::vector<std::string>& arguments)> inter_g;
    static inline std::function<TextFormat()> inter_format;
    static inline std::function<double(const TextField&field, double base_y)> inter_allign, inter_allign_three;
};

/// Returns the game's text for `key`. Used by modules.
inline std::string textOf(const std::string& key, const std::vector<std::string>& arguments = {})
{
    return InterSwf::inter_g ? InterSwf::inter_g(key, arguments) : key;
}
