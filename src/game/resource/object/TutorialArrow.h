#pragma once

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// Points at what a new player is to tap, with a word about it. Its own place is the arrow's point.
class TutorialArrow : public Clip {
public:
    using Clip::Clip;

    /// `turned`: degrees, clockwise from an arrow that points down.
    void pointAt(const DisplayObject& part, double turned, const std::string& words);

    void show(bool shown); ///< it moves only while it is seen

private:
    void placeWords(Point towards);

    Clip& instArrow = part("instArrow");
    Clip& instChat = part("instChat");
    Panel& box = part("instChat.box");
    TextField& text_msg = part("instChat.text_msg");
};
