#pragma once

/// Connects the phone's game services to `InterDevice`: sign-in and achievements. On a device without game services,
/// each sign-in fails immediately.
struct GooglePlayGames {
    static void init();
};
