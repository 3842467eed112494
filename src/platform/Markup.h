#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Text with the small markup that servers and language files use: font colour and size, bold, line breaks, entities.
/// Read forgivingly: unbalanced and unknown tags vanish, a lone "<" is a letter.
struct Markup {
    /// A stretch of letters that differs from the field's own look.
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
