#pragma once

#include <memory>

#include "game/display/Activation.h"

class Container;
class DialogPage;
class Page;

/// Shows dialog pages above all screens, one after another.
class Speeches {
public:
    static void init(std::shared_ptr<Container> layer);

    /// Shows a dialog page. If another dialog page is visible, the new page is shown after it.
    static void begin(const std::shared_ptr<DialogPage>& speaker, const Activation& words);

    /// Closes the dialog page and shows the next one. Returns false if `speaker` isn't the visible dialog page.
    static bool end(Page& speaker);

    static bool isOn();     ///< whether a dialog page is visible or about to appear
    static bool stepBack(); ///< lets the visible dialog page handle the back key
};
