#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

/// The app's private folder: whole files, and small stores of keys and values. Everything is written under a temporary
/// name and renamed, so that a process killed at any moment leaves the old content or the new.
class Storage {
public:
    using Value = std::variant<std::string, bool, std::map<std::string, std::string>>;
    using Values = std::map<std::string, Value>;

    /// Opens the folder; an empty name takes the platform's place for the app.
    static void open(const std::string& folder);

    /// Keeps the name for this process alone, until it ends; false when another one has it.
    static bool reserve(const std::string& name);

    /// Whether the name stays inside the folder. Every other one is refused.
    static bool isSafe(std::string_view name);

    static std::optional<std::string> read(const std::string& name); ///< nothing when there is no such file

    /// What can be fetched again may be lost, or cut short, when the power fails: the game doesn't wait for the disk.
    enum class Kept { ForGood, UntilLost };

    /// False when it could not be kept.
    static bool write(const std::string& name, std::string_view content, Kept kept = Kept::ForGood);
    static void remove(const std::string& name);   ///< a file, or a folder with all that is in it
    static void setAside(const std::string& name); ///< a damaged file, under a name that is free

    /// A store of values. A damaged file is set aside and the store starts empty; one that can't be read stays
    /// untouched, and nothing is written over it.
    static Values readValues(const std::string& store);
    static bool writeValues(const std::string& store, const Values& values);
};
