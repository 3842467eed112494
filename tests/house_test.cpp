// What the parts of the source may know of each other.

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <sstream>
#include <string>

#include "platform/FileUtil.h"

namespace {

/// What the files of a part include of another one.
std::string taken(const std::string& part, const std::string& other)
{
    std::string found;
    int files = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src/" + part)) {
        std::ifstream lines(file.path());
        for (std::string line; std::getline(lines, line);)
            if (line.starts_with("#include \"" + other + "/")) found += file.path().string() + ": " + line + "\n";
        ++files;
    }
    EXPECT_GT(files, 5) << part;
    return found;
}

TEST(House, ActionsAndStoresKnowNoScreen)
{
    for (const char* part : {"game/logic", "game/data", "game/common", "game/control"})
        EXPECT_EQ(taken(part, "game/display"), "") << "what reaches the player goes through game/Door.h";
}

TEST(House, StoresAndTheNetworkKnowNoAction)
{
    for (const char* part : {"game/data", "game/common", "game/control"})
        EXPECT_EQ(taken(part, "game/logic"), "") << "who acts listens, or is asked through data/Fresh.h";
}

TEST(House, ThePlatformCouldCarryAnotherGame)
{
    for (const auto& [part, other] : {std::pair{"platform", "lib"}, {"platform", "game"}, {"lib", "game"}})
        EXPECT_EQ(taken(part, other), "") << "what a phone gives stands below what is built on it";
}

/// Actions that lose their answer in another file, NAME_test.cpp. Without a name nobody tries them: the local server
/// does them only at some hours, by itself, or not at all.
const std::map<std::string, std::string> tried_elsewhere = {
    {"equip/doUpgeadeAuto", "forge"},    {"event/doGetReward", ""},
    {"iap/doIap", "purchase"},           {"item/doGachaEventReward", "gacha"},
    {"ostrel/doDelBoard", "editions"},   {"ostrel/doUpdateData", ""},
    {"ostrel/doWriteBoard", "editions"}, {"quest/doCheckComplete", "quest"},
    {"quest/doCheckIntro", "quest"},     {"quest/doCheckReach", "quest"},
    {"quest/doCheckReady", "quest"},     {"rune/doComposeCash", "arena"},
    {"town/doSpecialTax", ""},
};

/// Actions are called as "auth/doRegister" is, questions as "auth/UserLogin". The conquests have a server of their own.
TEST(House, EachActionIsTriedOnABadLine)
{
    static const std::regex action(R"re("(?!pre3?/)((?:\w+/)+[a-z]\w*)")re");

    const auto testNamed = [](const std::string& name) {
        return FileUtil::read(SOURCE_DIR "/tests/" + name + "_test.cpp");
    };
    const std::string rows = testNamed("failures");
    std::set<std::string> untried;
    for (const auto& file : std::filesystem::directory_iterator(SOURCE_DIR "/src/game/logic")) {
        const std::string text = FileUtil::read(file);
        for (std::sregex_iterator found(text.begin(), text.end(), action), end; found != end; ++found) {
            const std::string path = found->str(1);
            const auto elsewhere = tried_elsewhere.find(path);
            const bool is_tried =
                elsewhere == tried_elsewhere.end()
                    ? rows.find("{\"" + path + "\",") != std::string::npos
                    : elsewhere->second.empty() ||
                          testNamed(elsewhere->second).find("\"game/" + path + "\"") != std::string::npos;
            if (!is_tried) untried.insert(path);
        }
    }
    EXPECT_THAT(untried, testing::IsEmpty()) << "they need a line in failures_test.cpp";
}

