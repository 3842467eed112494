#pragma once

#include <string>

/// Which typeface a text gets. Each language's font names a display face and a reading face; a text with letters that
/// the display face lacks is set whole in the reading face, so that no word mixes two.
struct Fonts {
    struct Faces {
        std::string display, reading;
        std::string lacking; ///< languages whose letters the display face lacks, parted by blanks
        std::string latin;   ///< a display face for these and for all that the first can't say; may be empty
    };

    static void setLanguage(const std::string& code); ///< "de", "zh-cn"
    static void add(const std::string& font, Faces faces);

    struct Choice {
        std::string family;
        bool bold; ///< another face stands in for the display face: it has to be bold
    };
    static Choice choose(const std::string& font, const std::string& role, const std::string& text);
};
