#pragma once

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// The tutorial's arrow, which points at the part that the player should tap, and a text beside it. Position 0, 0 is
/// the tip of the arrow.
class TutorialArrow : public Clip {
public:
    using Clip::Clip;

    /// `turned`: degrees, clockwise from an arrow that points down.
    void pointAt(const DisplayObject& part, double turned, const std::string& words);

    void show(bool shown); ///< plays the animation only while the arrow is shown

private:
    void placeWords(Point towards);

    Clip& instArrow = part("instArrow");
    Clip& instChat = part("instChat");
    Panel& box = part("instChat.box");
    TextField& text_msg = part("instChat.text_msg");
};
