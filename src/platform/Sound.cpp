#include "platform/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <map>
#include <utility>

#include "platform/Clock.h"

namespace {

constexpr int channels = 32, frequency = 44100, buffer = 1024;
constexpr int music_channel = channels; ///< the channel of the looping sound, which is decoded while it plays

std::array<long, channels + 1> playing; ///< the id of the last playback on each channel
long last_number = 0;

bool is_open = false;
std::shared_ptr<Sound::Data> track; ///< the looping sound
Clock::Timer next_attempt;          ///< timer for the next attempt to open the device

std::atomic<bool> stopping = false; ///< whether a sound is being stopped
std::atomic<bool> stopped = false;  ///< whether a sound was stopped since the audio thread last ran

/// Smooths the jump in the signal after a sound was stopped, which would be heard as a click. Runs on the audio thread.
void soften(void*, Uint8* bytes, int size)
{
    static std::array<int, 2> last, leap;

    auto* samples = reinterpret_cast<Sint16*>(bytes);
    const std::size_t count = std::size_t(size) / sizeof(Sint16);
    if (stopped.exchange(false) || stopping) leap = {last[0] - samples[0], last[1] - samples[1]};
    for (std::size_t i = 0; i < count; ++i) {
        samples[i] = Sint16(last[i % 2] = std::clamp(samples[i] + leap[i % 2], -32768, 32767));
        leap[i % 2] = leap[i % 2] * 255 / 256;
    }
}

/// Opens the audio device. Returns false if that fails.
bool openDevice()
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    // When the device is opened again, use the same driver. While the desktop's sound server restarts, SDL would choose
    // another driver, which could occupy the sound card before the server does.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());
    if (Mix_OpenAudioDevice(frequency, AUDIO_S16SYS, 2, buffer, nullptr, 0) != 0) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    Mix_AllocateChannels(channels);
    Mix_SetPostMix(soften, nullptr);
    return true;
}

std::map<std::string, std::shared_ptr<Sound>>& library()
{
    static std::map<std::string, std::shared_ptr<Sound>> the;
    return the;
}

} // namespace

struct Sound::Data {
    std::string file;
    Mix_Chunk* chunk = nullptr;
    Mix_Music* music = nullptr;

    SDL_RWops* open() const { return SDL_RWFromConstMem(file.data(), int(file.size())); }

    int play()
    {
        if (!chunk) chunk = Mix_LoadWAV_RW(open(), 1);
        return chunk ? Mix_PlayChannel(-1, chunk, 0) : -1;
    }

    void playAsMusic()
    {
        if (!music) music = Mix_LoadMUS_RW(open(), 1);
        if (music) Mix_PlayMusic(music, -1);
    }

    /// Frees the loaded sound, which is usable only until the audio device is closed. `play()` loads it again.
    void unload()
    {
        if (chunk) Mix_FreeChunk(std::exchange(chunk, nullptr));
        if (music) Mix_FreeMusic(std::exchange(music, nullptr));
    }

    ~Data() { unload(); }
};

std::shared_ptr<Sound> Sound::fromFile(std::string file)
{
    if (!file.starts_with("RIFF") && !file.starts_with("OggS")) return nullptr;
    auto data = std::make_shared<Data>();
    data->file = std::move(file);
    return std::shared_ptr<Sound>(new Sound(std::move(data)));
}

void Sound::add(const std::string& full_name, std::shared_ptr<Sound> sound)
{
    library()[full_name] = std::move(sound);
}

std::shared_ptr<Sound> Sound::make(const std::string& full_name)
{
    const auto sound = library().find(full_name);
    return sound == library().end() ? nullptr : sound->second;
}

Sound::Playback Sound::play(bool loops) const
{
    static const bool has_device = is_open = openDevice();
    Playback playback;
    if (!has_device) return playback;
    if (loops) {
        track = data_;
        if (is_open) track->playAsMusic();
        playback.channel_ = music_channel;
    } else if (is_open) {
        playback.channel_ = data_->play();
    }
    if (playback.channel_ >= 0) playback.number_ = playing[playback.channel_] = ++last_number;
    return playback;
}

void Sound::reopenDevice()
{
    constexpr double pause = 1000; // milliseconds between two attempts

    if (std::exchange(is_open, false)) {
        for (const auto& [name, sound] : library()) sound->data_->unload();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    is_open = openDevice();
    if (!is_open)
        next_attempt = Clock::after(pause, reopenDevice);
    else if (track)
        track->playAsMusic();
}

void Sound::Playback::stop()
{
    const int channel = std::exchange(channel_, -1);
    if (channel < 0 || playing[channel] != number_) return;
    stopping = true; // makes the audio thread smooth the signal, so that no click is heard
    if (channel == music_channel) {
        track.reset();
        Mix_HaltMusic();
    } else {
        Mix_HaltChannel(channel);
    }
    stopped = true;
    stopping = false;
}
