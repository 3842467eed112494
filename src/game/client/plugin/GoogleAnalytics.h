#pragma once

/// Tells the analytics service which screens players see, what they do there and what they buy. Three trackers listen.
struct GoogleAnalytics {
    static void init();
};
