/*
 * Maps names to files below one root folder and replaces a file's content through a temporary
 * neighbour that is renamed into place. `open` has to run first, because it sets the root that the
 * other functions build their paths on. Whole-file writes and stores both pass through `Writer`,
 * which holds a lock on the temporary file while it works. Stores are JSON files. If a store's
 * content is still on the disk but couldn't be used, its name goes into a shared set, and
 * `writeValues` then refuses to replace the file with values that started out empty.
 */
#include "platform/Storage.h"

#include <SDL.h>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <set>
#include <stdexcept>

#include "platform/Json.h"

namespace fs = std::filesystem;

namespace {

fs::path root;
// The suffix keeps the temporary file in its target's folder, so the rename stays within one
// directory: `a/b.json` is written as `a/b.json.new`.
constexpr const char* unfinished = ".new"; ///< ends the name of a file that is being written
std::set<std::string> unreadable;          ///< stores that couldn't be read, and so must not be overwritten

} // namespace

/// Closes its file descriptor when it is destroyed.
class Storage::File {
public:
    // O_CLOEXEC keeps the descriptor, and the lock tied to it, out of programs that this process
    // starts.
    File(const fs::path& path, int flags) : descriptor_(::open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~File()
    {
        if (descriptor_ >= 0) ::close(descriptor_);
    }
    explicit operator bool() const { return descriptor_ >= 0; }
    bool sync() const { return ::fsync(descriptor_) == 0; }
    bool clear() const { return ::ftruncate(descriptor_, 0) == 0; }
    /// Locks the file until it is closed. Returns false if it is locked already.
    bool lock() const { return ::flock(descriptor_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; }
    /// Whether the file still has this path. It may have been renamed, deleted or replaced since it was opened.
    bool isAt(const fs::path& path) const
    {
        // Device and inode number together identify a file, so a new file under the old path
        // counts as a different one.
        struct stat own, found;
        return ::fstat(descriptor_, &own) == 0 && ::stat(path.c_str(), &found) == 0 && own.st_dev == found.st_dev &&
               own.st_ino == found.st_ino;
    }

    bool write(std::string_view content) const
    {
        // The system may accept only a part: if it takes 60 of 100 bytes, the next round offers
        // the other 40.
        while (!content.empty()) {
            const ssize_t written = ::write(descriptor_, content.data(), content.size());
            if (written < 0 && errno == EINTR) continue;
            if (written <= 0) return false;
            content.remove_prefix(std::size_t(written));
        }
        return true;
    }

    std::optional<std::string> read() const
    {
        std::string content;
        char block[65536];
        while (true) {
            const ssize_t count = ::read(descriptor_, block, sizeof block);
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) return std::nullopt;
            // A count of 0 is the end of the file, so an empty file gives an empty string, not a
            // failure.
            if (count == 0) return content;
            content.append(block, std::size_t(count));
        }
    }

private:
    int descriptor_;
};

namespace {

std::string fileOf(const std::string& store)
{
    return store + ".json";
}

// Fails only if the top level is no object. Entries of other types are dropped: {"a": "x", "b": 3}
// gives just `a`.
std::optional<Storage::Values> parse(const std::string& content)
{
    const auto json = Json::read(content);
    if (!json.is_object()) return std::nullopt;
    Storage::Values values;
    for (const auto& [key, value] : json.items()) {
        if (value.is_string()) values[key] = value.get<std::string>();
        if (value.is_boolean()) values[key] = value.get<bool>();
        if (!value.is_object()) continue;
        std::map<std::string, std::string> texts;
        for (const auto& [name, text] : value.items())
            if (text.is_string()) texts[name] = text.get<std::string>();
        values[key] = std::move(texts);
    }
    return values;
}

} // namespace

void Storage::open(const std::string& folder)
{
    // The names in this set belong to the folder that was open before.
    unreadable.clear();
    if (folder.empty()) {
        const char* data = std::getenv("XDG_DATA_HOME");
        if (data && !*data) ::unsetenv("XDG_DATA_HOME"); // an empty value would make SDL use the folder /
        char* place = SDL_GetPrefPath("", "korvanth");
        if (!place) throw std::runtime_error("the system has no place for the app's files");
        root = place;
        SDL_free(place);
    } else {
        root = folder;
    }
    std::error_code error;
    fs::create_directories(root, error);
    if (!fs::is_directory(root)) throw std::runtime_error(root.string() + " is no folder that can be used");
}

bool Storage::reserve(const std::string& name)
{
    const int file = ::open((root / name).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600); // stays open to keep the lock
    return ::flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

bool Storage::isSafe(std::string_view name)
{
    // A zero byte would end the path early, because the system calls get it through `c_str()`.
    if (name.empty() || name.find('\0') != std::string_view::npos || name.find('\\') != std::string_view::npos ||
        name.find(':') != std::string_view::npos)
        return false;
    const fs::path path(name);
    // Appending an absolute path with `/` would discard the root. A name such as `music/` has no
    // file name.
    if (path.is_absolute() || !path.has_filename()) return false;
    // Compares whole pieces, so `a..b` is accepted, while `music/../x` is refused.
    for (const auto& piece : path)
        if (piece == ".." || piece == ".") return false;
    return true;
}

std::optional<std::string> Storage::read(const std::string& name)
{
    if (!isSafe(name)) return std::nullopt;
    const File file(root / name, O_RDONLY);
    return file ? file.read() : std::nullopt;
}

bool Storage::write(const std::string& name, std::string_view content, Durability durability)
{
    // If either step fails, the writer's destructor deletes the temporary file, and the old
    // content stays.
    Writer writer(name);
    return writer.write(content) && writer.finish(durability);
}

Storage::Writer::Writer(const std::string& name)
{
    if (!isSafe(name)) return;
    target_ = root / name;
    std::error_code error;
    fs::create_directories(fs::path(target_).parent_path(), error);
    // Another writer may finish its file before this one has locked it. Then this writer needs a new file. Some network
    // file systems change a file's number while it is open, so the attempts are limited.
    int attempts = 5;
    do {
        // Opened without O_TRUNC, because another writer may be filling this file; it is emptied
        // only once the lock is held.
        file_ = std::make_unique<File>(target_ + unfinished, O_WRONLY | O_CREAT);
        // Without the lock the file belongs to another writer. Dropping it here keeps the
        // destructor from deleting that writer's file.
        if (!file_->lock()) file_.reset();
    } while (file_ && *file_ && !file_->isAt(target_ + unfinished) && --attempts > 0);
    // A killed process may have left a longer file, whose end would otherwise remain behind the
    // new content.
    if (file_) file_->clear();
}

Storage::Writer::~Writer()
{
    std::error_code error;
    if (file_) fs::remove(target_ + unfinished, error);
}

bool Storage::Writer::write(std::string_view piece) const
{
    return file_ && *file_ && file_->write(piece);
}

bool Storage::Writer::finish(Durability durability)
{
    // The content must reach the disk before the rename; otherwise, a power failure could leave
    // the new name with incomplete content.
    if (!file_ || !*file_ || (durability == Durability::Durable && !file_->sync())) return false;
    std::error_code error;
    fs::rename(target_ + unfinished, target_, error);
    if (error) return false;
    // Tells the destructor that nothing is left to delete, and releases the lock, which has to
    // last until the rename is done.
    file_.reset();
    if (durability == Durability::Replaceable) return true;
    const File folder(fs::path(target_).parent_path(), O_RDONLY | O_DIRECTORY);
    if (folder) folder.sync(); // writes the new name to the disk, too
    return true;
}

void Storage::remove(const std::string& name)
{
    std::error_code error;
    if (isSafe(name)) fs::remove_all(root / name, error);
}

void Storage::setAside(const std::string& name)
{
    std::string aside = name + ".damaged";
    // Tries `x.damaged`, then `x.damaged-2`, `x.damaged-3` and so on, so that earlier damaged
    // files are kept.
    for (int number = 2; fs::exists(root / aside); ++number) aside = name + ".damaged-" + std::to_string(number);
    fs::rename(root / name, root / aside);
}

Storage::Values Storage::readValues(const std::string& store)
{
    const fs::path file = root / fileOf(store);
    // A missing file is an ordinary empty store, and may be written later.
    if (!fs::exists(file)) return {};
    const auto content = read(fileOf(store));
    if (!content) {
        unreadable.insert(store);
        return {};
    }
    if (const auto values = parse(*content)) return *values;
    try {
        // Once the damaged file has moved, its path is free, and `writeValues` may create the
        // store anew.
        setAside(fileOf(store));
    } catch (const fs::filesystem_error&) {
        unreadable.insert(store);
    }
    return {};
}

bool Storage::writeValues(const std::string& store, const Values& values)
{
    if (unreadable.contains(store)) return false;
    Json::Value json = Json::Value::object();
    for (const auto& value : values) std::visit([&](const auto& held) { json[value.first] = held; }, value.second);
    // Invalid UTF-8 in a string is replaced; the default handler would throw instead.
    return write(fileOf(store), json.dump(1, ' ', false, Json::Value::error_handler_t::replace));
}
