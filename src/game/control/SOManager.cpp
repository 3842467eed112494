/*
 * Serves reads from memory and rewrites the whole file after each change. `init` has to run first,
 * because it sets the file name and replaces everything held.
 */
#include "game/control/SOManager.h"

#include "lib/Log.h"

namespace {

std::string store;
Storage::Values held;
bool is_saved = true;

} // namespace

void SOManager::init(const std::string& name)
{
    store = name;
    held = Storage::readValues(name);
    is_saved = true;
}

std::optional<Storage::Value> SOManager::load(const std::string& key)
{
    const auto value = held.find(key);
    return value == held.end() ? std::nullopt : std::optional(value->second);
}

bool SOManager::save(const std::string& key, Storage::Value value)
{
    // An equal value skips the write, and `is_saved` keeps the result of the last one.
    if (const auto known = held.find(key); known != held.end() && known->second == value) return false;
    held[key] = std::move(value);
    // If writing fails, the new value still stays in memory.
    is_saved = Storage::writeValues(store, held);
    if (!is_saved) Log::e("[Storage]", "the settings can't be written");
    return true;
}

bool SOManager::isSaved()
{
    return is_saved;
}

const Storage::Values& SOManager::values()
{
    return held;
}
bool SOManager::opened()
{
    return !store.empty();
}
