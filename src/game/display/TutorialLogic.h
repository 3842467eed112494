#pragma once

#include <memory>
#include <string>

#include "game/resource/object/TutorialArrow.h"

class Container;
class View;

/// Guides a new player through the tutorial. The server's quests set the step. The step and the open screens decide
/// where the arrow points, which screens may open and which controls work.
class TutorialLogic {
public:
    static std::string type; ///< the current step; "none" until a quest sets one
    static std::shared_ptr<TutorialArrow> checker;

    static void setMc(const std::shared_ptr<Container>& layer);

    /// Sets the tutorial step that belongs to the player's current quest. If the quest hasn't begun, the buttons that
    /// the step needs stay disabled, because the server wouldn't count the player's actions yet.
    static void setType(const std::string& type, bool has_begun = true);

    static void screensChanged(); ///< called when a page or a popup has opened or closed

    static bool mayOpen(const std::string& page); ///< whether the page can be opened at the current step

    static bool leadsOutOf(const View& view); ///< whether the arrow points at the screen's close button

    /// Throws if the tutorial has no rule for the control. Each control needs a rule.
    static void mustKnow(const std::string& control);

    /// Whether the control works at the current step. For the control "tower", `idx` is the number of the tower place.
    static bool chkTutorial(const std::string& key, int idx = -1);

    /// Like `chkTutorial()`, but for a control that was just tapped. Calls `alert()` if the control doesn't work yet,
    /// except for controls that ignore taps silently.
    static bool mayTap(const std::string& key);
    /// Tells the player to follow the tutorial first, or that its next step is still loading.
    static void alert();
};
