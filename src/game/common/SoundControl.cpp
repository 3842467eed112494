#include "game/common/SoundControl.h"

#include <map>
#include <utility>

#include "game/control/GameVarControl.h"
#include "lib/Log.h"
#include "platform/Clock.h"

bool SoundControl::is_efx = true;
bool SoundControl::is_bgm = true;

namespace {

std::map<std::string, std::shared_ptr<Sound>> sounds;
std::map<std::string, Sound::Playback> playbacks; ///< the last playback of each sound
std::map<std::string, double> begun;              ///< start time of each effect's last playback
std::string current_track;                        ///< the music that is playing; empty if there is none
std::string remembered_track;                     ///< the track that was playing when the music was switched off
bool paused = false;

std::shared_ptr<Sound> find(const std::string& name)
{
    const auto sound = sounds.find(name);
    return sound == sounds.end() ? nullptr : sound->second;
}

std::shared_ptr<Sound> start(const std::string& name, bool loops)
{
    const auto sound = find(name);
    if (!sound) return nullptr;
    playbacks[name] = sound->play(loops);
    Log::i("[Sound play] ", name);
    return sound;
}

void stopTrack()
{
    if (!current_track.empty()) SoundControl::stop(find(current_track));
}

} // namespace

void SoundControl::init()
{
    if (GameVarControl::flag("efx", true))
        unmuteEfx();
    else
        muteEfx();
    if (GameVarControl::flag("bgm", true))
        unmuteBgm();
    else
        muteBgm();
}

void SoundControl::registerByName(const std::string& name, const std::string& full_class_name)
{
    if (const auto sound = Sound::make(full_class_name))
        register_(name, sound);
    else
        Log::e("[Sound]", "the sound library has no " + full_class_name);
}

void SoundControl::register_(const std::string& name, std::shared_ptr<Sound> sound)
{
    sounds[name] = std::move(sound);
}

std::shared_ptr<Sound> SoundControl::play(const std::string& name)
{
    constexpr double at_once = 50; // milliseconds

    if (paused || !is_efx) return nullptr;
    const auto last = begun.find(name);
    // Don't play a sound twice at the same time: it would only be louder, or distorted.
    if (last != begun.end() && Clock::now() - last->second < at_once) return find(name);
    begun[name] = Clock::now();
    return start(name, false);
}

std::shared_ptr<Sound> SoundControl::playBgm(const std::string& name)
{
    if (!is_bgm) return nullptr;
    stopBgm();
    if (paused) { // `resume()` will start the track
        current_track = name;
        return nullptr;
    }
    const auto sound = start(name, true);
    if (sound) current_track = name;
    return sound;
}

void SoundControl::stopBgm()
{
    if (current_track.empty()) return;
    stopTrack();
    current_track.clear();
    remembered_track.clear();
}

void SoundControl::stop(const std::shared_ptr<Sound>& sound)
{
    for (const auto& [name, registered] : sounds) {
        if (!sound || registered != sound) continue;
        playbacks[name].stop();
        Log::i("[Sound stop] ", name);
    }
}

void SoundControl::muteEfx()
{
    is_efx = false;
    GameVarControl::save("efx", false);
}

void SoundControl::unmuteEfx()
{
    is_efx = true;
    GameVarControl::save("efx", true);
}

void SoundControl::muteBgm()
{
    is_bgm = false;
    if (!current_track.empty()) {
        stopTrack();
        remembered_track = std::exchange(current_track, "");
    }
    GameVarControl::save("bgm", false);
}

void SoundControl::unmuteBgm()
{
    is_bgm = true;
    if (!remembered_track.empty()) playBgm(std::string(remembered_track));
    GameVarControl::save("bgm", true);
}

void SoundControl::pause()
{
    paused = true;
    stopTrack();
}

void SoundControl::resume()
{
    if (!std::exchange(paused, false)) return;
    if (is_bgm && !current_track.empty()) start(current_track, true);
}
