#pragma once

#include <map>
#include <memory>
#include <stdexcept>

#include "game/display/View.h"
#include "lib/Log.h"
#include "platform/Classes.h"

/// The screens of one kind by their keys. Each has a single instance, made when it is first asked for.
template <class Kind>
class Registry {
public:
    explicit Registry(std::string kind) : kind_(std::move(kind)) {}

    /// Told by the classes themselves, before main runs.
    void announce(ViewProperty property, std::type_index type)
    {
        const std::string key = keys_[type] = property.key;
        if (!properties_.emplace(key, std::move(property)).second)
            throw std::logic_error("two classes of kind " + kind_ + " have the key \"" + key + "\"");
    }

    const std::string& keyOf(std::type_index type) const
    {
        const auto key = keys_.find(type);
        if (key == keys_.end()) throw std::logic_error(std::string(type.name()) + " has not announced itself");
        return key->second;
    }

    std::vector<std::string> keys() const
    {
        std::vector<std::string> all;
        for (const auto& [key, property] : properties_) all.push_back(key);
        return all;
    }

    /// The screen of the key if it has been made; else null.
    std::shared_ptr<Kind> find(const std::string& key) const
    {
        const auto known = views_.find(key);
        return known == views_.end() ? nullptr : known->second;
    }

    /// The screen of the key, whether shown or not. `created` is told of a new one after its own onCreated.
    std::shared_ptr<Kind> get(const std::string& key, void (*created)(Kind&) = nullptr)
    {
        if (const auto known = views_.find(key); known != views_.end()) return known->second;
        const auto property = properties_.find(key);
        if (property == properties_.end()) throw std::logic_error("no " + kind_ + " is registered as \"" + key + "\"");

        const auto view = std::static_pointer_cast<Kind>(Classes::make(property->second.main_class));
        view->prop = &property->second;
        view->key = key;
        views_[key] = view;
        if (auto* button = view->findPart("btn_close")) button->onClick([&view = *view] { view.gotoClose(); });
        view->onCreated();
        if (created) created(*view);
        Log::i("[" + kind_ + " create]", key);
        return view;
    }

    /// Forgets the screen; the next `get` makes a new one.
    void destroy(Kind& view)
    {
        const auto known = views_.find(view.key);
        if (known == views_.end()) return;
        const auto held = known->second;
        held->onDestroyed();
        views_.erase(known);
        Log::i("[" + kind_ + " destroy]", held->key);
    }

    void clear() { views_.clear(); }

private:
    std::string kind_;
    std::map<std::string, ViewProperty> properties_;
    std::map<std::type_index, std::string> keys_;
    std::map<std::string, std::shared_ptr<Kind>> views_;
};
