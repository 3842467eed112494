#pragma once

#include <cairo.h>
#include <pango/pangocairo.h>

#include "platform/Markup.h"
#include "platform/TextField.h"

/// A text that Pango has laid out in units of the stage, so that it looks the same at every resolution.
class TextField::Layout {
public:
    Layout(const Markup& content, const TextLook& look, const std::string& font, double width, double height);
    ~Layout() { g_object_unref(pango_); }
    Layout(const Layout&) = delete;
    Layout& operator=(const Layout&) = delete;

    std::string text;
    double width, height; ///< size of the text
    double scale;         ///< the scale to which the text was shrunk
    double lift = 0;      ///< how far a single line is raised if it is centred vertically
    double indent = 0;    ///< left margin of a text that `balance()` has made narrower and centred
    int lines;

    double room() const; ///< the height that the field must have
    Rect caret(std::size_t byte) const;
    std::size_t byteAt(Point in_text) const;
    /// Returns the area of the text between two bytes: a rectangle for each line.
    std::vector<Rect> linesOf(std::size_t from, std::size_t to) const;

    bool breaksWord() const;
    bool isCut() const { return pango_layout_is_ellipsized(pango_); }
    int unknown() const { return pango_layout_get_unknown_glyphs_count(pango_); }

    Rect ink() const; ///< the area of the letters with outline and shadow
    void draw(cairo_t* cairo, std::uint32_t color) const;

private:
    void measure();
    void balance(double field_width);
    void strokeLetters(cairo_t* cairo, std::uint32_t color) const;
    void applyRuns(const Markup& content, double scale);
    std::string withBreakHints(bool breaks);
    guint toPango(std::size_t byte) const;
    std::size_t fromPango(int byte) const;

    PangoLayout* pango_;
    const TextLook look_;
    double swell_ = 0;          ///< how much thicker the letters are on each side
    std::vector<guint> places_; ///< for each byte of `text`, its position in the result of `withBreakHints()`
};
