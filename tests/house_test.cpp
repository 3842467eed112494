// Rules for the source code, such as which parts may include each other.

#include <gmock/gmock.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <map>
#include <pugixml.hpp>
#include <regex>
#include <set>
#include <string>

#include "Actions.h"
#include "lib/StringUtil.h"
#include "platform/FileUtil.h"

namespace {

/// Returns the `#include` lines in the folder `part` of src/ that name a file of the folder `other`.
std::string includesOf(const std::string& part, const std::string& other)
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
        EXPECT_EQ(includesOf(part, "game/display"), "") << "use game/Ui.h to show something to the player";
}

TEST(House, StoresAndTheNetworkIncludeNoAction)
{
    for (const char* part : {"game/data", "game/common", "game/control"})
        EXPECT_EQ(includesOf(part, "game/logic"), "") << "let the action listen, or use data/Refresh.h";
}

TEST(House, PlatformAndLibraryIncludeNothingOfTheGame)
{
    for (const auto& [part, other] : {std::pair{"platform", "lib"}, {"platform", "game"}, {"lib", "game"}})
        EXPECT_EQ(includesOf(part, other), "")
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

/// The file that tests an action on a bad connection: "forge" means forge_test.cpp, and "" means that no test is
/// needed.
const std::map<std::string, std::string> tested_elsewhere = {
    {"equip/doUpgeadeAuto", "forge"},     {"event/doGetReward", ""},          {"iap/doIap", "purchase"},
    {"item/doGachaEventReward", "gacha"}, {"ostrel/doDelBoard", "editions"},  {"ostrel/doUpdateData", ""},
    {"ostrel/doWriteBoard", "editions"},  {"quest/doCheckComplete", "quest"}, {"quest/doCheckIntro", "quest"},
    {"quest/doCheckReach", "quest"},      {"quest/doCheckReady", "quest"},    {"rune/doComposeCash", "arena"},
    {"town/doSpecialTax", "tax"},
};

/// Finds the actions in the source code: the last part of an action's path begins with a small letter, as in
/// "auth/doRegister". The conquests are left out, because they use another server.
TEST(House, EveryActionIsTestedOnABadConnection)
{
    static const std::regex action(R"re("(?!pre3?/)((?:\w+/)+[a-z]\w*)")re");

    const auto testNamed = [](const std::string& name) {
        return FileUtil::read(SOURCE_DIR "/tests/" + name + "_test.cpp");
    };
    const std::string rows = testNamed("failures");
    std::set<std::string> untested;
    for (const auto& file : std::filesystem::directory_iterator(SOURCE_DIR "/src/game/logic")) {
        const std::string text = FileUtil::read(file);
        for (std::sregex_iterator found(text.begin(), text.end(), action), end; found != end; ++found) {
            const std::string path = found->str(1);
            const auto elsewhere = tested_elsewhere.find(path);
            const bool is_tested =
                elsewhere == tested_elsewhere.end()
                    ? rows.find("{\"" + path + "\",") != std::string::npos
                    : elsewhere->second.empty() ||
                          testNamed(elsewhere->second).find("\"game/" + path + "\"") != std::string::npos;
            if (!is_tested) untested.insert(path);
        }
    }
    EXPECT_THAT(untested, testing::IsEmpty()) << "add them to failures_test.cpp";
}

/// Open pages ask questions by themselves. The local server must not save the game then, see `Actions::Kind`.
TEST(House, LocalServerKnowsTheQuestionsOfTheClient)
{
    static const std::regex question(R"re(\bQuestion\("((?:\w+/)+\w+)")re");
    const std::string marks_as_read = "pvp/ranking/BattleLogList";

    std::set<std::string> unmarked;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src/game")) {
        if (file.path().extension() != ".cpp") continue;
        const std::string text = FileUtil::read(file);
        for (std::sregex_iterator found(text.begin(), text.end(), question), end; found != end; ++found)
            if (const std::string path = found->str(1); Actions::kindOf(path) != Actions::Question)
                unmarked.insert(path);
    }
    EXPECT_THAT(unmarked, testing::ElementsAre(marks_as_read)) << "mark the others as `Actions::Question`";
}

