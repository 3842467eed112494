/*
 * Looks up contents by name in one sorted table, filled from the build's rows when first needed.
 * The table holds views, so a lookup copies no content. Reading a folder replaces the whole table,
 * and later lookups see the texts from disk.
 */
#include "platform/Embedded.h"

#include <algorithm>
#include <cstddef>
#include <filesystem>
#include <map>

#include "platform/FileUtil.h"

namespace {

struct File {
    const char* name;
    const char* data;
    std::size_t size;
};

extern "C" const File embedded_files[]; ///< made by the build, ends with an empty row

using Table = std::map<std::string_view, std::string_view>;

Table& table()
{
    static Table files = [] {
        Table found;
        for (const File* file = embedded_files; file->name; ++file)
            found.emplace(file->name, std::string_view(file->data, file->size));
        return found;
    }();
    return files;
}

} // namespace

void Embedded::readFrom(const std::string& folder)
{
    // Static, because the table keeps only views of these names and texts.
    static std::map<std::string, std::string> files;
    files.clear();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string name = std::filesystem::relative(entry.path(), folder);
        if (table().contains(name) || entry.path().extension() == ".xml") files[name] = FileUtil::read(entry.path());
    }
    // As the build makes them: tabs between the texts, and English where a language has none.
    const std::string english = files["language/en.txt"];
    for (auto& [name, content] : files) {
        if (!name.starts_with("language/")) continue;
        // For example, language/de.txt becomes the whole English file followed by its own content.
        if (name != "language/en.txt" && name != "language/ko.txt") content = english + content;
        std::replace(content.begin(), content.end(), '\n', '\t');
    }
    // Cleared only now, because the loop over the folder asks the table which names it knows.
    table().clear();
    for (const auto& [name, content] : files) table().emplace(name, content);
}

std::optional<std::string_view> Embedded::find(std::string_view name)
{
    const auto file = table().find(name);
    if (file == table().end()) return std::nullopt;
    return file->second;
}

std::vector<std::string> Embedded::names(std::string_view start)
{
    std::vector<std::string> found;
    // Names with the same beginning are neighbours in the sorted map, so the first other name ends
    // the search. An empty `start` matches all names.
    for (auto file = table().lower_bound(start); file != table().end() && file->first.starts_with(start); ++file)
        found.emplace_back(file->first);
    return found;
}
