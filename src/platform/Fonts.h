#pragma once

#include <string>

/// Which typeface a text gets. Titles and buttons have a display face, the language's own where it has all letters of
/// the text: no word mixes two. The names of players from elsewhere get the first that can say them.
struct Fonts {
    struct Face {
        std::string family;    ///< with its weight: "Dosis ExtraBold"
        std::string languages; ///< that it belongs to, parted by blanks: "de pt-br"
        double swell = 0;      ///< how much fatter and rounder its letters are drawn, by their size
        double lift = 0;       ///< how much higher they stand, so that all languages are in the middle of a button
        bool numbers = false;  ///< tells the signs in 1,512 and 12/80 apart: all languages have their amounts in it
    };

    static void setLanguage(const std::string& code); ///< "de", "zh-cn"
    static void addReading(const std::string& font, const std::string& family);
    static void addDisplay(const std::string& name, Face face);

    struct Choice {
        std::string family;
        double swell = 0, lift = 0;
        bool bold = false; ///< the reading face stands in for a display face
    };
    /// The role is "display", "reading", or the name of a display face, which all languages then have.
    static Choice choose(const std::string& font, const std::string& role, const std::string& text);
};
