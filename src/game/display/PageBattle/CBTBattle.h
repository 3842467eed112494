#pragma once

#include <cstdint>

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A battle mode in the battle menu, such as the arena, drawn as a gate. Shows the mode's title and status. The mode is
/// locked until the player reaches the required level.
class CBTBattle : public Clip {
public:
    explicit CBTBattle(const ArtNode& art);

    /// `name` is the first part of the names of the drawings: "arena" for "arena-card" and "arena-gate".
    void SetTitle(const std::string& name, const std::string& title, const std::string& about);
    void SetText(const std::string& status, std::uint32_t color, bool blinks = false);
    void SetPoints(int now, int most);
    void SetLock(int level); ///< shows a lock, and the player level that unlocks the battle mode

    Button& btn = part("btn");

private:
    TextField& text_status = part("text_status");
    Panel& instPoints = part("instPoints");
    DisplayObject& instLock = part("instLock");
    DisplayObject& blink = part("blink");
};
