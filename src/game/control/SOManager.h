#pragma once

#include <optional>

#include "platform/Storage.h"

/// The client's persistent settings. Every change is on the disk when the call returns.
class SOManager {
public:
    static void init(const std::string& name); ///< opens the store
    static std::optional<Storage::Value> load(const std::string& key);
    static void save(const std::string& key, Storage::Value value);

    static bool isKept(); ///< false when the disk has not taken what was to be saved

    static const Storage::Values& values();
    static bool opened();
};
