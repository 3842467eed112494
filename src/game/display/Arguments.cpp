#include "game/display/Arguments.h"

std::string Arguments::text(std::size_t position) const
{
    if (position < values_.size())
        if (const int* number = std::any_cast<int>(&values_[position])) return std::to_string(*number);
    return get<std::string>(position);
}

int Arguments::number(std::size_t position) const
{
    return get<int>(position);
}
