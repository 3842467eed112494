#pragma once

#include <map>
#include <memory>
#include <stdexcept>

#include "game/display/Placeholder.h"
#include "game/display/View.h"
#include "lib/Log.h"
#include "platform/Classes.h"

/// The screens of one kind by their keys. Each has a single instance, made when it is first asked for.
template <class Kind>
class Registry {
public:
    explicit Registry(std::string kind) : kind_(std::move(kind)) {}

    void add(ViewProperty property) { properties_[property.key] = std::move(property); }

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

        const auto view = create(property->second);
        view->prop = &property->second;
        view->key = key;
        views_[key] = view;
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

    void clear()
    {
        views_.clear();
        properties_.clear();
    }

private:
    static std::shared_ptr<Kind> create(const ViewProperty& property)
    {
        if (!Classes::hasClass(property.main_class)) {
            if (Classes::hasArt(property.main_class))
                throw std::logic_error("there is art for " + property.main_class + ", but no class of that name");
            return Placeholder<Kind>::make();
        }
        const auto view = std::dynamic_pointer_cast<Kind>(Classes::make(property.main_class));
        if (!view) throw std::logic_error(property.main_class + " is no " + property.type);
        return view;
    }

    std::string kind_;
    std::map<std::string, ViewProperty> properties_;
    std::map<std::string, std::shared_ptr<Kind>> views_;
};
