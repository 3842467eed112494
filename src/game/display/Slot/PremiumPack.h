#pragma once

#include "game/logic/CashLogic.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// What a premium pack brings. Its button buys the pack; while it runs, it gives the gold of the day.
class PremiumPack : public Clip {
public:
    explicit PremiumPack(const ArtNode& art);

    std::function<void()> done; ///< what the player has chosen goes on without the popup

    /// The picture's name ends as the popup's pictures do.
    void Build(CashLogic::Tab pack, const std::string& ending = "");

private:
    void buy();
    void collect() const;

    Bitmap& instPos = part("instPos");
    TextField& text_days = part("text_days");
    Button& collision_pre1 = part("collision_pre1"); ///< buys
    TextField& text_display_money = part("text_display_money");
    Button& collision_pre2 = part("collision_pre2"); ///< gives

    CashLogic::Tab pack_ = CashLogic::Premium1;
};
