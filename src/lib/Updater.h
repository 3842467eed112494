#pragma once

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

#include "platform/Callback.h"

/// Keeps one callback on a list while it lives; for screens and widgets, which may go before the list or after it.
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

/// An ordered list of callbacks, through which stores, records, countdowns and the device tell that something changed.
/// The walk goes by position over the live list: what a callback adds is called in the same walk, and one that removes
/// itself lets its neighbour slip by.
template <class... Args>
class UpdaterOf {
public:
    using Call = Callback<Args...>;

    UpdaterOf() = default;
    UpdaterOf(const UpdaterOf&) = delete;
    UpdaterOf& operator=(const UpdaterOf&) = delete;
    ~UpdaterOf() { calls_->clear(); }

    /// A callback registered twice is called twice.
    void register_(Call call) { calls_->push_back(std::move(call)); }

    /// Removes the earliest registration of the callback.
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
        const auto calls = calls_; // the owner may die during the walk
        for (std::size_t i = 0; i < calls->size(); ++i) {
            const Call call = (*calls)[i]; // it may take itself off the list
            call(args...);
        }
    }

protected:
    using List = std::vector<Call>;

    /// Expires when the list's owner dies.
    std::weak_ptr<const void> alive() const { return calls_; }

private:
    std::shared_ptr<List> calls_ = std::make_shared<List>();
};

using Updater = UpdaterOf<>;
