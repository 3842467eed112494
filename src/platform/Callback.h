#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <typeinfo>
#include <utility>

/// A function that can be compared, so that a list can find and remove it. Two callbacks are equal if they call the
/// same member function of the same object, or the same free function. A callback that calls a lambda is equal only to
/// its own copies.
template <class... Args>
class Callback {
public:
    Callback() = default;

    /// Creates a callback that calls a member function. The object must outlive all registrations of the callback.
    template <class T, class Base, class... Taken>
    Callback(T* object, void (Base::*operation)(Taken...))
        : Callback([object, operation](Args... args) { callWith<Taken...>(object, operation, args...); })
    {
        static_assert(sizeof operation <= sizeof(Identity::operation));
        identity_ = {static_cast<Base*>(object), &typeid(operation), {}};
        std::memcpy(identity_.operation.data(), &operation, sizeof operation);
    }

    /// Creates a callback that calls a function object, which takes all arguments or none.
    template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Callback> &&
             (std::is_invocable_v<F&, Args...> || std::is_invocable_v<F&>)) Callback(F&& function)
    {
        if constexpr (requires { function.operator bool(); })
            if (!function) return;
        if constexpr (std::is_invocable_v<F&, Args...>)
            call_ = std::make_shared<const Function>(std::forward<F>(function));
        else
            call_ = std::make_shared<const Function>([f = std::forward<F>(function)](Args...) mutable { f(); });
        if constexpr (std::is_function_v<std::remove_pointer_t<std::decay_t<F>>>)
            identity_.object = reinterpret_cast<const void*>(std::decay_t<F>(function));
        else
            identity_.object = call_.get();
    }

    explicit operator bool() const { return call_ != nullptr; }

    /// Does nothing if the callback is empty. The callback may be removed or destroyed while it runs.
    void operator()(Args... args) const
    {
        if (auto alive = call_) (*alive)(args...);
    }

    bool operator==(const Callback& other) const { return identity_ == other.identity_; }

private:
    using Function = std::function<void(Args...)>;

    struct Identity {
        const void* object = nullptr;
        const std::type_info* type = nullptr;
        std::array<unsigned char, 2 * sizeof(void*)> operation{};

        bool operator==(const Identity&) const = default;
    };

    template <class... Taken, class T, class Operation>
    static void callWith(T* object, Operation operation, Args... args)
    {
        if constexpr (sizeof...(Taken) == 0)
            (object->*operation)();
        else
            (object->*operation)(args...);
    }

    std::shared_ptr<const Function> call_;
    Identity identity_;
};
