#pragma once

#include <functional>
#include <memory>
#include <string>

class Bitmap;
class Picture;

/// The pictures that records name: portraits, icons, maps. Each is fetched once, then kept in storage and in memory,
/// until the list of downloads says that there are new ones. One that was lost on its way is asked for again, for a
/// minute. A picture that can't be had is never delivered, and asked for anew the next time.
class ImageResource {
public:
    using Callback = std::function<void(const std::shared_ptr<Picture>& picture, const std::string& identifier)>;

    static void init(const std::string& base_address);
    static void forget(); ///< those that are kept are old
    static std::string makeKey(const std::string& type, const std::string& name) { return type + " " + name; }

    /// Delivers the picture with the caller's own identifier: at once when it is known, else later.
    static void request(const std::string& type, const std::string& name, Callback callback = {},
                        const std::string& identifier = "", const std::string& extension = "jpg");

    /// Shows the picture in its place as soon as it is here; until then, and without a name, the place is empty. The
    /// place may go before, or be asked to show another.
    static void show(Bitmap& place, const std::string& type, const std::string& name,
                     const std::string& extension = "jpg");

    /// The same for a picture that isn't the game's own, such as somebody's portrait, by its address.
    static void showFrom(Bitmap& place, const std::string& address);
};
