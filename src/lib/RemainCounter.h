#pragma once

#include <functional>

/// Counts finished jobs. Calls the callback when the expected number of jobs has finished, and again after each further
/// job.
class RemainCounter {
public:
    explicit RemainCounter(std::function<void()> callback = {}) : callback_(std::move(callback)) {}

    void setCallback(std::function<void()> callback) { callback_ = std::move(callback); }
    void start(int jobs) { remaining_ = jobs; }

    /// Counts a finished job.
    void count()
    {
        if (--remaining_ > 0) return;
        if (const auto callback = callback_) callback();
    }

private:
    int remaining_ = 0;
    std::function<void()> callback_;
};
