#pragma once

#include <string>

#include "Language.h"
#include "Record.h"

/// What players call it, in English.
inline std::string nameOf(const Record& row)
{
    return inLanguage(row["name"].text(), "en");
}
