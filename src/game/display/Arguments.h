#pragma once

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <vector>

/// What a screen is opened with. Screens read it by position; a missing argument, or one of another kind, reads as
/// empty.
class Arguments {
public:
    Arguments() = default;

    template <class... T>
    static Arguments of(T&&... values)
    {
        Arguments arguments;
        (arguments.add(std::forward<T>(values)), ...);
        return arguments;
    }

    std::size_t size() const { return values_.size(); }

    std::string text(std::size_t position) const; ///< numbers read as their digits
    int number(std::size_t position) const;
    bool flag(std::size_t position) const { return number(position) != 0; }
    std::function<void()> call(std::size_t position) const { return get<std::function<void()>>(position); }

    /// A record, usually a std::shared_ptr.
    template <class T>
    T get(std::size_t position) const
    {
        const T* held = position < values_.size() ? std::any_cast<T>(&values_[position]) : nullptr;
        return held ? *held : T();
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
    std::vector<std::any> values_;
};
