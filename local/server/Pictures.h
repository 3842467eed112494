#pragma once

#include <functional>
#include <optional>
#include <string>

class Picture;

/// The pictures that clients request by name. Most are drawings in the XML files of pictures/, in the same format as
/// the client's own drawings in src/game/theme/. Maps are generated from their roads and tower places.
class Pictures {
public:
    static void load(const std::string& folder);
    /// Adds a map. `draw` is called when a client requests the map for the first time.
    static void addMap(const std::string& name, std::function<std::string()> draw);

    static std::string version(); ///< returns a text that changes when the program or its picture files change

    static bool has(const std::string& name);

    /// Returns the picture as a JPEG file if the extension is "jpg", otherwise as a PNG file.
    static std::string write(const Picture& picture, const std::string& extension);

    /// Returns the image file of a picture, or nothing if there is no picture of this name.
    static std::optional<std::string> get(const std::string& name, const std::string& extension);
};
