#pragma once

#include <string>

#include "Record.h"

/// The model lists: one file of tables/ each, a row a line. "model/HeroModelList" is HeroModelList.xml.
namespace Tables {

void load(const std::string& folder, const std::string& defence_folder);

/// The whole answer, or an empty text when there is no such list.
const std::string& answer(const std::string& path, const std::string& language);

Record find(const std::string& table, const char* field, int value); ///< a row; an empty one when there is none
Records rows(const std::string& table);

/// The names of all pictures that the tables' rows ask for.
std::vector<std::string> pictures();

} // namespace Tables
