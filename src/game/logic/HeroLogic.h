#pragma once

/// The actions on the player's heroes.
class HeroLogic {
public:
    static void requestHeroData(); ///< at the end of the offers' countdowns
};
