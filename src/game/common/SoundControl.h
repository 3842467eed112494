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

    /// Registers a sound of the sound module, which knows it by the class name.
    static void registerByName(const std::string& name, const std::string& full_class_name);
    static void register_(const std::string& name, std::shared_ptr<Sound> sound);

    static std::shared_ptr<Sound> play(const std::string& name); ///< null if nothing is played
    static std::shared_ptr<Sound> playBgm(const std::string& name);
    static void stopBgm();
    static void stop(const std::shared_ptr<Sound>& sound); ///< only its last playback

    static void muteEfx();
    static void unmuteEfx();
    static void muteBgm();
    static void unmuteBgm(); ///< restarts the track that was playing

    static void pause();
    static void resume();
};
