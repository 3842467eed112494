#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Canvas.h"
#include "platform/TextField.h"

/// How a button looks in each of its states: names of drawings.
struct ButtonLook {
    std::string up, down, disabled;
    double sinks = 2; ///< how far it and its label move while pressed
};

/// The one place for colours, fonts, panels, buttons and icons. Art files name what they want from here, so that a
/// change of look is one edit. Read from theme files, which hold vector drawings that are drawn at the size and
/// sharpness asked for.
class Theme {
public:
    /// Adds what the file holds; a later file may replace what an earlier one named. Throws an ArtError.
    static void load(const std::string& file);

    /// The drawing at this size. Equal requests share one picture while somebody shows it.
    static std::shared_ptr<Picture> picture(const std::string& look, double width, double height, double scale);

    static bool has(const std::string& look);
    static Point size(const std::string& look); ///< the size it was drawn for; 0, 0 when it fits any
    static bool hasText(const std::string& name);
    static bool hasButton(const std::string& name);
    static const TextLook& text(const std::string& name);
    static const ButtonLook& button(const std::string& name);
    static std::uint32_t color(std::string_view name_or_code);

    static std::vector<std::string> drawings(); ///< all names, for the sheet that shows them
};
