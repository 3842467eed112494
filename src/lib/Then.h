#pragma once

#include <functional>
#include <utility>

/// An optional callback: calling an empty one does nothing.
template <class... What>
class Then : public std::function<void(What...)> {
    using Call = std::function<void(What...)>;

public:
    using Call::Call;
    Then() = default;
    Then(Call call) : Call(std::move(call)) {}

    void operator()(What... what) const
    {
        if (*this) Call::operator()(std::forward<What>(what)...);
    }
};
