#pragma once

/// Connects the messenger and the streaming platform to the device bridge. Sends their calls to
/// `Setting::PLATFORM_URL`. If a platform can't be reached, the game gets an error as the answer.
struct Platforms {
    static void init();
};
