#pragma once

#include <functional>
#include <string>
#include <utility>

#include "platform/Button.h"
#include "platform/Clip.h"
#include "platform/Theme.h"

/// Fills a clip from its art. An art file lays out one symbol:
///
///     <symbol size="560 320">                     what it measures; without a size, whatever its children cover
///       <shell look="page" title="UI_..."/>       what all screens of a kind have: parts that the theme lists
///       <panel look="popup"/>                     a drawing of the theme; without a size as large as the symbol;
///                                                 colors="main:#112233 deep:ink" for drawings that take them
///       <text name="text_message" at="40 48" size="480 150" look="message"/>     key="UI_...": shows that text;
///                                                 grows="yes": as high as what it says
///       <input name="text_input" size="300 40" look="input" max="12" allow="0-9"/>     key="UI_...": what it asks for;
///                                                 lines="many": of several lines;
///                                                 secret="yes": nobody can read it
///       <button name="btn_ok" at="180 228" size="200 64" look="confirm" key="UI_..."/>
///                                                 without a look a mere hit area; label="small-label": the look of its
///                                                 text, icon="icon-time": a drawing beside or above it;
///                                                 pays="yes": a tap costs something, and a double one counts once
///       <panel over="btn_ok" at="8 8" size="48 48" look="coin"/>     part of the button; without a size as large as it
///       <picture name="img" size="96 96"/>        filled by code; scaled to fit the size, if there is one
///       <area name="instMask" size="400 300"/>    takes presses and shows nothing; a mask for others
///       <clip name="list" mask="instMask" frames="3" plays="yes"> ... </clip>    parts of their own;
///                                                 plays="once": from when it is told to its last frame
///       <scroll>, <list>, <tabs>                  classes that announced themselves by such a short name: Scroll.h,
///                                                 List.h and Tabs.h tell what they take
///       <use name="slot_" symbol="game.Y" count="6" columns="3" step="120 140" first="0"/>     slot_0 to slot_5
///     </symbol>
///
/// A symbol may leave its drawings to those who use it: look="*-head" is "smith-head" for <use ... wears="smith"/>, and
/// "head" where nothing is worn. <symbol ... house="forge"> gives it, and what it is made of, the colours of a house.
///
/// words="0 1 2 +" with a-word-a-frame="yes" makes a text that shows another word in each frame.
///
/// in="ostrel mirrin": only these editions have the part; "usual" is the one that belongs to no platform.
///
/// Every part takes at, scale, turn, about="middle" (scaled and turned about its middle instead of its corner), alpha,
/// hidden="yes", pointer="no" (lets presses through; "none": also those on its children) and on="1 4-6", the frames
/// that hold it. Inside a part, <key frame="10" at="5 0" scale="2" alpha="0" turn="90" ease="out"/> moves it with the
/// frames around it.
class ArtBuilder {
public:
    explicit ArtBuilder(Clip& clip) : clip_(clip) {}

    /// The player's language: finds the text of a key, and gives every text field its font.
    static std::function<std::string(const std::string& key)> text_of;
    static TextFormat format;
    static inline std::string (*edition)() = [] { return std::string("usual"); };

    void build(const ArtNode& art);

    /// What is built meanwhile belongs to a house.
    class InHouse {
    public:
        explicit InHouse(const std::string& house) : before_(std::exchange(name_, house)) {}
        ~InHouse() { name_ = before_; }
        InHouse(const InHouse&) = delete;
        InHouse& operator=(const InHouse&) = delete;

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
    std::string title_; ///< the key that stands for "title" in a shell
};
