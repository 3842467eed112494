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
    /// The file in which a call stands, as its default argument: clang 14 has no std::source_location.
    struct File {
        const char* path;
        static constexpr File calling(const char* path = __builtin_FILE()) { return {path}; }
    };

    using Maker = std::function<std::shared_ptr<Clip>(const ArtNode& art)>;

    static void add(const std::string& full_name, std::type_index type, Maker maker);

    /// What a class is called: its own name below its file's folder.
    static std::string fullName(const std::type_info& type, File file);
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

template <class T>
concept DescribesItself = requires
{
    typename T::Property;
};

/// Announces a class, one line in its own file:
///
///     const Announce<CSlotQuest> announced;
///
/// CSlotQuest.cpp in game/display/PageQuest makes it "game.display.PageQuest.CSlotQuest". Modules say the name
/// themselves. A class that has a `Property` describes itself, and is told of it together with the name:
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
