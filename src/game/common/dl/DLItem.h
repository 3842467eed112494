#pragma once

#include <functional>
#include <optional>
#include <string>

/// A downloadable file: a module, or any other file on the server's list.
class DLItem {
public:
    using Done = std::function<void()>;
    using Failed = std::function<void(const std::string& reason)>;
    using Progress = std::function<void(double received, double total)>;

    static constexpr const char* module_type = "swf";
    /// If a file of this type has a new version, the client downloads all pictures again.
    static constexpr const char* pictures_type = "pictures";
    static std::string dl_url; ///< base address of the files

    std::string name, url, version, type;
    std::optional<std::string> curr_version; ///< version of the stored file
    bool is_unsaved = false;                 ///< whether the last download couldn't be stored

    explicit DLItem(const std::string& line = ""); ///< `line`: name, path, version and type, separated by tabs

    std::string file_url() const { return "dl/" + url; }
    bool isSafe() const; ///< whether the path stays inside the download folder

    /// Loads the stored file, or downloads it if it is missing or damaged. If the file is a module, its classes are
    /// registered before `complete` is called.
    void load(Done complete, Failed error);
    void downloadToFile(Done complete, Failed error, Progress progress = {});

private:
    std::string use(const std::string& file) const; ///< loads `file` if it is a module; returns an error, or ""
};
