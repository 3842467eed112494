#pragma once

#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

class FileUtil {
public:
    /// Returns the content of a file, or an empty text if the file can't be read.
    static std::string read(const std::filesystem::path& file)
    {
        std::ostringstream content;
        content << std::ifstream(file, std::ios::binary).rdbuf();
        return std::move(content).str();
    }
};
