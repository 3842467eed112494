#pragma once

#include <optional>

#include "platform/Storage.h"

/// The client's persistent settings. Each change is written to the disk immediately.
class SOManager {
public:
    static void init(const std::string& name); ///< reads the settings from the file `name`
    static std::optional<Storage::Value> load(const std::string& key);
    static bool save(const std::string& key, Storage::Value value); ///< returns whether the value has changed

    static bool isSaved(); ///< whether the last change could be written

    static const Storage::Values& values();
    static bool opened();
};
