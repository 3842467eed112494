#pragma once

#include <any>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <tuple>
#include <typeinfo>

#include "platform/TypeName.h"

class View;

/// Passes a screen's arguments to its `onActivated()`.
using Activation = std::function<void(View&)>;

/// Returns the next argument for a screen, with the type `kind`. An empty `std::any` stands for a default value, such
/// as 0. Tools use this function to open screens with arguments from the command line.
using ValueMaker = std::function<std::any(const std::type_info& kind)>;

/// Converts the arguments of a screen to the types that its `onActivated()` takes. An omitted number is 0, an omitted
/// text is empty. Throws if a shared pointer is omitted or null.
template <class Screen, class Operation = decltype(&Screen::onActivated)>
struct OpenedWith;

template <class Screen, class Owner, class... Wanted>
struct OpenedWith<Screen, void (Owner::*)(Wanted...)> {
    using Values = std::tuple<std::decay_t<Wanted>...>;

    template <class... Given>
    static Activation values(Given&&... given)
    {
        static_assert(sizeof...(Given) <= sizeof...(Wanted), "its onActivated doesn't take so many values");
        return activation(fill(std::index_sequence_for<Given...>(), std::forward<Given>(given)...));
    }

    static Activation made(const ValueMaker& next)
    {
        Values values;
        std::apply([&](auto&... value) { (make(value, next), ...); }, values);
        return activation(std::move(values));
    }

private:
    template <std::size_t... Position, class... Given>
    static Values fill(std::index_sequence<Position...>, Given&&... given)
    {
        Values values;
        ((std::get<Position>(values) = std::forward<Given>(given)), ...);
        return values;
    }

    static Activation activation(Values values)
    {
        std::apply([position = 0](const auto&... value) mutable { (demand(value, ++position), ...); }, values);
        return [values = std::move(values)](View& view) {
            std::apply([&](const auto&... value) { static_cast<Screen&>(view).onActivated(value...); }, values);
        };
    }

    template <class Value>
    static void demand(const Value& value, int position)
    {
        if constexpr (requires { typename Value::element_type; })
            if (!value)
                throw std::logic_error(typeName(typeid(Screen)) + ": its argument " + std::to_string(position) +
                                       " is missing, a " + typeName(typeid(Value)));
    }

    template <class Value>
    static bool make(Value& value, const ValueMaker& next)
    {
        using Kind = std::conditional_t<std::is_enum_v<Value>, int, Value>;
        const std::any made = next ? next(typeid(Kind)) : std::any();
        if (made.has_value()) value = Value(std::any_cast<Kind>(made));
        return made.has_value();
    }

    template <class Value>
    static void make(std::optional<Value>& value, const ValueMaker& next)
    {
        if (Value own{}; make(own, next)) value = own;
    }
};
