// What the parts of the source may know of each other.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>

namespace {

TEST(House, ActionsAndStoresKnowNoScreen)
{
    int files = 0;
    for (const char* part : {"logic", "data", "common", "control"})
        for (const auto& file :
             std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src/game/" + std::string(part))) {
            std::ifstream lines(file.path());
            for (std::string line; std::getline(lines, line);)
                EXPECT_FALSE(line.starts_with("#include \"game/display/"))
                    << file.path() << " has " << line << ": what reaches the player goes through game/Door.h";
            ++files;
        }
    EXPECT_GT(files, 100);
}

} // namespace
