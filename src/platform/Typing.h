#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/KeyTarget.h"

/// Passes keys and the text of an input method to the focused field. Keys that arrive while the player composes a word
/// are delayed until `flush()`. Otherwise, the space after a word could appear before the word, because the input
/// method commits the word later.
///
/// A field that loses the focus commits an unfinished word itself. If the input method then commits the same word, the
/// second commit is ignored.
class Typing {
public:
    void typed(std::string_view text, bool by_key); ///< `by_key` is false for text that the input method commits
    void key(Key key, Held held);                   ///< an editing key, such as Backspace
    void composing(std::string_view text);          ///< an unfinished word; an empty text ends the composition

    /// Passes on the keys that were delayed while the player composed a word. Called after all events are handled.
    void flush();

    /// Whether the input method must be restarted, because it still shows a word that the text field has already
    /// inserted. The next call returns false.
    bool mustRestartMethod();

private:
    using Input = std::function<void(KeyTarget&)>;

    void pass(Input input);

    std::string composition_;
    std::vector<Input> waiting_; ///< keys, delayed until the input method has committed its text
    std::string finished_; ///< a word that the field already contains; not inserted again if the input method sends it
};
