#pragma once

/// Connects the phone's game services to the device bridge: the player's id there, and achievements. Every sign-in gets
/// one answer, also where there are none.
struct GooglePlayGames {
    static void init();
};
