#pragma once

#include "game/logic/CashLogic.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A premium pack and what it brings. The button buys the pack or, while the pack is active, collects the gold of the
/// day.
class PremiumPack : public Clip {
public:
    explicit PremiumPack(const ArtNode& art);

    std::function<void()> done; ///< called to close the popup

    /// `ending` is added to the file name of the picture.
    void Build(CashLogic::Tab pack, const std::string& ending = "");

private:
    void buy();
    void collect() const;

    Bitmap& instPos = part("instPos");
    TextField& text_days = part("text_days");
    Button& collision_pre1 = part("collision_pre1"); ///< buys the pack
    TextField& text_display_money = part("text_display_money");
    Button& collision_pre2 = part("collision_pre2"); ///< collects the gold

    CashLogic::Tab pack_ = CashLogic::Premium1;
};
