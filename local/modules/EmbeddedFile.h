#pragma once

#include <cstddef>
#include <string_view>

/// A file that the build has embedded into a module. A table of files ends with a row that has no name.
struct EmbeddedFile {
    const char* name;
    const char* data;
    std::size_t size;

    std::string_view content() const { return {data, size}; }
};
