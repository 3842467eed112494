#pragma once

#include "game/display/Effect/Effect.h"

class DefencePage;

/// The curtain between the attack page and a battle. It stays closed and shows a tip until the server has answered. The
/// battle begins when the curtain has opened.
class SwapInDefenceEffect : public Effect {
public:
    using Effect::Effect;

    void onCreated() override;
    void onActivated() override;

    void reStart(); ///< opens the curtain; called when the server has answered, even if it refused

private:
    void step();
    void end();

    TextField& text_tip = part("tip.text_tip");
    Clip& emblem = part("emblem");        ///< moves while the curtain is closed, which may take a while
    std::shared_ptr<DefencePage> battle_; ///< set while the curtain opens, if a battle follows
};
