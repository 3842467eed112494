/*
 * Keeps the screens of one kind in three maps: from class to key, from key to properties, and from
 * key to the existing instance. A class must be announced before it can be looked up, and `get()`
 * creates its instance on first use.
 */
#include "game/display/Registry.h"

#include <stdexcept>

#include "lib/Log.h"
#include "platform/Classes.h"

void Registry::announce(ViewProperty property, std::type_index type)
{
    // Copies the key, because `property` is moved from in the next statement.
    const std::string key = keys_[type] = property.key;
    if (!properties_.emplace(key, std::move(property)).second)
        throw std::logic_error("two classes of kind " + kind_ + " have the key \"" + key + "\"");
}

const std::string& Registry::keyOf(std::type_index type) const
{
    const auto key = keys_.find(type);
    if (key == keys_.end()) throw std::logic_error(std::string(type.name()) + " has not announced itself");
    return key->second;
}

const ViewProperty& Registry::about(const std::string& key) const
{
    const auto property = properties_.find(key);
    if (property == properties_.end()) throw std::logic_error("no " + kind_ + " is registered as \"" + key + "\"");
    return property->second;
}

std::vector<std::string> Registry::keys() const
{
    std::vector<std::string> all;
    for (const auto& [key, property] : properties_) all.push_back(key);
    return all;
}

std::shared_ptr<View> Registry::find(const std::string& key) const
{
    const auto known = views_.find(key);
    return known == views_.end() ? nullptr : known->second;
}

std::shared_ptr<View> Registry::get(const std::string& key)
{
    if (const auto known = find(key)) return known;
    const ViewProperty& property = about(key);
    const auto view = std::static_pointer_cast<View>(Classes::make(property.main_class));
    // Stays valid when more screens are announced, since a `std::map` doesn't move its elements.
    view->prop = &property;
    view->key = key;
    // Stored before `onCreated()`, so that a `get()` for the same key from there finds this
    // instance instead of creating another.
    views_[key] = view;
    if (auto* button = view->findPart("btn_close")) button->onClick([&view = *view] { view.gotoClose(); });
    view->onCreated();
    view->measure();
    Log::i("[" + kind_ + " create]", key);
    return view;
}

void Registry::destroy(View& view)
{
    // This copy keeps the screen alive after `erase()`, so its key can still be logged.
    const auto held = find(view.key);
    if (!held) return;
    held->onDestroyed();
    views_.erase(held->key);
    Log::i("[" + kind_ + " destroy]", held->key);
}
