#pragma once

#include <functional>
#include <optional>
#include <string>

/// A file that the client downloads and keeps: a module, or anything else that the list names.
class DLItem {
public:
    using Done = std::function<void()>;
    using Failed = std::function<void(const std::string& reason)>;
    using Progress = std::function<void(double received, double total)>;

    static constexpr const char* module_type = "swf";
    static constexpr const char* pictures_type = "pictures"; ///< a new version says that the game's pictures are new
    static std::string dl_url;                               ///< where the files lie

    std::string name, url, version, type;
    std::optional<std::string> curr_version; ///< of the stored file
    bool is_kept = false;                    ///< the last download could be stored

    explicit DLItem(const std::string& line = ""); ///< name, path, version and type, parted by tabs

    std::string file_url() const { return "dl/" + url; }
    bool isSafe() const; ///< its path stays inside the folder of the downloads

    /// The stored file, or the downloaded one when there is none or it is damaged. Modules bring their classes then.
    void load(Done complete, Failed error);
    void downloadToFile(Done complete, Failed error, Progress progress = {});

private:
    void fetch(std::function<void(const std::string& file)> complete, Failed error, Progress progress);
    std::string use(const std::string& file) const; ///< why it can't be used, or an empty text
};
