#include "game/display/Arguments.h"

#include "platform/TypeName.h"

void Arguments::refuse(std::size_t position, const std::type_info& wanted) const
{
    throw Refusal("its argument " + std::to_string(position + 1) + " is a " + typeName(values_[position].type()) +
                  " where it needs a " + typeName(wanted));
}
