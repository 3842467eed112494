#pragma once

#include <string>
#include <type_traits>

#include "Record.h"

/// The data that is the same for all players. Clients request tables/HeroModelList.xml as "model/HeroModelList". Each
/// child of a file's root element is a row. The root element's attributes are default values for all rows. The folder
/// world/ contains further tables, such as "device" and "temple". Lists without a file in tables/, such as
/// StageModelList, are generated from files in world/.
namespace Tables {

void load(const std::string& folder, const std::string& defence_folder, const std::string& world_folder);

/// Returns the complete answer to a request for a list, or an empty text if there is no such list.
const std::string& answer(const std::string& path, const std::string& language);

const Records& rows(const std::string& table);
int value(const char* key); ///< returns the value of a key in device.xml: value("ValueAttakAP")

/// Returns the rows whose field has this text. Uses an index, because each answer needs hundreds of rows.
const Records& rowsWith(const std::string& table, const char* field, const std::string& text);

/// Finds a row by its fields: find("EquipLevelModelList", "grade", 2, "level", 7). Returns an empty record if there is
/// none.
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

/// Finds the reward for a rank among the rows whose `field` has this value. Returns an empty record for the rank 0.
Record rewardFor(int rank, const std::string& table, const char* field, int value);

/// Returns all texts in the tables that need a translation.
std::vector<std::string> texts();

/// Returns the names of all pictures in the tables' rows.
std::vector<std::string> pictures();

} // namespace Tables
