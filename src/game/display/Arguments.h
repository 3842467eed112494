#pragma once

#include <any>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

/// What a screen is opened with, on its way through the screen manager. Only a screen's `load` fills it, and only With
/// reads it.
class Arguments {
public:
    /// An argument of another kind than the screen needs.
    struct Refusal : std::logic_error {
        using std::logic_error::logic_error;
    };

    Arguments() = default;

    template <class... T>
    static Arguments of(T&&... values)
    {
        Arguments arguments;
        (arguments.add(std::forward<T>(values)), ...);
        return arguments;
    }

    std::size_t size() const { return values_.size(); }

    /// The value, as the kind that the screen wants. A record must be there, other values that are missing read as
    /// empty; one of another kind stops the game with its position. Numbers also read as their digits.
    template <class T>
    T get(std::size_t position) const
    {
        if constexpr (requires { typename T::element_type; }) {
            const T* held = position < values_.size() ? std::any_cast<T>(&values_[position]) : nullptr;
            if (!held || !*held) refuse(position, typeid(T));
            return *held;
        }
        if (position >= values_.size() || !values_[position].has_value()) return T();
        const std::any& value = values_[position];
        const int* number = std::any_cast<int>(&value);
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::optional<int>>)
            if (number) return T(*number);
        if constexpr (requires { requires std::is_enum_v<typename T::value_type>; }) // one that may be left out
            if (number) return typename T::value_type(*number);
        if constexpr (std::is_same_v<T, std::string>)
            if (number) return std::to_string(*number);
        const T* held = std::any_cast<T>(&value);
        if (!held) refuse(position, typeid(T));
        return *held;
    }

    void add(const char* text) { values_.emplace_back(std::string(text)); }
    void add(std::nullptr_t) { values_.emplace_back(); }

    template <class T>
    void add(T&& value)
    {
        using Held = std::decay_t<T>;
        if constexpr (std::is_integral_v<Held> || std::is_enum_v<Held>)
            values_.emplace_back(int(value));
        else if constexpr (std::is_convertible_v<T, std::string>)
            values_.emplace_back(std::string(std::forward<T>(value)));
        else if constexpr (std::is_invocable_v<Held&>)
            values_.emplace_back(std::function<void()>(std::forward<T>(value)));
        else
            values_.emplace_back(std::forward<T>(value));
    }

private:
    [[noreturn]] void refuse(std::size_t position, const std::type_info& wanted) const;

    std::vector<std::any> values_;
};
