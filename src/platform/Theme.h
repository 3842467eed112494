#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/ArtNode.h"
#include "platform/Canvas.h"
#include "platform/TextField.h"

typedef struct _cairo cairo_t;

/// How a button looks in each of its states: names of drawings.
struct ButtonLook {
    std::string up, down, disabled;
    double sinks = 2;                   ///< how far it and its label move while pressed
    std::string label = "button-label"; ///< the look of its text
    std::string chosen = "";            ///< of a tab
};

/// The one place for colours, fonts, panels, buttons and icons. Art files name what they want from here, so that a
/// change of look is one edit. Read from theme files, which hold vector drawings, drawn at the size and sharpness asked
/// for.
class Theme {
public:
    struct Color {
        double red, green, blue, alpha;
    };

    /// Colours that hold while one drawing is made: colors="main:#112233 deep:ink" on a look or on its use.
    class LocalColors {
    public:
        explicit LocalColors(const ArtNode& art);
        explicit LocalColors(const std::string& colors); ///< throws an ArtError
        ~LocalColors();
        LocalColors(const LocalColors&) = delete;
        LocalColors& operator=(const LocalColors&) = delete;

    private:
        std::size_t before_;
    };

    /// Adds what the files of the folder hold. Throws an ArtError.
    static void load(const std::string& folder);
    static void add(const ArtNode& theme); ///< what one file holds

    /// The drawing at this size, or a part of it. Equal requests share one picture while somebody shows it.
    static std::shared_ptr<Picture> picture(const std::string& look, double width, double height, double scale,
                                            const std::string& colors = "", const Rect& part = {});
    static void draw(const std::string& look, cairo_t* cairo, double width, double height);

    static bool hasHouse(const std::string& name); ///< or it is empty: no house

    /// What a house makes of the colours of this drawing; nothing where it looks the same everywhere.
    static std::string colorsIn(const std::string& house, const std::string& look);

    static bool has(const std::string& look);
    static Point size(const std::string& look); ///< the size it was drawn for; 0, 0 when it fits any
    static std::vector<std::string> drawings(); ///< the names of all that can stand alone

    /// A name, or "#rrggbb"; either may end in "/50", which makes it half transparent.
    static std::optional<Color> color(std::string_view name);

    static ArtNode shell(const std::string& name);            ///< empty when there is none
    static const TextLook* text(const std::string& name);     ///< null when there is none
    static const ButtonLook* button(const std::string& name); ///< null when there is none
};
