#include "platform/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <array>
#include <map>

namespace {

constexpr int channels = 32, frequency = 44100, buffer = 1024;

std::array<long, channels> playing; ///< the number of the playing on each channel
long last_number = 0;

/// Whether there is a device; asked for once.
bool open()
{
    static const bool opened = [] {
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
        if (Mix_OpenAudio(frequency, MIX_DEFAULT_FORMAT, 2, buffer) != 0) return false;
        Mix_AllocateChannels(channels);
        return true;
    }();
    return opened;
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

    ~Data()
    {
        if (chunk) Mix_FreeChunk(chunk);
    }
};

std::shared_ptr<Sound> Sound::decode(std::string file)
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
    Playback playback;
    if (!open()) return playback;
    if (!data_->chunk)
        data_->chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(data_->file.data(), int(data_->file.size())), 1);
    if (!data_->chunk) return playback;
    playback.channel_ = Mix_PlayChannel(-1, data_->chunk, loops ? -1 : 0);
    if (playback.channel_ >= 0) playback.number_ = playing[std::size_t(playback.channel_)] = ++last_number;
    return playback;
}

void Sound::Playback::stop()
{
    if (channel_ >= 0 && playing[std::size_t(channel_)] == number_) Mix_HaltChannel(channel_);
    channel_ = -1;
}

void Sound::pauseAll()
{
    if (last_number) Mix_Pause(-1);
}

void Sound::resumeAll()
{
    if (last_number) Mix_Resume(-1);
}
