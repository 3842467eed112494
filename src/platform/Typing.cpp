/*
 * Decides whether input reaches the focused field at once or waits. While a composition or a queue
 * exists, pass() stores keys as functions, and flush() later runs them in order on the field
 * focused by then.
 */
#include "platform/Typing.h"

#include <utility>

#include "platform/InputField.h"
#include "platform/Stage.h"

void Typing::pass(Input input)
{
    if (!composition_.empty() || !waiting_.empty())
        waiting_.push_back(std::move(input));
    else if (Stage::focus())
        input(*Stage::focus());
}

void Typing::key(Key key, Held held)
{
    if (key == Key::Backspace) Stage::focus(InputField::typingTarget());
    pass([key, held](KeyTarget& field) { field.key(key, held); });
}

void Typing::typed(std::string_view text, bool by_key)
{
    // The remembered word is cleared by any commit, so it can suppress only one.
    if (!by_key && std::exchange(finished_, "") == text) return;
    Stage::focus(InputField::typingTarget());
    if (by_key)
        return pass([this, text = std::string(text)](KeyTarget& field) {
            const bool goes_on = field.isComposing(); // whether the composition continues after this key
            field.typed(text);
            if (goes_on) field.composing(composition_);
        });
    composition_.clear();
    if (Stage::focus()) Stage::focus()->typed(text);
}

void Typing::composing(std::string_view text)
{
    if (!text.empty()) {
        // Delayed keys were pressed before this new word, so they must reach the field first.
        flush();
        finished_.clear();
        Stage::focus(InputField::typingTarget());
    }
    composition_ = text;
    if (Stage::focus()) Stage::focus()->composing(text);
}

void Typing::flush()
{
    // The queue is emptied before the loop, so input added meanwhile can't disturb the iteration.
    for (const Input& input : std::exchange(waiting_, {}))
        if (Stage::focus()) input(*Stage::focus());
}

bool Typing::mustRestartMethod()
{
    if (composition_.empty() || (Stage::focus() && Stage::focus()->isComposing())) return false;
    finished_ = std::exchange(composition_, "");
    return true;
}
