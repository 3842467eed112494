#pragma once

#include <memory>
#include <string>
#include <string_view>

/// A sound that can be played several times at once, always from its beginning. The device is opened by the first sound
/// that is really played; without one everything stays silent and nothing fails.
class Sound {
public:
    struct Data;

    /// One playing of a sound. Dropping the handle lets it play on.
    class Playback {
    public:
        Playback() = default;
        void stop();

    private:
        friend class Sound;
        int channel_ = -1;
        long number_ = 0; ///< the channel may have gone on to another sound
    };

    /// Takes the bytes of a WAV or OGG file; null when they hold no sound.
    static std::shared_ptr<Sound> decode(std::string file);

    /// Sounds by the full names of their classes, as the sound library brings them.
    static void add(const std::string& full_name, std::shared_ptr<Sound> sound);
    static std::shared_ptr<Sound> make(const std::string& full_name); ///< null when there is none

    Playback play(bool loops = false) const; ///< of those that loop, the last one is heard

private:
    explicit Sound(std::shared_ptr<Data> data) : data_(std::move(data)) {}

    std::shared_ptr<Data> data_;
};
