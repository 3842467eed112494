#include "platform/Embedded.h"

#include <cstddef>
#include <map>

namespace {

struct File {
    const char* name;
    const char* data;
    std::size_t size;
};

extern "C" const File embedded_files[]; ///< made by the build, ends with an empty row

const std::map<std::string_view, std::string_view>& table()
{
    static const auto files = [] {
        std::map<std::string_view, std::string_view> found;
        for (const File* file = embedded_files; file->name; ++file)
            found.emplace(file->name, std::string_view(file->data, file->size));
        return found;
    }();
    return files;
}

} // namespace

std::optional<std::string_view> Embedded::find(std::string_view name)
{
    const auto file = table().find(name);
    if (file == table().end()) return std::nullopt;
    return file->second;
}

std::vector<std::string> Embedded::names(std::string_view start)
{
    std::vector<std::string> found;
    for (auto file = table().lower_bound(start); file != table().end() && file->first.starts_with(start); ++file)
        found.emplace_back(file->first);
    return found;
}
