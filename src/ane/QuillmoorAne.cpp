/*
 * Calls device functions by name through one shared registry; a name that isn't registered gives
 * no answer.
 */
#include "ane/QuillmoorAne.h"

QuillmoorAne& QuillmoorAne::getInstance()
{
    static QuillmoorAne the;
    return the;
}

QuillmoorAne::Answer QuillmoorAne::call(const std::string& function) const
{
    const auto served = functions.find(function);
    return served == functions.end() ? std::nullopt : served->second();
}
