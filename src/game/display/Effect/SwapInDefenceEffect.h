#pragma once

#include "game/display/Effect/Effect.h"

/// The curtain between the attack page and a battle. It stays closed, with a tip on it, until the server has answered;
/// when it has opened, the battle begins.
class SwapInDefenceEffect : public Effect {
public:
    using Effect::Effect;

    void onCreated() override;
    void onActivated() override;

    void reStart(); ///< the answer is here, whatever it says

private:
    void step();
    void end();

    TextField& text_tip = part("text_tip");
    bool isProgress = false; ///< it plays
};