/// If the client misspells a value's name, it reads 0 instead, which can mean "free".
TEST(House, LocalServerSendsTheValuesThatTheClientReads)
{
    static const std::regex name(R"re(Value::get\w+\("(\w+)")re");

    const std::string sent = FileUtil::read(SOURCE_DIR "/local/server/world/device.xml");
    std::set<std::string> missing;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src/game")) {
        if (file.path().extension() != ".cpp") continue;
        const std::string text = FileUtil::read(file);
        for (std::sregex_iterator found(text.begin(), text.end(), name), end; found != end; ++found)
            if (sent.find("key=\"" + found->str(1)) == std::string::npos) missing.insert(found->str(1));
    }
    EXPECT_THAT(missing, testing::ElementsAre("ValuePubEventDesc", "ValueVellocView"))
        << "add the others to device.xml";
}

/// Variables that a new login doesn't reset. They belong to the device, to the connection to the servers, or to the
/// screens. The screens are created again when the player returns to the title page. Each word is the name of a
/// variable, or of a class or source file whose variables are all exempt.
constexpr const char* keep_values =
    "Analytics ArtBuilder Changes Comm Config DLItem DLManager GameData::myServer GameData::prop GameServices GameUi "
    "GameVarControl GameView GoogleAnalytics GooglePlayGames ImageResource InterDefence InterDevice InterSwf "
    "LoginServer PlayerLogic::agreement1 PlayerLogic::agreement2 PlayerScoped SOManager ScreenNews Setting "
    "Settings Signs SoundControl Speeches TickGenerator TutorialLogic::checker Ui";

/// Returns the writable global and static variables of the client, as "class::name" or "file::name".
std::set<std::string> variables()
{
    const std::string build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const std::string command =
        "cd '" + build +
        "/CMakeFiles/client.dir/src/game' && find '" SOURCE_DIR
        R"(/src/game' -name '*.cpp' -printf './%P.o\n' | xargs -d '\n' nm -A --defined-only --format=sysv |
        grep -E '\|\.(bss|data)' | grep -Ev '\.rel\.ro|guard|asan|DW' | c++filt | sed -nE '
            s/^[^:]*:(\w+::\w+)(\[abi:\w+\])? *\|.*/\1/p; t
            s/^.*\/(\w+)\.cpp\.o:([^|]*::)?(\w+)(\[abi:\w+\])? *\|[^|]*\| *[bBdD] .*/\1::\3/p')";
    std::set<std::string> all;
    std::FILE* const output = ::popen(command.c_str(), "r");
    for (char line[1000]; std::fgets(line, sizeof line, output);) all.emplace(line, std::strlen(line) - 1);
    EXPECT_EQ(::pclose(output), 0);
    return all;
}

/// Returns the names of variables that cause no errors when another player logs in: constants, lists of callbacks, and
/// variables that `PlayerScoped` resets.
std::set<std::string> harmless()
{
    static const std::regex name(R"([\w:]+)"),
        declaration(R"(( *static |inline )*(const(?! [\w:]+\* )|constexpr|Updater|UpdaterOf|Registration)\b[^;{]*)");

    std::set<std::string> names;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/src/game")) {
        if (file.path().extension() != ".cpp" && file.path().extension() != ".h") continue;
        const std::string text = FileUtil::read(file) + "\n", scope = file.path().stem().string() + "::";
        std::smatch found;
        for (auto line = text.begin(); line != text.end(); line = std::find(line, text.end(), '\n') + 1) {
            if (!std::regex_search(line, text.end(), found, declaration, std::regex_constants::match_continuous))
                continue;
            for (std::sregex_iterator word(found[0].first, found[0].second, name), end; word != end; ++word)
                names.insert(word->str().find("::") == std::string::npos ? scope + word->str() : word->str());
        }
    }
    return names;
}

TEST(House, NoVariableKeepsDataOfTheLastPlayer)
{
    const std::set<std::string> unaffected = harmless();
    const std::vector<std::string> words = StringUtil::split(keep_values, " ");
    const std::set<std::string> kept(words.begin(), words.end());
    std::set<std::string> unnamed, unused = kept;
    for (const std::string& variable : variables()) {
        if (unaffected.contains(variable)) continue;
        const std::string owner = variable.substr(0, variable.find(':'));
        const std::string& word = kept.contains(owner) ? owner : variable;
        unused.erase(word);
        if (!kept.contains(word)) unnamed.insert(word);
    }
    EXPECT_THAT(unnamed, testing::IsEmpty())
        << "These variables would keep the data of the last player. Below the definition, add\n"
           "    const PlayerScoped of_player(NAME);   // or ServerScoped, for data that all players of a server share\n"
           "Variables that may keep their values go into the list above this test.";
    EXPECT_THAT(unused, testing::IsEmpty()) << "These words of the list name no existing variable.";
}

} // namespace
