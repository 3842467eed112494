#pragma once

#include <functional>

/// A barrier: calls back when as many jobs have finished as were announced, and at each further one.
class RemainCounter {
public:
    explicit RemainCounter(std::function<void()> callback = {}) : callback_(std::move(callback)) {}

    void setCallback(std::function<void()> callback) { callback_ = std::move(callback); }
    void start(int jobs) { remaining_ = jobs; }

    /// One job has finished.
    void count()
    {
        if (--remaining_ > 0) return;
        if (const auto callback = callback_) callback();
    }

private:
    int remaining_ = 0;
    std::function<void()> callback_;
};
