#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>

#include "platform/Clip.h"

/// Creates screens and widgets by name: make("game.display.popup.main.SimplePopup") creates a `SimplePopup` with the
/// layout in game/display/popup/main/SimplePopup.xml.
class Classes {
public:
    /// The path of a source file. A function with the default argument `File::calling()` receives the file of its
    /// caller. Replaces std::source_location, which clang 14 doesn't have.
    struct File {
        const char* path;
        static constexpr File calling(const char* path = __builtin_FILE()) { return {path}; }
    };

    using Maker = std::function<std::shared_ptr<Clip>(const ArtNode& art)>;

    static void add(const std::string& full_name, std::type_index type, Maker maker);

    /// Returns the full name of a class: the folder of its file, and its own name.
    static std::string fullName(const std::type_info& type, File file);
    static bool hasClass(const std::string& full_name);
    static bool hasArt(const std::string& full_name);

    static std::shared_ptr<Clip> make(const std::string& full_name);
    static std::shared_ptr<Clip> make(const std::string& full_name, const ArtNode& art);

    /// Creates a widget with its own layout file: `Classes::make<CSlotQuest>()`.
    template <class T>
    static std::shared_ptr<T> make()
    {
        return std::static_pointer_cast<T>(make(nameOf(typeid(T))));
    }

private:
    static const std::string& nameOf(std::type_index type);
};

template <class T>
concept DescribesItself = requires
{
    typename T::Property;
};

/// Registers a class. Each class does this with one line in its source file:
///
///     const Announce<CSlotQuest> announced;
///
/// In game/display/PageQuest/CSlotQuest.cpp, this registers "game.display.PageQuest.CSlotQuest". Classes of modules
/// pass their full name as an argument. A class that has a type `Property` passes a value of this type, which
/// `T::announce()` receives:
///
///     const Announce<HeroPage> announced{{.key = "hero", .level = 2, .back_to = "frame"}};
template <class T>
struct Announce {
    explicit Announce(Classes::File file = Classes::File::calling()) requires(!DescribesItself<T>)
        : Announce(Classes::fullName(typeid(T), file))
    {
    }

    explicit Announce(const std::string& full_name) requires(!DescribesItself<T>) { add(full_name); }

    template <class Self = T>
    explicit Announce(typename Self::Property property, Classes::File file = Classes::File::calling())
    {
        property.main_class = Classes::fullName(typeid(T), file);
        add(property.main_class);
        T::template announce<T>(std::move(property));
    }

private:
    static void add(const std::string& full_name)
    {
        Classes::add(full_name, typeid(T), [](const ArtNode& art) { return std::make_shared<T>(art); });
    }
};
