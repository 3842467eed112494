#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/KeyTarget.h"

/// Passes keys and the text of an input method to the focused field, in the order in which the player typed them. The
/// space that ends a word arrives before the input method commits the word. So keys that are pressed during a
/// composition are delayed until `flush()`.
///
/// If the field commits the word itself, for example because it has lost the focus, the input method may commit the
/// same word again. This second commit is ignored.
class Typing {
public:
    void typed(std::string_view text, bool by_key); ///< `by_key` is false for text that the input method commits
    void key(Key key, Held held);                   ///< an editing key, such as Backspace
    void composing(std::string_view text);          ///< text that the input method may still change; empty at the end
    void flush();                                   ///< passes on the delayed keys; called after all events are handled

    /// Returns whether the input method must be restarted, because the field has committed a word itself. Returns true
    /// only once for each word.
    bool mustRestartMethod();

private:
    using Input = std::function<void(KeyTarget&)>;

    void pass(Input input);

    std::string composition_;
    std::vector<Input> waiting_; ///< keys, delayed until the input method has committed its text
    std::string finished_; ///< word that the field has committed itself; ignored if the input method commits it, too
};
