#pragma once

#include <memory>
#include <string>

#include "platform/Sound.h"

/// The one sound player: effects by name, and one looping track of music. Two switches, which the player sets and the
/// client remembers, and a pause while the game is in the background.
class SoundControl {
public:
    static bool is_efx, is_bgm; ///< effects and music are on

    static void init(); ///< applies the remembered switches

    /// Makes the sound from the class of that full name, which the sound library brings.
    static void registerByName(const std::string& name, const std::string& full_class_name);
    static void register_(const std::string& name, std::shared_ptr<Sound> sound);

    static std::shared_ptr<Sound> play(const std::string& name); ///< null when nothing plays
    static std::shared_ptr<Sound> playBgm(const std::string& name);
    static void stopBgm();
    static void stop(const std::shared_ptr<Sound>& sound); ///< its last playing alone

    static void muteEfx();
    static void unmuteEfx();
    static void muteBgm();
    static void unmuteBgm(); ///< the track that played comes back, from its start

    static void pause();
    static void resume();
};
