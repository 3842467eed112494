#include "platform/Typing.h"

#include <utility>

#include "platform/Stage.h"

void Typing::typed(std::string_view text, bool by_key)
{
    if (by_key && !composition_.empty()) {
        waiting_ += text;
        return;
    }
    if (!by_key && std::exchange(finished_, "") == text) return;
    if (!by_key) composition_.clear();
    if (Stage::focus()) Stage::focus()->typed(text);
}

void Typing::composing(std::string_view text)
{
    if (!text.empty()) {
        rest();
        finished_.clear();
    }
    composition_ = text;
    if (Stage::focus()) Stage::focus()->composing(text);
}

void Typing::rest()
{
    const std::string text = std::exchange(waiting_, "");
    if (!text.empty() && Stage::focus()) Stage::focus()->typed(text);
}

bool Typing::hasLeftMethod()
{
    if (composition_.empty() || (Stage::focus() && Stage::focus()->isComposing())) return false;
    finished_ = std::exchange(composition_, "");
    return true;
}
