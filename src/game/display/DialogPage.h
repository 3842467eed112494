#pragma once

#include "game/display/page/Page.h"

/// A page with the lines of a dialog, on the tutorial layer above all other screens. The back key shows the next line.
class DialogPage : public Page {
public:
    using Page::Page;

    virtual void nextDialog() = 0;
    bool stepBack() override { return nextDialog(), true; }

    void onDeactivated() override;

    /// Whether new lines replace the lines that the page still shows or has queued.
    virtual bool replacesOlderLines() const { return false; }

    void waitForQuiet();     ///< hides the page until `GameView::isQuiet()` returns true
    bool isSpeaking() const; ///< whether the page is visible or about to appear

private:
    void speakWhenQuiet();
};
