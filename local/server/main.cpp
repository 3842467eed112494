// Plays the world outside the client: local-server [--new] [--settings FILE] [-- PROGRAM ARGUMENTS]
// Writes the settings with which a client finds it. With a program, it runs that and ends with it.

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <new>
#include <stdexcept>
#include <string>
#include <vector>

#include <nlohmann/json.hpp>

#include "Chat.h"
#include "Editions.h"
#include "Files.h"
#include "Map.h"
#include "Pictures.h"
#include "Server.h"
#include "Tables.h"

namespace {

constexpr const char* usage = R"(usage: local-server [OPTIONS] [-- PROGRAM ARGUMENTS]
  --new               players begin as new ones, without a name
  --world FILE        keeps one player's game, and goes on with it; without it each client begins anew
  --game NUMBER       goes on with a game that was set aside; so is the present one, as by --new
  --set player.vip=3  changes how players begin; may be given several times
  --tests             lets tests spoil answers and read what was asked
  --edition WORD      writes the settings of another edition: ostrel, mirrin, ios, or a store such as naver; broadcaster is
                      ostrel, and the player has a fan clan
  --modules DIR       what can be downloaded, with the key that signed it
  --port NUMBER       default: any free one
  --settings FILE     where to write the client's settings; given several times, each leads to a server of its own
  --draw NAME FILE    only draws a picture of the game, such as hero/zeus
)";

struct Options : Server::Options {
    std::vector<std::string> settings;
    std::string picture, file, edition;
    char** program = nullptr;
};

Options read(char** words)
{
    Options options;
    const auto next = [&] {
        if (!*++words) throw std::runtime_error(usage);
        return std::string(*words);
    };
    while (*++words) {
        const std::string word = *words;
        if (word == "--") {
            options.program = words + 1;
            break;
        }
        if (word == "--new")
            options.account = "new";
        else if (word == "--world")
            options.world = next();
        else if (word == "--game")
            options.game = next();
        else if (word == "--set")
            options.sets.push_back(next());
        else if (word == "--tests")
            options.for_tests = true;
        else if (word == "--edition") {
            options.edition = next();
            if (options.edition == "broadcaster") options.sets.emplace_back("player.broadcasts=1");
        } else if (word == "--modules")
            options.modules = next();
        else if (word == "--port")
            options.port = std::stoi(next());
        else if (word == "--settings")
            options.settings.push_back(next());
        else if (word == "--draw") {
            options.picture = next();
            options.file = next();
        } else
            throw std::runtime_error(usage);
    }
    return options;
}

void writeSettings(const Options& options, const std::string& settings_file, int port)
{
    const std::string address = "http://127.0.0.1:" + std::to_string(port);
    std::string key;
    std::ifstream(options.modules + "/key.txt") >> key;
    nlohmann::json settings = {
        {"IS_SERVICE_ENDED", false},
        {"login_url", address + "/login/"},
        {"dl_list_url", address + "/download/list"},
        {"base_res_url", address + "/resource/"},
        {"PROMOTION_URL", address + "/promotion"},
        {"STORE_URL", address + "/store"},
        {"PLATFORM_URL", address + "/platform"},
        {"MODULE_KEY", key},
        {"CHAT_KEY", chat_key},
        {"restrict_word", "idiot|moron|멍청이|바보|Trottel|Vollpfosten"},
    };
    settings.update(Editions::settings(options.edition));
    std::ofstream(settings_file) << settings.dump(2) << "\n";
}

/// Who went on without memory would keep half a game. The one on the disk is whole.
void endWithoutMemory()
{
    std::fputs("local-server: there is no memory left; the game is kept up to the last action\n", stderr);
    ::_exit(1);
}

void addMap(pugi::xml_node map)
{
    Pictures::addMap(Record(map)["image"].text(), [map] { return drawMap(Record(map)); });
}

/// Starts servers for all settings but the first: what is loaded serves them all. They end with this process.
void startOthers(Options options)
{
    options.port = 0; // the wished one is the first server's
    std::array<int, 2> pipe{};
    if (::pipe(pipe.data()) != 0) throw std::runtime_error("no pipe to wait for the other servers");
    const auto& [ends, open] = pipe;
    for (std::size_t i = 1; i < options.settings.size(); i++) {
        if (::fork() != 0) continue;
        ::prctl(PR_SET_PDEATHSIG, SIGTERM);
        const Server server(options);
        writeSettings(options, options.settings[i], server.port());
        ::close(open);
        while (true) ::pause();
    }
    ::close(open);
    char nothing = 0;
    while (::read(ends, &nothing, 1) > 0) continue; // ends when each has its settings written
    ::close(ends);
}

int runProgram(char** program)
{
    const pid_t child = ::fork();
    if (child == 0) {
        ::prctl(PR_SET_PDEATHSIG, SIGTERM); // it can't do without its server
        ::execvp(*program, program);
        std::perror(*program);
        ::_exit(127);
    }
    std::signal(SIGINT, SIG_IGN); // the program gets it, too, and ends
    int status = 0;
    ::waitpid(child, &status, 0);
    if (WIFEXITED(status)) return WEXITSTATUS(status);
    // Nobody else says it: the window has just gone.
    std::fprintf(stderr, "%s was ended: %s%s\n", *program, ::strsignal(WTERMSIG(status)),
                 WTERMSIG(status) == SIGKILL ? "; the system does that when there is no memory left" : "");
    return 128 + WTERMSIG(status);
}

} // namespace

int main(int, char** words)
{
    std::set_new_handler(endWithoutMemory);
    // With its own functions it would leave out records, and say nothing.
    pugi::set_memory_management_functions(::operator new, ::operator delete);
    try {
        const Options options = read(words);
        Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
        Pictures::load(file("pictures"));
        Pictures::load(file("../modules/defence/theme")); // the monsters, as they walk in battle
        for (const Record& section : Tables::rows("SectionModelList")) addMap(section.node().child("map"));
        pugi::xml_document first_battle;
        first_battle.load_file(file("../../src/game/data/constant/defence/first-battle-map.xml").c_str());
        addMap(first_battle.document_element());
        if (!options.picture.empty()) {
            const std::string extension = options.file.substr(options.file.rfind('.') + 1);
            const auto picture = Pictures::get(options.picture, extension);
            if (!picture) throw std::runtime_error("nobody has drawn " + options.picture);
            std::ofstream(options.file, std::ios::binary) << *picture;
            return 0;
        }

        startOthers(options);
        const Server server(options);
        if (!options.settings.empty()) writeSettings(options, options.settings.front(), server.port());
        if (options.program) return runProgram(options.program);
        std::printf("http://127.0.0.1:%d\n", server.port());
        std::fflush(stdout);
        ::pause();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
