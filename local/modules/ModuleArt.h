#pragma once

#include <string>

#include "EmbeddedFile.h"
#include "platform/ArtNode.h"
#include "platform/Theme.h"

/// Registers the drawings and layouts of a module with the client. `folder` is the path under which the client looks
/// for the layouts, such as "game/cq/".
struct ModuleArt {
    ModuleArt(const EmbeddedFile theme[], const EmbeddedFile layouts[], const std::string& folder)
    {
        for (const EmbeddedFile* file = theme; file->name; ++file)
            Theme::add(ArtNode::text(file->name, file->content(), "theme"));
        for (const EmbeddedFile* file = layouts; file->name; ++file)
            ArtNode::addFile(folder + file->name, std::string(file->content()));
    }
};
