/*
 * Stores the server's parameters by name, each as a number or a string. The getters never fail: a
 * missing name or the wrong type gives 0 or an empty string, and is logged.
 */
#include "game/data/Value.h"

#include <cmath>
#include <map>
#include <variant>

#include "game/data/PlayerScoped.h"
#include "lib/Log.h"
#include "lib/Number.h"
#include "lib/Xml.h"

namespace {

std::map<std::string, std::variant<double, std::string>> values;
const ServerScoped of_server(values);

/// Returns null if the server hasn't sent the value, or if the value has another type.
template <class T>
const T* find(const std::string& key)
{
    const auto value = values.find(key);
    const T* found = value == values.end() ? nullptr : std::get_if<T>(&value->second);
    if (!found) Log::once("[missing]", key);
    return found;
}

} // namespace

void Value::init(const Element& answer)
{
    // Entries with a known key are overwritten and the others stay. An entry of any other type is
    // ignored.
    for (const Element& v : answer.child("v_list").children("v")) {
        const std::string type = v.text("type");
        // Stored as a double, so that `getNumber()` can read integers as well as reals.
        if (type == "int") values[v.text("key")] = double(v.integer("value"));
        if (type == "float") values[v.text("key")] = v.real("value");
        if (type == "string") values[v.text("key")] = v.text("value");
    }
}

double Value::getNumber(const std::string& key)
{
    const double* number = find<double>(key);
    return number ? *number : 0;
}

int Value::getInt(const std::string& key)
{
    const double number = getNumber(key);
    const int whole = toInt32(number);
    // A value that no int equals gives 0 instead of being rounded or cut off: 2.5 becomes 0, not
    // 2, and so does 3000000000.
    return whole == number ? whole : 0;
}

std::string Value::getString(const std::string& key)
{
    const std::string* text = find<std::string>(key);
    return text ? *text : "";
}
