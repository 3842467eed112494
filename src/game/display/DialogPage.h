#pragma once

#include "game/display/page/Page.h"

/// A page of spoken lines that the tutorial layer shows above everything. The back key brings the next line.
class DialogPage : public Page {
public:
    using Page::Page;

    virtual void nextDialog() = 0;
};
