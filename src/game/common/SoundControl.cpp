#include "game/common/SoundControl.h"

#include <map>
#include <utility>

#include "game/control/GameVarControl.h"
#include "lib/Log.h"
#include "platform/Clock.h"

bool SoundControl::is_efx = true;
bool SoundControl::is_bgm = true;

namespace {

struct Named {
    std::shared_ptr<Sound> sound;
    Sound::Playback playback; ///< the last playback
    double begun = -1e9;      ///< when an effect was last played, see `Clock::now()`
};

std::map<std::string, Named> sounds;
std::string current_track;    ///< the music that is playing; empty if there is none
std::string remembered_track; ///< the track that was playing when the music was switched off
bool paused = false;

/// Returns false if the name is unknown.
bool start(const std::string& name, bool loops)
{
    const auto named = sounds.find(name);
    if (named == sounds.end()) return false;
    named->second.playback = named->second.sound->play(loops);
    Log::i("[Sound play] ", name);
    return true;
}

void stopTrack()
{
    const auto track = sounds.find(current_track);
    if (track == sounds.end()) return;
    track->second.playback.stop();
    Log::i("[Sound stop] ", current_track);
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
    sounds[name].sound = std::move(sound);
}

void SoundControl::play(const std::string& name)
{
    constexpr double at_once = 50; // milliseconds

    if (paused || !is_efx) return;
    // Don't play a sound twice at the same time: it would only be louder, or distorted.
    const auto named = sounds.find(name);
    if (named == sounds.end() || Clock::now() - named->second.begun < at_once) return;
    named->second.begun = Clock::now();
    start(name, false);
}

void SoundControl::playBgm(const std::string& name)
{
    if (!is_bgm) return;
    stopBgm();
    // During a pause, only remember the track: `resume()` will start it.
    if (paused || start(name, true)) current_track = name;
}

void SoundControl::stopBgm()
{
    if (current_track.empty()) return;
    stopTrack();
    current_track.clear();
    remembered_track.clear();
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
