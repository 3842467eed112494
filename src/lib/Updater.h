#pragma once

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

#include "platform/Callback.h"

/// Unregisters a callback when this object is destroyed. Does nothing if the list of callbacks was destroyed before.
class Registration {
public:
    Registration() = default;
    explicit Registration(std::function<void()> undo) : undo_(std::move(undo)) {}
    Registration(Registration&& other) noexcept : undo_(std::exchange(other.undo_, {})) {}
    Registration& operator=(Registration&& other) noexcept
    {
        end();
        undo_ = std::exchange(other.undo_, {});
        return *this;
    }
    ~Registration() { end(); }

    void end()
    {
        if (const auto undo = std::exchange(undo_, {})) undo();
    }

private:
    std::function<void()> undo_;
};

template <class List, class Entry>
void eraseFirst(List& list, const Entry& entry)
{
    if (const auto first = std::find(list.begin(), list.end(), entry); first != list.end()) list.erase(first);
}

/// An ordered list of callbacks that are called when something has changed. A callback that is added during an update
/// is called in the same update. If a callback removes itself, the callback after it is skipped.
template <class... Args>
class UpdaterOf {
public:
    using Call = Callback<Args...>;

    UpdaterOf() = default;
    UpdaterOf(const UpdaterOf&) = delete;
    UpdaterOf& operator=(const UpdaterOf&) = delete;
    ~UpdaterOf() { calls_->clear(); }

    /// A callback that is registered twice is called twice.
    void register_(Call call) { calls_->push_back(std::move(call)); }

    /// Removes the first registration of the callback.
    void unregister(const Call& call) { eraseFirst(*calls_, call); }
    void unregisterAll() { calls_->clear(); }

    [[nodiscard]] Registration watch(Call call)
    {
        register_(call);
        return Registration([list = std::weak_ptr(calls_), call] {
            if (const auto calls = list.lock()) eraseFirst(*calls, call);
        });
    }

    void update(Args... args) const
    {
        const auto calls = calls_; // keeps the list alive, because a callback may destroy this object
        for (std::size_t i = 0; i < calls->size(); ++i) {
            const Call call = (*calls)[i]; // a copy, because the callback may unregister itself
            call(args...);
        }
    }

protected:
    using List = std::vector<Call>;

    /// Returns a pointer that expires when this list is destroyed.
    std::weak_ptr<const void> alive() const { return calls_; }

private:
    std::shared_ptr<List> calls_ = std::make_shared<List>();
};

using Updater = UpdaterOf<>;
