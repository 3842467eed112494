#pragma once

#include <memory>
#include <string>

#include "platform/Sound.h"

/// Plays sound effects by name, and one looping track of music. The player can switch off both; the settings are
/// stored. No sound is started while the game is in the background.
class SoundControl {
public:
    static bool is_efx, is_bgm; ///< whether effects and music are switched on

    static void init(); ///< applies the stored settings

    /// Registers a sound of the sound module under `name`. `full_class_name` is the sound's class in the module.
    static void registerByName(const std::string& name, const std::string& full_class_name);
    static void register_(const std::string& name, std::shared_ptr<Sound> sound);

    /// Plays an effect. Returns null if the name is unknown, or if effects are switched off or paused.
    static std::shared_ptr<Sound> play(const std::string& name);
    static std::shared_ptr<Sound> playBgm(const std::string& name);
    static void stopBgm();
    static void stop(const std::shared_ptr<Sound>& sound); ///< stops only the last playback of `sound`

    static void muteEfx();
    static void unmuteEfx();
    static void muteBgm();
    static void unmuteBgm(); ///< restarts the track that `muteBgm()` stopped

    static void pause();
    static void resume();
};
