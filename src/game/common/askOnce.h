#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "lib/Updater.h"
#include "platform/Clock.h"

/// Sends a request to the device by running `call`, and passes the first answer to `answered`. If no answer arrives
/// within `seconds`, `answered` is called with default values instead, such as an empty text.
template <class... Args, class Answered>
void askOnce(const std::function<void()>& call, UpdaterOf<Args...>& answers, double seconds, Answered answered)
{
    struct Waiting {
        Registration answer;
        Clock::Timer patience;
    };
    const auto waiting = std::make_shared<Waiting>();
    const auto end = [waiting, answered](const Args&... args) {
        const Waiting held = std::exchange(*waiting, Waiting());
        answered(args...);
    };
    waiting->patience = Clock::after(seconds * 1000, [end] { end(Args()...); });
    waiting->answer = answers.watch(end);
    call();
}

template <class... Args, class Answered>
void askOnce(const Updater& call, UpdaterOf<Args...>& answers, double seconds, Answered answered)
{
    askOnce([&call] { call.update(); }, answers, seconds, std::move(answered));
}
