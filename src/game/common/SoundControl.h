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

    static void play(const std::string& name);    ///< plays an effect; does nothing if the name is unknown
    static void playBgm(const std::string& name); ///< replaces the track that is playing
    static void stopBgm();

    static void muteEfx();
    static void unmuteEfx();
    static void muteBgm();
    static void unmuteBgm(); ///< restarts the track that `muteBgm()` stopped

    static void pause();
    static void resume();
};
