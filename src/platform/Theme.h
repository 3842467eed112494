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

/// The look of a button. `up`, `down` and `disabled` are the names of its drawings in these states.
struct ButtonLook {
    std::string up, down, disabled;
    std::string label = "button-label"; ///< look of the text
    std::string chosen = "";            ///< drawing of the selected button in a group
};

/// The colours, fonts, panels, buttons and icons of the game. Layout files refer to them by name, so each look is
/// defined in one place. Theme files contain vector drawings, which are drawn in any size and resolution.
class Theme {
public:
    struct Color {
        double red, green, blue, alpha;
    };

    /// Replaces colours of a drawing while this object exists. In layout and theme files, the attribute
    /// colors="main:#112233 deep:ink" has this effect.
    class LocalColors {
    public:
        explicit LocalColors(const ArtNode& art);
        explicit LocalColors(const std::string& colors); ///< throws an `ArtError` if `colors` contains an error
        ~LocalColors();
        LocalColors(const LocalColors&) = delete;
        LocalColors& operator=(const LocalColors&) = delete;

    private:
        std::size_t before_;
    };

    /// Reads all theme files of a folder. Throws an `ArtError` if one contains an error.
    static void load(const std::string& folder);
    static void add(const ArtNode& theme); ///< adds the content of a theme file

    /// Returns a picture of a drawing in the given size. If `part` is set, the picture shows only this part of the
    /// drawing. Calls with the same arguments share one picture.
    static std::shared_ptr<Picture> picture(const std::string& look, double width, double height, double scale,
                                            const std::string& colors = "", const Rect& part = {});
    static void draw(const std::string& look, cairo_t* cairo, double width, double height);

    static bool
    hasPalette(const std::string& name); ///< also true for an empty name, which stands for the default colours

    /// Returns the colours of a palette, such as "main:#112233 deep:#445566". Returns an empty text if the drawing
    /// `look` ignores palettes.
    static std::string colorsIn(const std::string& palette, const std::string& look);

    static bool has(const std::string& look);
    static Point size(const std::string& look); ///< returns the size from the theme, or 0, 0 if none is given
    static std::vector<std::string> drawings(); ///< the names of all drawings except shapes, which have no own colours

    /// Parses the name of a colour, or "#rrggbb". "/50" at the end makes the colour half transparent.
    static std::optional<Color> color(std::string_view name);

    static ArtNode shell(const std::string& name);            ///< empty if the name is unknown
    static const TextLook* text(const std::string& name);     ///< null if the name is unknown
    static const ButtonLook* button(const std::string& name); ///< null if the name is unknown
};
