#pragma once

/// Connects `InterDevice` to the messenger Mirrin and the streaming platform Ostrel. Sends the game's requests for both
/// platforms to `Setting::PLATFORM_URL`. If this server can't be reached, the game gets the answer "error".
struct Platforms {
    static void init();
};
