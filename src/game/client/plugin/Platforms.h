#pragma once

/// Connects the messenger and the streaming platform to `InterDevice`. Sends the game's requests for both platforms to
/// `Setting::PLATFORM_URL`. If a platform can't be reached, the game gets the answer "error".
struct Platforms {
    static void init();
};
