#pragma once

#include <cstdint>

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A gate of the battle lobby: where it leads, and how things stand there. Before its level it is locked.
class CBTBattle : public Clip {
public:
    explicit CBTBattle(const ArtNode& art);

    /// The theme's drawings begin with its name, "arena-gate".
    void SetTitle(const std::string& name, const std::string& title, const std::string& about);
    void SetText(const std::string& status, std::uint32_t color, bool calls = false);
    void SetPoints(int now, int most);
    void SetLock(int level); ///< from which on it opens

    Button& btn = part("btn");

private:
    TextField& text_status = part("text_status");
    Panel& instPoints = part("instPoints");
    DisplayObject& instLock = part("instLock");
    DisplayObject& blink = part("blink");
};
