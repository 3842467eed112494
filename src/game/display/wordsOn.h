#pragma once

#include <string>

#include "platform/Container.h"
#include "platform/TextField.h"

/// Returns all visible text of a part, one line for each text field.
inline std::string wordsOn(const DisplayObject& part)
{
    if (!part.visible || !part.present) return "";
    if (const auto* text = dynamic_cast<const TextField*>(&part)) return text->text() + "\n";
    std::string words;
    if (const auto* container = dynamic_cast<const Container*>(&part))
        for (const auto& child : container->children()) words += wordsOn(*child);
    return words;
}
