#pragma once

/// Reports visited screens, events and purchases to the analytics service, which has three trackers for the game.
struct GoogleAnalytics {
    static void init();
};
