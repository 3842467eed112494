#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>

#include "platform/Clip.h"

/// Classes that can be made by their full names: screens, widgets, and what modules bring along. The art of
/// "game.display.popup.main.SimplePopup" is the file game/display/popup/main/SimplePopup.xml; a name with art and no
/// class gives a plain clip.
class Classes {
public:
    using Maker = std::function<std::shared_ptr<Clip>(const ArtNode& art)>;

    static void add(const std::string& full_name, std::type_index type, Maker maker);
    static bool hasClass(const std::string& full_name);
    static bool hasArt(const std::string& full_name);

    static std::shared_ptr<Clip> make(const std::string& full_name);
    static std::shared_ptr<Clip> make(const std::string& full_name, const ArtNode& art);

    /// The widget with its own art: `Classes::make<CSlotQuest>()`.
    template <class T>
    static std::shared_ptr<T> make()
    {
        return std::static_pointer_cast<T>(make(nameOf(typeid(T))));
    }

private:
    static const std::string& nameOf(std::type_index type);
};

/// Announces a class, one line in its own file:
///
///     const Announce<SimplePopup> announced("game.display.popup.main.SimplePopup");
template <class T>
struct Announce {
    explicit Announce(const std::string& full_name)
    {
        Classes::add(full_name, typeid(T), [](const ArtNode& art) { return std::make_shared<T>(art); });
    }
};
