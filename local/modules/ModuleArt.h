#pragma once

#include <string>

#include "EmbeddedFile.h"
#include "platform/ArtNode.h"
#include "platform/Theme.h"

/// Gives the client what a module brings along: drawings, and the layouts of the classes whose full names begin so.
struct ModuleArt {
    ModuleArt(const EmbeddedFile theme[], const EmbeddedFile layouts[], const std::string& folder)
    {
        for (const EmbeddedFile* file = theme; file->name; ++file)
            Theme::add(ArtNode::text(file->name, file->content(), "theme"));
        for (const EmbeddedFile* file = layouts; file->name; ++file)
            ArtNode::addFile(folder + file->name, std::string(file->content()));
    }
};
