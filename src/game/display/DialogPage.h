#pragma once

#include "game/display/page/Page.h"

/// A page of spoken lines that the tutorial layer shows above everything. The back key brings the next line.
class DialogPage : public Page {
public:
    using Page::Page;

    virtual void nextDialog() = 0;
    bool stepBack() override { return nextDialog(), true; }

    void onDeactivated() override;

    virtual bool saysAllAnew() const { return false; } ///< new lines take the place of those still to come

    void waitForQuiet();     ///< nobody speaks while the player looks at a victory or at another popup
    bool hasTheWord() const; ///< it speaks, or is about to

private:
    void speakWhenQuiet();
};
