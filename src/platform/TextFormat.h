#pragma once

#include <string>

/// What a language changes about a text: its font, and nothing else.
struct TextFormat {
    std::string font; ///< family; empty keeps the field's own
};
