#pragma once

#include <string>

/// The text format of a language. It contains only the font.
struct TextFormat {
    std::string font; ///< a font of the theme; if empty, text fields keep the font that they have
};
