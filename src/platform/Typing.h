#pragma once

#include <string>
#include <string_view>

/// Brings to the focused field what keys and an input method say, in the order that the player means. The method
/// answers after the key that ends a word, and doesn't know what the field has finished without it.
class Typing {
public:
    void typed(std::string_view text, bool by_key); ///< by a key itself, or finished by the input method
    void composing(std::string_view text);          ///< by the input method; not final yet
    void rest();                                    ///< the input method has said all about the keys until now

    /// Whether the field has finished alone what the input method still composes, which has to be told.
    bool hasLeftMethod();

private:
    std::string composition_, waiting_;
    std::string finished_; ///< without the input method, which may still say it
};
