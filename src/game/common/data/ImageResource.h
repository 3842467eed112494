#pragma once

#include <functional>
#include <memory>
#include <string>

class Bitmap;
class Picture;

/// Loads the pictures that records refer to: portraits, icons, maps. The pictures are cached in memory and on the disk
/// until the download list contains a new version. A failed download is repeated for about a minute. If all attempts
/// fail, the callback isn't called, and the next request for the picture starts a new download.
class ImageResource {
public:
    using Callback = std::function<void(const std::shared_ptr<Picture>& picture, const std::string& identifier)>;

    static void init(const std::string& base_address);
    static void forget(); ///< clears the cache
    static std::string makeKey(const std::string& type, const std::string& name) { return type + " " + name; }

    /// Calls `callback` with the picture and `identifier`: immediately if the picture is cached, otherwise after
    /// loading it.
    static void request(const std::string& type, const std::string& name, Callback callback = {},
                        const std::string& identifier = "", const std::string& extension = "jpg");

    /// Shows the picture in `place` as soon as it is loaded. Until then, `place` is empty. If `name` is empty, `place`
    /// stays empty. `place` may be destroyed or get another picture before the loading ends.
    static void show(Bitmap& place, const std::string& type, const std::string& name,
                     const std::string& extension = "jpg");

    /// Like `show()`, but for a picture from another server, such as a player's portrait. Cached only in memory.
    static void showFrom(Bitmap& place, const std::string& address);
};
