#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/KeyTarget.h"

/// Brings to the focused field what keys and an input method say, in the order that the player means. The method
/// answers after the key that ends a word, and doesn't know what the field has finished without it.
class Typing {
public:
    void typed(std::string_view text, bool by_key); ///< by a key itself, or finished by the input method
    void key(Key key, Held held);                   ///< that the input method leaves to the field
    void composing(std::string_view text);          ///< by the input method; not final yet
    void rest();                                    ///< the input method has said all about the keys until now

    /// Whether the field has finished alone what the input method still composes, which has to be told.
    bool hasLeftMethod();

private:
    using Said = std::function<void(KeyTarget&)>;

    void tell(Said said);

    std::string composition_;
    std::vector<Said> waiting_; ///< by keys, until the input method has finished what they end
    std::string finished_;      ///< without the input method, which may still say it
};
