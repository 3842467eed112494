#pragma once

#include <functional>
#include <optional>
#include <string>

class Picture;

/// The pictures that the client fetches by name. The files in pictures/ say how they are drawn, in the language of the
/// client's theme; maps are drawn from the sections' own roads and tower places.
class Pictures {
public:
    static void load(const std::string& folder);
    static void addMap(const std::string& name, std::function<std::string()> draw); ///< drawn when it is first shown

    static std::string version(); ///< another one when they may look otherwise than before

    static bool has(const std::string& name);

    static std::string write(const Picture& picture, const std::string& extension); ///< a PNG; a JPEG for "jpg"

    /// The same by its name; nothing when nobody has drawn it.
    static std::optional<std::string> get(const std::string& name, const std::string& extension);
};
