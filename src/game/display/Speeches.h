#pragma once

#include <memory>

#include "game/display/Activation.h"

class Container;
class DialogPage;
class Page;

/// Who speaks above all screens, and who next: one after the other.
class Speeches {
public:
    static void init(std::shared_ptr<Container> layer);

    /// Nobody interrupts another; but who waits for quiet lets others speak meanwhile.
    static void begin(const std::shared_ptr<DialogPage>& speaker, const Activation& words);

    /// The next one speaks. False when it isn't this page that speaks.
    static bool end(Page& speaker);

    static bool stepBack(); ///< the back key, for who is heard
};
