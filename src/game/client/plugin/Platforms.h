#pragma once

/// Connects the messenger and the streaming platform to the device bridge, where they stand beside the device: at
/// `Setting::PLATFORM_URL`. Each call gets one answer; a platform that can't be reached has failed.
struct Platforms {
    static void init();
};
