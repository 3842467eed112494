#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Text with the markup of servers and language files: font colour and size, bold, line breaks and entities. Errors
/// are tolerated: unknown tags are left out, and a single "<" is text.
struct Markup {
    /// A part of the text with its own colour, size or weight.
    struct Run {
        std::size_t start, end; ///< in bytes
        std::optional<std::uint32_t> color;
        std::optional<double> size;
        bool bold = false;
    };

    std::string text;
    std::vector<Run> runs;

    static Markup parse(std::string_view source);
};
