#pragma once

/// Connects the phone's game services to the device bridge: sign-in and achievements. Without such services, a sign-in
/// fails at once.
struct GooglePlayGames {
    static void init();
};
