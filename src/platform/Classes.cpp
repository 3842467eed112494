/*
 * Keeps the registry through which clips are created by name. `add()` fills it, `fullName()`
 * derives the names from source paths, and `make()` combines a registered maker with the layout
 * file of the same name. Either of the two is enough to create a clip.
 */
#include "platform/Classes.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "platform/Embedded.h"
#include "platform/TypeName.h"

namespace {

// Leads from a name to its maker, and from a type back to its name, which `make<T>()` needs.
struct Known {
    std::map<std::string, Classes::Maker> makers;
    std::map<std::type_index, std::string> names;
};

Known& known()
{
    static Known the; // created on first use: classes are registered before `main`, in any order
    return the;
}

std::string artFile(std::string full_name)
{
    std::replace(full_name.begin(), full_name.end(), '.', '/');
    return full_name + ".xml";
}

} // namespace

void Classes::add(const std::string& full_name, std::type_index type, Maker maker)
{
    known().makers[full_name] = std::move(maker);
    known().names.emplace(type, full_name);
}

std::string Classes::fullName(const std::type_info& type, File file)
{
    // "/home/src/game/display/CSlotQuest.cpp" is cut to "game/display/" and becomes
    // "game.display."; the class name without its namespace is then appended.
    std::string path = file.path;
    path.erase(0, path.rfind("src/") + 4);
    path.resize(path.rfind('/') + 1);
    std::replace(path.begin(), path.end(), '/', '.');
    const std::string name = typeName(type);
    return path + name.substr(name.rfind(':') + 1);
}

bool Classes::hasClass(const std::string& full_name)
{
    return known().makers.contains(full_name);
}
bool Classes::hasArt(const std::string& full_name)
{
    return ArtNode::hasFile(artFile(full_name));
}

std::shared_ptr<Clip> Classes::make(const std::string& full_name)
{
    if (!hasArt(full_name) && !hasClass(full_name))
        throw std::logic_error("there is neither a class nor art named " + full_name);
    // A class without a layout file receives an empty node.
    return make(full_name, hasArt(full_name) ? ArtNode::file(artFile(full_name), "symbol") : ArtNode());
}

std::shared_ptr<Clip> Classes::make(const std::string& full_name, const ArtNode& art)
{
    const auto maker = known().makers.find(full_name);
    // Art without a class of its own becomes a plain `Clip`.
    return maker == known().makers.end() ? std::make_shared<Clip>(art) : maker->second(art);
}

const std::string& Classes::nameOf(std::type_index type)
{
    const auto name = known().names.find(type);
    if (name == known().names.end())
        throw std::logic_error(std::string("the class ") + type.name() + " has not announced itself");
    return name->second;
}
