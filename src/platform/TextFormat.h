#pragma once

#include <string>

/// The text format of a language. It contains only the font.
struct TextFormat {
    std::string font; ///< a font of the theme; if empty, the field keeps its own
};
