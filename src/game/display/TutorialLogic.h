#pragma once

#include <memory>
#include <string>

#include "game/resource/object/TutorialArrow.h"

class Container;
class View;

/// Leads a new player. The server's quests say which step runs; from that and the open screens follows where the arrow
/// points, which screens may be opened and which controls act.
class TutorialLogic {
public:
    static std::string type; ///< the running step; "none" until a quest sets one
    static int en_chk;       ///< 10 while the protection box of the enhance popup is ticked
    static std::shared_ptr<TutorialArrow> checker;

    static void setMc(const std::shared_ptr<Container>& layer);

    /// As the quest store finds it on a quest. Until the quest has begun, its actions wouldn't count: the arrow and the
    /// lesson's controls wait.
    static void setType(const std::string& type, bool has_begun = true);
    static void check(const std::string& kind, const std::string& inout, View& view); ///< a screen has opened or closed

    /// Whether the running step lets the key of this kind be opened.
    static bool checkClickData(const std::string& key, const std::string& kind);

    static bool leadsOutOf(const View& view); ///< the arrow points at its close button

    /// A control without a row here stops the game: it would be open to beginners.
    static void mustKnow(const std::string& control);

    /// Whether a control may act; `idx` tells tower positions apart.
    static bool chkTutorial(const std::string& key, int idx = -1);

    /// The same when the player has tapped it: some controls answer with a word about the tutorial.
    static bool mayTap(const std::string& key);
    static void alert();
};
