#pragma once

#include <functional>
#include <string>
#include <utility>

#include "platform/Button.h"
#include "platform/Clip.h"
#include "platform/Theme.h"

/// Fills a clip with the parts that its art file describes. An art file contains one symbol:
///
///     <symbol size="560 320">                     without a size, it is as large as its children
///       <shell look="page" title="UI_..."/>       inserts the parts that all screens of a kind share, from the theme
///       <panel look="popup"/>                     a drawing of the theme; by default, it has the size that the
///                                                 theme sets, or else the size of the symbol;
///                                                 colors="main:#112233 deep:ink": replaces colours of the drawing
///       <text name="text_message" at="40 48" size="480 150" look="message"/>     key="UI_...": shows that text;
///                                                 grows="yes": is as high as its text
///       <input name="text_input" size="300 40" look="input" max="12" allow="0-9"/>     key="UI_...": a hint, shown
///                                                 while it is empty; lines="many": accepts several lines;
///                                                 secret="yes": hides what is typed
///       <button name="btn_ok" at="180 228" size="200 64" look="confirm" key="UI_..."/>
///                                                 without a look, only a hit area; label="small-label": the look of
///                                                 its text; icon="icon-time": a drawing beside or above the text;
///                                                 pays="yes": a tap costs something, so a double tap counts once
///       <panel over="btn_ok" at="8 8" size="48 48" look="coin"/>     becomes a part of the button; without a size, as
///                                                 large as the button
///       <picture name="img" size="96 96"/>        filled by code; with a size, the picture is scaled to fit
///       <area name="instMask" size="400 300"/>    invisible; takes presses, or is the mask of other parts
///       <clip name="list" mask="instMask" frames="3" plays="yes"> ... </clip>    contains parts of its own;
///                                                 plays="once": code starts it, and it stops at the last frame
///       <scroll>, <list>, <tabs>                  classes that are registered under a short name: see Scroll.h, List.h
///                                                 and Tabs.h
///       <use name="slot_" symbol="game.Y" count="6" columns="3" step="120 140" first="0"/>     slot_0 to slot_5
///     </symbol>
///
/// In the name of a drawing, "*" stands for the attribute `wears` of the <use> that inserts the symbol: look="*-head"
/// is "smith-head" with wears="smith", and "head" without `wears`.
///
/// <symbol ... palette="forge"> gives the symbol and its parts the colours of a palette, which are defined in the
/// theme.
///
/// <text words="0 1 2 +" a-word-a-frame="yes" ...> shows one word in each frame of the symbol.
///
/// in="ostrel mirrin" shows a part only in these editions of the game. Editions are named after their platforms;
/// "usual" is the edition without a platform.
///
/// All parts accept at, scale, turn, about="middle" (scales and turns the part around its centre instead of its
/// corner), alpha, hidden="yes", pointer="no" (lets presses through; "none" also lets them through its children) and
/// on="1 4-6" (the frames that contain the part). Inside a part, <key frame="10" at="5 0" scale="2" alpha="0" turn="90"
/// ease="out"/> sets its state in one frame; between two keys, it changes gradually.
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
    std::string title_; ///< the attribute `title` of a shell: the text key that key="title" stands for
};
