/*
 * Parses layout and theme files with pugixml and hands out elements as small objects that share
 * the parsed file, so text and tree live as long as one of them does. `file` looks in the cache
 * first, then among added files, then among embedded ones. The functions that read attributes end
 * in `has`, which notes the name; `checkAttributes` then fails on an attribute that wasn't noted.
 * The notes belong to one ArtNode and not to the element, so reading and checking have to use the
 * same object.
 */
#include "platform/ArtNode.h"

#include <algorithm>
#include <charconv>
#include <iterator>
#include <map>
#include <sstream>

#include "platform/ArtBuilder.h"
#include "platform/Embedded.h"

struct ArtNode::File {
    std::string path;
    std::string content;
    pugi::xml_document document;

    std::string place(std::ptrdiff_t offset) const
    {
        const auto end = content.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ptrdiff_t(content.size()));
        return path + ":" + std::to_string(std::count(content.begin(), end, '\n') + 1) + ": ";
    }
};

namespace {

std::map<std::string, std::string>& addedFiles()
{
    static std::map<std::string, std::string> files;
    return files;
}

std::map<std::string, ArtNode>& readFiles()
{
    static std::map<std::string, ArtNode> files;
    return files;
}

/// Returns whether the list of editions, such as "ostrel mirrin", contains the edition of this game or is empty.
bool isOfEdition(const std::string& editions)
{
    if (editions.empty()) return true;
    std::istringstream words(editions);
    // Compares whole words, so an edition whose name is part of a longer name doesn't match.
    return std::find(std::istream_iterator<std::string>(words), {}, ArtBuilder::edition()) !=
           std::istream_iterator<std::string>();
}

} // namespace

ArtNode ArtNode::file(const std::string& path, const std::string& root)
{
    if (const auto read = readFiles().find(path); read != readFiles().end()) return read->second;
    const auto added = addedFiles().find(path);
    const auto content = added == addedFiles().end() ? Embedded::find(path) : std::string_view(added->second);
    if (!content) throw ArtError(path + ": there is no such file");
    // The right side is evaluated first, so a file that fails to parse leaves no entry in the
    // cache. Callers get a copy with its own list of read attributes.
    return readFiles()[path] = text(path, *content, root);
}

bool ArtNode::hasFile(const std::string& path)
{
    return addedFiles().contains(path) || Embedded::find(path);
}

void ArtNode::addFile(const std::string& path, std::string content)
{
    // Makes the next call of `file` parse the new content. Elements that were handed out before
    // keep the old file alive and still show it.
    readFiles().erase(path);
    addedFiles()[path] = std::move(content);
}

ArtNode ArtNode::text(const std::string& path, std::string_view content, const std::string& root)
{
    auto file = std::make_shared<File>();
    file->path = path;
    file->content = content;
    const auto result = file->document.load_buffer(file->content.data(), file->content.size());
    if (!result) throw ArtError(file->place(result.offset) + result.description());
    const auto element = file->document.document_element();
    if (element.name() != root)
        throw ArtError(file->place(element.offset_debug()) + "<" + root + "> expected, <" + element.name() + "> found");
    return {std::move(file), element};
}

std::vector<ArtNode> ArtNode::children() const
{
    std::vector<ArtNode> found;
    for (const auto child : node_.children()) {
        if (child.type() != pugi::node_element) continue;
        ArtNode part{file_, child};
        // Reading `in` here also marks it as known for `checkAttributes`.
        if (isOfEdition(part.get("in"))) found.push_back(std::move(part));
    }
    return found;
}

bool ArtNode::has(const char* attribute) const
{
    // Remember that this attribute was read, for `checkAttributes()`.
    if (std::find(asked_.begin(), asked_.end(), attribute) == asked_.end()) asked_.emplace_back(attribute);
    // An attribute with an empty value is present, so `get` returns "" for it and not `otherwise`.
    return bool(node_.attribute(attribute));
}

std::string ArtNode::get(const char* attribute, const std::string& otherwise) const
{
    return has(attribute) ? node_.attribute(attribute).value() : otherwise;
}

std::string ArtNode::need(const char* attribute) const
{
    if (!has(attribute)) fail("<" + kind() + "> needs \"" + attribute + "\"");
    return get(attribute);
}

std::vector<double> ArtNode::numbers(const char* attribute, std::size_t count) const
{
    std::vector<double> found;
    if (!has(attribute)) return found;
    const std::string text = get(attribute);
    for (const char *at = text.data(), *end = at + text.size(); at != end;) {
        if (*at == ' ') {
            ++at;
            continue;
        }
        double number = 0;
        const auto [next, error] = std::from_chars(at, end, number);
        // A number has to end at a space or at the end of the text, so "12px" fails.
        if (error != std::errc() || (next != end && *next != ' '))
            fail(std::string(attribute) + "=\"" + text + "\" holds something that is no number");
        found.push_back(number);
        at = next;
    }
    if (count && found.size() != count)
        fail(std::string(attribute) + "=\"" + text + "\" needs " + std::to_string(count) + " numbers");
    return found;
}

double ArtNode::number(const char* attribute, double otherwise) const
{
    const auto found = numbers(attribute, 1);
    return found.empty() ? otherwise : found[0];
}

std::optional<Point> ArtNode::point(const char* attribute) const
{
    // `numbers` fails on any count but two, even on an empty value, so an empty list means that
    // the attribute is absent.
    const auto found = numbers(attribute, 2);
    if (found.empty()) return std::nullopt;
    return Point{found[0], found[1]};
}

bool ArtNode::flag(const char* attribute) const
{
    const std::string value = get(attribute, "no");
    if (value != "yes" && value != "no") fail(std::string(attribute) + " is either \"yes\" or \"no\"");
    return value == "yes";
}

void ArtNode::fail(const std::string& reason) const
{
    throw ArtError((file_ ? file_->place(node_.offset_debug()) : std::string()) + reason);
}

void ArtNode::checkAttributes() const
{
    for (const auto attribute : node_.attributes())
        if (std::find(asked_.begin(), asked_.end(), attribute.name()) == asked_.end())
            fail("<" + kind() + "> has no \"" + attribute.name() + "\"");
}
