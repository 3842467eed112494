// Rules for the source code, such as which parts may include each other.

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <pugixml.hpp>
#include <regex>
#include <set>
#include <sstream>
#include <string>

#include "platform/FileUtil.h"

namespace {

/// Returns the includes of one part that come from another part.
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

TEST(House, ActionsAndStoresIncludeNoScreen)
{
    for (const char* part : {"game/logic", "game/data", "game/common", "game/control"})
        EXPECT_EQ(taken(part, "game/display"), "") << "use game/Ui.h to show something to the player";
}

TEST(House, StoresAndTheNetworkIncludeNoAction)
{
    for (const char* part : {"game/data", "game/common", "game/control"})
        EXPECT_EQ(taken(part, "game/logic"), "") << "let the action listen, or use data/Refresh.h";
}

TEST(House, PlatformAndLibraryIncludeNothingOfTheGame)
{
    for (const auto& [part, other] : {std::pair{"platform", "lib"}, {"platform", "game"}, {"lib", "game"}})
        EXPECT_EQ(taken(part, other), "")
            << "the platform must not depend on the library or the game, nor the library on the game";
}

/// The game reads only the first of two attributes with the same name.
TEST(House, NoElementHasAnAttributeTwice)
{
    std::string twice;
    for (const char* folder : {SOURCE_DIR "/src", SOURCE_DIR "/local"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (file.path().extension() != ".xml") continue;
            pugi::xml_document document;
            ASSERT_TRUE(document.load_file(file.path().c_str())) << file.path();
            for (const pugi::xpath_node& found : document.select_nodes("//*[@*]"))
                for (const pugi::xml_attribute& attribute : found.node().attributes())
                    if (found.node().attribute(attribute.name()) != attribute)
                        twice += file.path().string() + ": <" + found.node().name() + "> has another " +
                                 attribute.name() + "=\"" + attribute.value() + "\"\n";
        }
    EXPECT_EQ(twice, "");
}

/// Actions whose lost answers are tested in NAME_test.cpp. Those without a name aren't tested: the local server carries
/// them out only at certain hours, by itself, or not at all.
const std::map<std::string, std::string> tried_elsewhere = {
    {"equip/doUpgeadeAuto", "forge"},    {"event/doGetReward", ""},
    {"iap/doIap", "purchase"},           {"item/doGachaEventReward", "gacha"},
    {"ostrel/doDelBoard", "editions"},   {"ostrel/doUpdateData", ""},
    {"ostrel/doWriteBoard", "editions"}, {"quest/doCheckComplete", "quest"},
    {"quest/doCheckIntro", "quest"},     {"quest/doCheckReach", "quest"},
    {"quest/doCheckReady", "quest"},     {"rune/doComposeCash", "arena"},
    {"town/doSpecialTax", ""},
};

/// Actions have paths like "auth/doRegister", questions like "auth/UserLogin". The conquests use another server.
TEST(House, EveryActionIsTestedOnABadConnection)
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
    EXPECT_THAT(untried, testing::IsEmpty()) << "add them to failures_test.cpp";
}

/// Variables that a new login doesn't reset: those of the device, of the connection to the servers, and of the screens,
/// which the title creates anew. A row names a file with all its variables, or a single variable.
constexpr const char* outliving[] = {
    "Config",
    "Ui",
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
    "data/PlayerScoped",
    "display/Battle/Signs",
    "display/GameView",
    "display/GameUi",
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

/// Returns the variables that are registered with a `PlayerScoped` or a `ServerScoped`.
std::set<std::string> forgottenIn(const std::string& text)
{
    std::string names;
    for (auto at = text.find("Scoped "); at != std::string::npos; at = text.find("Scoped ", at + 1))
        names += text.substr(at, text.find(')', at) - at) + " ";
    return wordsOf(names);
}

/// Returns the global and static variables that a line defines. `tools/format` puts global ones at the margin. Lists of
/// callbacks don't count, because their members unregister themselves.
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

TEST(House, NoVariableKeepsDataOfTheLastPlayer)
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
        << "These variables would keep the data of the last player. Below the definition, add\n"
           "    const PlayerScoped kept(NAME);   // or ServerScoped, for data that all players of a server share\n"
           "Variables that may keep their values go into the list above this test.";
    EXPECT_THAT(unused, testing::IsEmpty()) << "These rows of the list name no existing variable.";
}

} // namespace
