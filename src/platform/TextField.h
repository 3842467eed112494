#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/DisplayObject.h"
#include "platform/TextFormat.h"

class Picture;

/// The look of a text, as the theme defines it.
struct TextLook {
    enum class Align { Left, Center, Right };

    std::string font = "reading"; ///< the parameter `role` of `Fonts::choose()`
    bool bold = false;
    double size = 24;
    std::uint32_t color = 0xffffff;
    Align align = Align::Left;
    bool middle = false; ///< centred vertically; otherwise at the top
    bool wrap = true;    ///< breaks lines at the field's width
    bool fit = false;    ///< shrinks a text that is too large for its field
    bool cut = false;    ///< ends with "…" at the edge of its field; for a single left-aligned line
    double outline = 0;  ///< width of the line around the letters
    std::uint32_t outline_color = 0;
    double shadow = 0; ///< distance of the shadow below the letters
    double leading = 0;
};

/// A field of text. The layout is calculated when it is first needed, and kept until the field changes.
class TextField : public DisplayObject {
public:
    TextField(double width, double height, TextLook look);
    ~TextField() override;

    /// Shows the text literally: "<b>" isn't a tag, but three characters.
    virtual void setText(std::string_view text) { setSource(text, false); }

    /// Shows a text with markup, such as "<b>New</b>". See Markup.h.
    void setMarkup(std::string_view markup) { setSource(markup, true); }

    const std::string& text() const; ///< the text that is shown, without tags

    /// Uses the font of the format. Size, colours and alignment don't change.
    void setFormat(const TextFormat& format);

    std::uint32_t color() const { return look_.color; }
    void setColor(std::uint32_t color);

    /// Makes the height of the field follow its text.
    void growWithText(bool grows = true) { grows_ = grows; }

    double textWidth() const;
    double textHeight() const; ///< returns 0 if there is no text
    int lines() const;

    /// How well the text fits into its field. For tools and tests that check the screens.
    struct Fit {
        double scale = 1;         ///< scale of the letters; below 1 if the text was shrunk to fit
        double beyond = 1;        ///< size of the drawn text relative to its field; above 1, it doesn't fit
        bool breaks_word = false; ///< whether a line ends within a word
        bool is_cut = false;      ///< whether the text ends with "…"
        int unknown = 0;          ///< number of letters that no font has
    };
    Fit fit() const;
    /// Returns the font size. A text that is too long for its field may be drawn smaller.
    double size() const { return look_.size; }

    Rect bounds() const override;
    void setWidth(double width) override;
    void setHeight(double height) override;
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

    /// Sets the language, such as "zh-cn". The language determines the typefaces and the forms of Chinese characters.
    static void setLanguage(const std::string& code);

    static long layouts(); ///< number of layouts made so far, to measure performance

protected:
    class Layout;

    Layout& layout() const;
    void changed(); ///< discards the layout and the picture
    Point textCorner() const;

    TextLook look_;
    double width_, height_;
    Point scrolled_;         ///< how far the text is scrolled to the left and up, to show the caret
    bool is_secret_ = false; ///< shows a star for each byte
    bool clips_ = false;     ///< hides text outside the field

private:
    void setSource(std::string_view source, bool is_markup);
    Rect seenPart(const Canvas& canvas, const Transform& to_stage, Point corner) const;

    std::string source_, font_;
    bool is_markup_ = false;
    bool grows_ = false;
    mutable std::unique_ptr<Layout> layout_;
    std::shared_ptr<Picture> picture_;
    double picture_scale_ = 0;
    Rect ink_; ///< area of the picture, measured from the top left corner of the text
};
