#include "game/control/SOManager.h"

#include "lib/Log.h"

namespace {

std::string store;
Storage::Values held;

} // namespace

void SOManager::init(const std::string& name)
{
    store = name;
    held = Storage::readValues(name);
}

std::optional<Storage::Value> SOManager::load(const std::string& key)
{
    const auto value = held.find(key);
    return value == held.end() ? std::nullopt : std::optional(value->second);
}

void SOManager::save(const std::string& key, Storage::Value value)
{
    if (const auto known = held.find(key); known != held.end() && known->second == value) return;
    held[key] = std::move(value);
    if (!Storage::writeValues(store, held)) Log::e("[Storage]", "the settings can't be written");
}

const Storage::Values& SOManager::values()
{
    return held;
}
bool SOManager::opened()
{
    return !store.empty();
}
