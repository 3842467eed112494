#pragma once

#include <string>
#include <type_traits>

#include "Record.h"

/// What is the same for all players. The model lists are one file of tables/ each, a row a line: "model/HeroModelList"
/// is HeroModelList.xml; what the list's own element says holds for all its rows. "device", "places", "temple" and
/// their likes are files of world/. The campaign's places and battles are made by rules.
namespace Tables {

void load(const std::string& folder, const std::string& defence_folder, const std::string& world_folder);

/// The whole answer, or an empty text when there is no such list.
const std::string& answer(const std::string& path, const std::string& language);

const Records& rows(const std::string& table);
int value(const char* key); ///< one of the numbers that every client is told: value("ValueAttakAP")

/// Those whose field has this text. They are found at once: each answer asks for hundreds of rows.
const Records& rowsWith(const std::string& table, const char* field, const std::string& text);

/// find("EquipLevelModelList", "grade", 2, "level", 7); an empty record when there is none.
template <class Value, class... More>
Record find(const std::string& table, const char* field, const Value& value, const More&... more)
{
    if constexpr (std::is_convertible_v<Value, std::string>)
        return findIn(rowsWith(table, field, value), more...);
    else if constexpr (std::is_same_v<Value, Record::Field>)
        return findIn(rowsWith(table, field, value.text()), more...);
    else
        return findIn(rowsWith(table, field, std::to_string(value)), more...);
}

/// All that the tables tell in the player's language.
std::vector<std::string> texts();

/// The names of all pictures that the tables' rows ask for.
std::vector<std::string> pictures();

} // namespace Tables
