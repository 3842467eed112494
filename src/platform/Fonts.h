#pragma once

#include <string>

/// Chooses the typeface of a text. Plain text uses the reading face of the language. Titles and buttons use a display
/// face, which must contain all letters of the text, so that no word mixes two typefaces. The display face of the
/// player's language is preferred.
struct Fonts {
    struct Face {
        std::string family;    ///< including the weight: "Dosis ExtraBold"
        std::string languages; ///< the languages that use this face, separated by spaces: "de pt"
        double swell = 0;      ///< how much bolder and rounder the letters are drawn, relative to their size
        double lift = 0;       ///< how much the letters are raised, to centre all languages on buttons
        bool numbers = false;  ///< whether this face is for amounts such as 1,512 and 12/80, in all languages
    };

    static void setLanguage(const std::string& code); ///< sets the player's language: "de", "zh-cn"
    static void addReading(const std::string& font, const std::string& family);
    static void addDisplay(const std::string& name, Face face);

    struct Choice {
        std::string family;
        double swell = 0, lift = 0;
        bool bold = false; ///< set if no font for titles can show the text: the font for plain text is used, in bold
    };
    /// `role` is "display" for titles and buttons, "reading" for plain text, or the name of a certain display face,
    /// such as "korean".
    static Choice choose(const std::string& font, const std::string& role, const std::string& text);
};