/// What outlives the players: of the device, of the way to the servers, and of the screens, which the title makes anew.
/// A row is a file with all that it holds, or one variable of it.
constexpr const char* outliving[] = {
    "Config",
    "Door",
    "Setting",
    "client/plugin/GoogleAnalytics",
    "client/plugin/GooglePlayGames",
    "common/InterDevice",
    "common/InterSwf",
    "common/SoundControl",
    "common/data/ImageResource",
    "common/dl/DLItem",
    "common/dl/DLManager",
    "common/net/Comm",
    "control/GameVarControl",
    "control/SOControl",
    "control/SOManager",
    "data/Changes",
    "data/GameData::myServer",
    "data/GameData::prop",
    "data/OfPlayer",
    "display/Battle/Signs",
    "display/GameView",
    "display/OpenDoor",
    "display/ScreenNews",
    "display/Speeches",
    "display/TutorialLogic::checker",
    "display/TutorialLogic::open_views",
    "logic/LoginServer",
    "logic/PlayerLogic::agreement1",
    "logic/PlayerLogic::agreement2",
    "main/Settings",
};

std::set<std::string> wordsOf(const std::string& text)
{
    static const std::regex word(R"(\w+)");
    return {std::sregex_token_iterator(text.begin(), text.end(), word), {}};
}

/// What is named in an OfPlayer or an OfServer.
std::set<std::string> forgottenIn(const std::string& text)
{
    std::string names;
    for (auto at = text.find("const Of"); at != std::string::npos; at = text.find("const Of", at + 1))
        names += text.substr(at, text.find(')', at) - at) + " ";
    return wordsOf(names);
}

/// The variables that a line defines for the whole run: `tools/format` puts them at the margin, unless they are static.
/// Lists of callbacks aren't meant, for who is on them signs off.
std::set<std::string> variablesIn(std::string line, bool is_header)
{
    static const std::regex note("//.*"), parameters("<[^<>]*>"), scope(R"(\w+::)"),
        value(R"( = ([^,;(]|\([^()]*\))*|\{.*)"),
        other(R"( *(static |inline )*(const(?! [\w:]+\* )|constexpr|using|namespace|struct|class|enum|)"
              R"(Updater|UpdaterOf|Registration)\b.*)"),
        variable(R"( *(?:static |inline |const )*[\w:]+[*&]? ([\w:]+(, [\w:]+)*)(\[\w*\])?;? *)"),
        after_struct(R"(\} (\w+); *)");

    // Other static members are defined outside their class.
    const bool is_static = line.find(is_header ? " static inline " : " static ") != std::string::npos;
    if (line.empty() || (line.front() == ' ' && !is_static)) return {};
    line = std::regex_replace(line, note, "");
    for (std::string last; last != line;) line = std::regex_replace(last = line, parameters, "");
    line = std::regex_replace(line, value, "");
    std::smatch found;
    if (std::regex_match(line, other)) return {};
    if (!std::regex_match(line, found, variable) && !std::regex_match(line, found, after_struct)) return {};
    return wordsOf(std::regex_replace(found.str(1), scope, ""));
}

TEST(House, WhatIsThePlayersIsForgottenWithHim)
{
    std::map<std::string, std::set<std::string>> variables, forgotten; ///< by file, without its extension
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src/game")) {
        const auto extension = file.path().extension();
        if (extension != ".cpp" && extension != ".h") continue;
        const auto name = std::filesystem::relative(file.path(), SOURCE_DIR "/src/game").replace_extension().string();
        std::stringstream text;
        text << std::ifstream(file.path()).rdbuf();
        forgotten[name].merge(forgottenIn(text.str()));
        for (std::string line; std::getline(text, line);) variables[name].merge(variablesIn(line, extension == ".h"));
    }
    const std::set<std::string> rows(std::begin(outliving), std::end(outliving));
    std::set<std::string> unnamed, unused = rows;
    for (const auto& [file, names] : variables)
        for (const std::string& name : names) {
            if (forgotten[file].contains(name)) continue;
            const std::string row = rows.contains(file) ? file : file + "::" + name;
            unused.erase(row);
            if (!rows.contains(row)) unnamed.insert(row);
        }
    EXPECT_THAT(unnamed, testing::IsEmpty())
        << "The next player would find what the last one has left there. Below the definition, say\n"
           "    const OfPlayer kept(NAME);   // or OfServer, where a server tells all players the same\n"
           "What may outlive them goes into the list above this test.";
    EXPECT_THAT(unused, testing::IsEmpty()) << "These rows of the list name nothing that is there.";
}

} // namespace
