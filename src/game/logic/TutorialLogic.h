#pragma once

#include <memory>
#include <string>

class Container;
class View;

/// Leads a new player: keeps the running step, follows which screens are open and says which may be opened.
class TutorialLogic {
public:
    static std::string type; ///< the running step; "none" until a tutorial quest sets one
    static int en_chk;       ///< 10 while the protection box of the enhance popup is ticked

    static void setMc(const std::shared_ptr<Container>& layer);
    static void check(const std::string& kind, const std::string& inout, View& view);
    static void setType(const std::string& type); ///< as the quest store finds it on a quest
    static void checkEnchan();

    /// Whether the running step lets the key of this kind be opened.
    static bool checkClickData(const std::string& key, const std::string& kind);
};
