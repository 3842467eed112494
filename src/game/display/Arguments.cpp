/*
 * Turns a failed `get` into a `Refusal` that names the argument, counted from 1, with the found
 * and wanted types.
 */
#include "game/display/Arguments.h"

#include "platform/TypeName.h"

void Arguments::refuse(std::size_t position, const std::type_info& wanted) const
{
    const std::string found = position < values_.size() ? "is a " + typeName(values_[position].type()) : "is missing";
    throw Refusal("its argument " + std::to_string(position + 1) + " " + found + " where it needs a " +
                  typeName(wanted));
}
