#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/DisplayObject.h"
#include "platform/TextFormat.h"

class Picture;

/// How a text looks, as the theme names it.
struct TextLook {
    enum class Align { Left, Center, Right };

    std::string font = "reading"; ///< which of the language's faces: "display" or "reading"
    bool bold = false;
    double size = 24;
    std::uint32_t color = 0xffffff;
    Align align = Align::Left;
    bool middle = false; ///< stands in the middle of its height; else at the top
    bool wrap = true;    ///< breaks lines at the field's width
    bool fit = false;    ///< a text too large for its field is drawn smaller
    bool cut = false;    ///< ends with "…" where its field ends; for one line that begins on the left
    double outline = 0;  ///< width of a line around the letters
    std::uint32_t outline_color = 0;
    double shadow = 0; ///< how far a soft shadow falls
    double leading = 0;
};

/// A field of text. It is laid out when a measure or a picture needs it, and only after something changed.
class TextField : public DisplayObject {
public:
    TextField(double width, double height, TextLook look);
    ~TextField() override;

    /// Shows the text as it stands.
    virtual void setText(std::string_view text) { setSource(text, false); }

    /// Shows text with the markup subset of Markup.h.
    void setMarkup(std::string_view markup) { setSource(markup, true); }

    const std::string& text() const; ///< the characters shown, without markup

    /// Takes the format's font; size, colours and alignment stay.
    void setFormat(const TextFormat& format);

    std::uint32_t color() const { return look_.color; }
    void setColor(std::uint32_t color);

    /// The field grows and shrinks downwards with its text.
    void growWithText(bool grows = true) { grows_ = grows; }

    double textWidth() const;
    double textHeight() const; ///< 0 without text
    int lines() const;

    /// How the text has come to terms with its field, for those who lay out screens.
    struct Fit {
        double scale = 1;         ///< what it shrank to
        double beyond = 1;        ///< how much more room than the field's it takes even so; 1 and less is none
        bool breaks_word = false; ///< a line ends within a word
        bool is_cut = false;      ///< ends with "…"
        int unknown = 0;          ///< letters that no face has
    };
    Fit fit() const;
    double size() const { return look_.size; } ///< of its letters, before it shrinks

    Rect bounds() const override;
    void setWidth(double width) override;
    void setHeight(double height) override;
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

    /// The language decides which forms of the Chinese characters are drawn: "ja", "zh-cn".
    static void setLanguage(const std::string& code);

    static long layouts(); ///< how many were made so far, for measuring

protected:
    class Layout;

    Layout& layout() const;
    void changed(); ///< drops layout and picture
    Point textCorner() const;

    TextLook look_;
    double width_, height_;
    Point scrolled_;         ///< how far the text is moved to the left and up, to show the caret
    bool is_secret_ = false; ///< shows a star for each byte
    bool clips_ = false;     ///< hides what lies beside the field

private:
    void setSource(std::string_view source, bool is_markup);
    Rect seenPart(const Canvas& canvas, const Transform& to_stage, Point corner) const;

    std::string source_, font_;
    bool is_markup_ = false;
    bool grows_ = false;
    mutable std::unique_ptr<Layout> layout_;
    std::shared_ptr<Picture> picture_;
    double picture_scale_ = 0;
    Rect ink_; ///< where the picture lies, from the text's corner
};
