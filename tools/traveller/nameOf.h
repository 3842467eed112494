#pragma once

#include <string>

#include "Language.h"
#include "Record.h"

/// Returns the English name of a table's row.
inline std::string nameOf(const Record& row)
{
    return inLanguage(row["name"].text(), "en");
}
