#pragma once

#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

class FileUtil {
public:
    /// All that a file holds; nothing when it can't be read.
    static std::string read(const std::filesystem::path& file)
    {
        std::ostringstream content;
        content << std::ifstream(file, std::ios::binary).rdbuf();
        return std::move(content).str();
    }
};
