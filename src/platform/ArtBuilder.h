#pragma once

#include <functional>
#include <string>
#include <utility>

#include "platform/Button.h"
#include "platform/Clip.h"
#include "platform/Theme.h"

/// Fills a clip with the parts that its layout file describes. A layout file contains one symbol:
///
///     <symbol size="560 320">
///       <panel look="popup"/>
///       <text name="text_message" at="40 48" size="480 150" look="message"/>
///       <button name="btn_ok" at="180 228" size="200 64" look="confirm" key="UI_..."/>
///     </symbol>
///
/// Without a size, a symbol is as large as its children. A symbol can contain these parts:
///
/// <shell look="page" title="UI_..."/>: the parts that all screens of a kind share. The theme defines them.
///
/// <panel look="popup"/>: a drawing of the theme. If neither the panel nor the theme sets a size, it fills the symbol.
///   - colors="main:#112233 deep:ink" replaces colours of the drawing.
///
/// <text size="480 150" look="message"/>: a text field.
///   - key="UI_..." shows the text with this key.
///   - grows="yes" makes the field as high as its text.
///
/// <input size="300 40" look="input" max="12" allow="0-9"/>: a text field for input.
///   - key="UI_..." is a hint, which is shown while the field is empty and doesn't have the focus.
///   - lines="many" accepts several lines.
///   - secret="yes" hides the typed text.
///
/// <button size="200 64" look="confirm" key="UI_..."/>: a button with a text. Without a look, it is only a hit area.
///   - label="small-label" is the look of the text.
///   - icon="icon-time" is a drawing beside or above the text.
///   - pays="yes" is for a tap that costs something: the second tap of a double tap is ignored.
///
/// <picture size="96 96"/>: a picture that the code sets. It is scaled to fit the size, if there is one.
///
/// <area size="400 300"/>: an invisible rectangle. It takes presses, or is the mask of other parts.
///
/// <clip mask="instMask" frames="3" plays="yes"> ... </clip>: a container with its own parts and animation frames.
///   - plays="once" stops at the last animation frame. The code starts the animation.
///
/// <scroll>, <list>, <tabs>: see Scroll.h, List.h and Tabs.h.
///
/// <use name="slot_" symbol="game.Y" count="6" columns="3" step="120 140" first="0"/>: inserts another symbol, here six
/// times, as slot_0 to slot_5.
///
/// <use symbol="game.Y" wears="smith"/>: inserts another symbol, and replaces "*" in the names of its drawings by
/// "smith". For example, look="*-head" becomes look="smith-head".
///
/// <symbol ... palette="forge"> gives the symbol and its parts the colours of a palette, which are defined in the
/// theme.
///
/// <text words="0 1 2 +" a-word-a-frame="yes" ...> shows one word in each animation frame of the symbol.
///
/// in="ostrel mirrin" shows a part only in these editions of the game. Editions are named after their platforms;
/// "usual" is the edition without a platform.
///
/// All parts except <shell> accept the attributes at, scale, turn and alpha, and these:
///   - over="btn_ok" puts the part on top of this button. A part without a size becomes as large as the button.
///   - about="middle" scales and turns the part around its centre instead of its corner.
///   - hidden="yes" hides the part until the code shows it.
///   - pointer="no" lets presses through the part, and pointer="none" also through its children.
///   - on="1 4-6" lists the animation frames that contain the part.
///
/// Inside a part, <key frame="10" at="5 0" scale="2" alpha="0" turn="90" ease="out"/> sets the state of the part in one
/// animation frame. Between two keys, the state changes gradually.
class ArtBuilder {
public:
    explicit ArtBuilder(Clip& clip) : clip_(clip) {}

    /// Settings for the player's language: `text_of` returns the text of a key, and `format` contains the font of all
    /// text fields.
    static std::function<std::string(const std::string& key)> text_of;
    static TextFormat format;
    static inline std::string (*edition)() = [] { return std::string("usual"); };

    void build(const ArtNode& art);

    /// While this object exists, drawings are built in the colours of a palette of the theme, such as "forge".
    class WithPalette {
    public:
        explicit WithPalette(const std::string& palette) : before_(std::exchange(name_, palette)) {}
        ~WithPalette() { name_ = before_; }
        WithPalette(const WithPalette&) = delete;
        WithPalette& operator=(const WithPalette&) = delete;

        static const std::string& name() { return name_; }

    private:
        static inline std::string name_;
        std::string before_;
    };

private:
    void addParts(const ArtNode& art);
    void addShell(const ArtNode& art);
    void addWords(const ArtNode& art);
    void addPart(const ArtNode& art, int index, const std::string& number);
    std::shared_ptr<DisplayObject> create(const ArtNode& art) const;
    std::shared_ptr<Button> createButton(const ArtNode& art) const;
    Rect addIcon(const ArtNode& art, Button& button, Point size, bool has_label) const;
    void fillText(const ArtNode& art, TextField& text) const;
    const TextLook& textLook(const ArtNode& art) const;
    const ButtonLook& buttonLook(const ArtNode& art) const;
    Point sizeOf(const ArtNode& art) const;
    void place(const ArtNode& art, DisplayObject& part, int index) const;
    void cover(const ArtNode& art, const std::shared_ptr<DisplayObject>& part) const;
    void setFrames(const ArtNode& art, const std::shared_ptr<DisplayObject>& part);
    std::shared_ptr<DisplayObject> sibling(const ArtNode& art, const char* attribute) const;

    Clip& clip_;
    std::string title_; ///< key of the clip's title in the language file
};
