// Registers the sounds that the build has rendered. The client finds effect.tax.ogg by the name game.sound.effect.tax.

#include "../EmbeddedFile.h"
#include "platform/Sound.h"

extern "C" const EmbeddedFile sound_files[];

namespace {

const bool announced = [] {
    for (const EmbeddedFile* file = sound_files; file->name; ++file) {
        const std::string name = file->name;
        Sound::add("game.sound." + name.substr(0, name.rfind('.')), Sound::fromFile(std::string(file->content())));
    }
    return true;
}();

} // namespace
