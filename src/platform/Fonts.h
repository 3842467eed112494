#pragma once

#include <string>

/// Chooses the typeface of a text. Titles and buttons have a display face that contains all letters of the text, so
/// that no word mixes two typefaces: the one of the player's language if possible, otherwise the first that fits.
struct Fonts {
    struct Face {
        std::string family;    ///< including the weight: "Dosis ExtraBold"
        std::string languages; ///< the languages that use it, separated by spaces: "de pt-br"
        double swell = 0;      ///< how much bolder and rounder the letters are drawn, relative to their size
        double lift = 0;       ///< how much the letters are raised, to centre all languages on buttons
        bool numbers = false;  ///< whether amounts such as 1,512 and 12/80 use it, in all languages
    };

    static void setLanguage(const std::string& code); ///< "de", "zh-cn"
    static void addReading(const std::string& font, const std::string& family);
    static void addDisplay(const std::string& name, Face face);

    struct Choice {
        std::string family;
        double swell = 0, lift = 0;
        bool bold = false; ///< whether a bold reading face replaces the display face
    };
    /// `role` is "display", "reading", or the name of a display face that is used in all languages.
    static Choice choose(const std::string& font, const std::string& role, const std::string& text);
};
