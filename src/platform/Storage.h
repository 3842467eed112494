#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

/// The private folder of the game: files, and small stores of keys and values. A file is written under a temporary name
/// and renamed, so it has either its old or its new content if the process is killed.
class Storage {
    class File;

public:
    using Value = std::variant<std::string, bool, std::map<std::string, std::string>>;
    using Values = std::map<std::string, Value>;

    /// Opens the folder. An empty name selects the system's folder for this game.
    static void open(const std::string& folder);

    /// Locks the file `name` until this process ends. Returns false if another process has locked the file.
    static bool reserve(const std::string& name);

    /// Returns whether a name refers to a file inside the folder. `read`, `write` and `remove` refuse all other names.
    static bool isSafe(std::string_view name);

    static std::optional<std::string> read(const std::string& name); ///< returns nothing if that fails

    /// A `Durable` file survives a power failure. A `Replaceable` file is written faster, but may be lost: use it only
    /// for files that can be downloaded again.
    enum class Durability { Durable, Replaceable };

    /// Returns false if the file couldn't be written.
    static bool write(const std::string& name, std::string_view content, Durability durability = Durability::Durable);

    /// Writes a file piece by piece. Until `finish` is called, the file `name` keeps its old content.
    class Writer {
    public:
        explicit Writer(const std::string& name);
        ~Writer(); ///< deletes an unfinished file

        bool write(std::string_view piece) const;                 ///< returns false if the piece couldn't be written
        bool finish(Durability durability = Durability::Durable); ///< returns false if the file couldn't be written

    private:
        std::string target_;
        std::unique_ptr<File> file_; ///< null if the name isn't safe, or if another writer is writing the same file
    };

    static void remove(const std::string& name);   ///< removes a file, or a folder with its content
    static void setAside(const std::string& name); ///< renames a damaged file to a free name

    /// Reads a store, or returns an empty one if that fails. A file with damaged content is renamed. If it can't be
    /// renamed or read, the file is left unchanged, and `writeValues` refuses to replace it.
    static Values readValues(const std::string& store);
    static bool writeValues(const std::string& store, const Values& values);
};
