// What the parts of the source may know of each other.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>

namespace {

/// What the files of a part include of another one.
std::string taken(const std::string& part, const std::string& other)
{
    std::string found;
    int files = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src/game/" + part)) {
        std::ifstream lines(file.path());
        for (std::string line; std::getline(lines, line);)
            if (line.starts_with("#include \"game/" + other + "/")) found += file.path().string() + ": " + line + "\n";
        ++files;
    }
    EXPECT_GT(files, 5) << part;
    return found;
}

TEST(House, ActionsAndStoresKnowNoScreen)
{
    for (const char* part : {"logic", "data", "common", "control"})
        EXPECT_EQ(taken(part, "display"), "") << "what reaches the player goes through game/Door.h";
}

TEST(House, StoresAndTheNetworkKnowNoAction)
{
    for (const char* part : {"data", "common", "control"})
        EXPECT_EQ(taken(part, "logic"), "") << "who acts listens, or is asked through data/Fresh.h";
}

} // namespace
