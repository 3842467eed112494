#pragma once

#include <functional>

/// Waits for several jobs: calls back when all of them have finished, and again after each job beyond the expected
/// number.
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
