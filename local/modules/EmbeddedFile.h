#pragma once

#include <cstddef>
#include <string_view>

/// A row of a table that the build has put into a module; the last one has no name.
struct EmbeddedFile {
    const char* name;
    const char* data;
    std::size_t size;

    std::string_view content() const { return {data, size}; }
};
