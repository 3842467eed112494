#pragma once

#include <memory>
#include <string>
#include <string_view>

/// A sound, which can be played several times simultaneously. The audio device is opened when the first sound is
/// played. Without a device, all sounds are silent, and no call fails.
class Sound {
public:
    struct Data;

    /// A handle that can stop a playing sound. The sound goes on if the handle is destroyed.
    class Playback {
    public:
        Playback() = default;
        void stop();

    private:
        friend class Sound;
        int channel_ = -1;
        long number_ = 0; ///< identifies the playback: its channel may play another sound by now
    };

    /// Takes the content of a WAV or OGG file. Returns null for any other format; damaged files are silent.
    static std::shared_ptr<Sound> fromFile(std::string file);

    /// Registers a sound under a name such as "game.sound.effect.tax".
    static void add(const std::string& full_name, std::shared_ptr<Sound> sound);
    static std::shared_ptr<Sound> make(const std::string& full_name); ///< returns null if the sound isn't registered

    Playback play(bool loops = false) const; ///< a new looping sound replaces the previous one

    /// Called when the device is lost, for example because the desktop's sound server restarts. Tries to open the
    /// device until that succeeds, and then restarts the looping sound.
    static void reopenDevice();

private:
    explicit Sound(std::shared_ptr<Data> data) : data_(std::move(data)) {}

    std::shared_ptr<Data> data_;
};
