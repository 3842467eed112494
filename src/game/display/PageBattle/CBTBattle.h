#pragma once

#include <cstdint>

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A gate in the battle lobby. Shows the title and status of a battle mode. The gate is locked until the player reaches
/// the level that the mode requires.
class CBTBattle : public Clip {
public:
    explicit CBTBattle(const ArtNode& art);

    /// `name` is the prefix of the gate's drawings in the theme: "arena" for "arena-card" and "arena-gate".
    void SetTitle(const std::string& name, const std::string& title, const std::string& about);
    void SetText(const std::string& status, std::uint32_t color, bool blinks = false);
    void SetPoints(int now, int most);
    void SetLock(int level); ///< `level`: player level that opens the gate

    Button& btn = part("btn");

private:
    TextField& text_status = part("text_status");
    Panel& instPoints = part("instPoints");
    DisplayObject& instLock = part("instLock");
    DisplayObject& blink = part("blink");
};
