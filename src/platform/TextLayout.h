#pragma once

#include <cairo.h>
#include <pango/pangocairo.h>

#include "platform/Markup.h"
#include "platform/TextField.h"

/// Letters in their places, made by Pango in units of the design, so that they stand alike at every sharpness.
class TextField::Layout {
public:
    Layout(const Markup& content, const TextLook& look, const std::string& font, double width, double height);
    ~Layout() { g_object_unref(pango_); }
    Layout(const Layout&) = delete;
    Layout& operator=(const Layout&) = delete;

    std::string text;
    double width, height; ///< of the text
    double scale;         ///< of its size, that it shrank to
    double lift = 0;      ///< of a line above the middle, if it stands there
    double indent = 0;    ///< on the left, where balanced lines need less than the field's width
    int lines;
    long long run = 0;

    double room() const; ///< the height that its field has to have
    Rect caret(std::size_t byte) const;
    std::size_t byteAt(Point in_text) const;
    std::vector<Rect> linesOf(std::size_t from, std::size_t to) const; ///< what these bytes cover, line by line

    bool breaksWord() const;
    bool isCut() const { return pango_layout_is_ellipsized(pango_); }
    int unknown() const { return pango_layout_get_unknown_glyphs_count(pango_); }

    Rect ink() const; ///< what the letters cover, with outline and shadow
    void draw(cairo_t* cairo, std::uint32_t color) const;

private:
    void measure();
    void balance(double field_width);
    void strokeLetters(cairo_t* cairo, std::uint32_t color) const;
    void applyRuns(const Markup& content, double scale);
    std::string guided(bool breaks);
    guint toPango(std::size_t byte) const;
    std::size_t fromPango(int byte) const;

    PangoLayout* pango_;
    const TextLook look_;
    double swell_ = 0;          ///< by which the letters are fatter on each side
    std::vector<guint> places_; ///< of the text's bytes in what Pango has
};
