#pragma once

#include <string_view>

/// Of the client's headers that the module of that name includes. Both carry it: who was built with others would read
/// the client's records wrongly.
inline std::string_view markOfModule(std::string_view name)
{
    constexpr struct {
        std::string_view name, mark;
    } marks[] = {
#include "module-marks.inc" // made by tools/marks.cmake
    };
    for (const auto& row : marks)
        if (row.name == name) return row.mark;
    return "";
}
