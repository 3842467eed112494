// The local server: local-server [--new] [--settings FILE] [-- PROGRAM ARGUMENTS]
// Writes the settings that a client needs to connect. If PROGRAM is given, runs it, and exits when PROGRAM has ended.

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <csignal>
#include <cstdio>
#include <cstdlib>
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
#include "Games.h"
#include "Map.h"
#include "Pictures.h"
#include "Server.h"
#include "Tables.h"
#include "World.h"

using local::Server;

namespace {

constexpr const char* usage = R"(usage: local-server [OPTIONS] [-- PROGRAM ARGUMENTS]
  --new               begins a new game with a player who has no name yet; the saved game is set aside
  --world FILE        saves one player's game in FILE and goes on with it; without it, each client begins a new game
  --game NUMBER       goes on with a game that was set aside, and sets the current one aside
  --beginner          the first start begins a new game like --new, and keeps the usual one as game 1
  --set player.vip=3  changes new games; can be given several times
  --tests             lets tests spoil answers and read the requests
  --edition WORD      writes the settings of another edition: ostrel, mirrin, ios, or a store such as naver; broadcaster
                      is ostrel for a player who is a streamer with fans
  --modules DIR       the folder of the modules to download and of the key that signed them
  --port NUMBER       the port; by default, any free one
  --settings FILE     where to write the client's settings; can be given several times, for a server each
  --draw NAME FILE    only draws a picture of the game, such as hero/zeus
)";

struct Options : Server::Options {
    std::vector<std::string> settings;
    std::string picture, file, edition;
    char** program = nullptr;
};

int portFrom(const std::string& word)
{
    const int port = std::atoi(word.c_str());
    if (port < 1 || port > 65535) throw std::runtime_error("there is no port " + word + "; the last one is 65535");
    return port;
}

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
        if (word == "--new" || word == "--beginner") options.account = "new";
        if (word == "--new")
            options.begins = true;
        else if (word == "--beginner")
            options.shows_around = true;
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
            Editions::settings(options.edition); // reports a misspelt word
            if (!options.edition.empty()) Games::command += " --edition " + options.edition;
        } else if (word == "--modules")
            options.modules = next();
        else if (word == "--port")
            options.port = portFrom(next());
        else if (word == "--settings")
            options.settings.push_back(next());
        else if (word == "--draw") {
            options.picture = next();
            options.file = next();
        } else
            throw std::runtime_error(usage);
    }
    if (options.begins && !options.game.empty()) throw std::runtime_error("choose either --new or --game");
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
    std::filesystem::create_directories(std::filesystem::absolute(settings_file).parent_path());
    std::ofstream(settings_file) << settings.dump(2) << "\n";
}

/// Exits immediately, because a game saved without enough memory could be incomplete. The last save on disk is
/// complete.
void endWithoutMemory()
{
    std::fputs("local-server: there is no memory left; the game is kept up to the last action\n", stderr);
    ::_exit(1);
}

void addMap(pugi::xml_node map)
{
    Pictures::addMap(Record(map)["image"].text(), [map] { return drawMap(Record(map)); });
}

/// Starts a server for each settings file except the first. These servers share the loaded data and end with this
/// process.
void startOthers(Options options)
{
    options.port = 0; // the requested port is for the first server
    std::array<int, 2> pipe{};
    if (::pipe(pipe.data()) != 0) throw std::runtime_error("no pipe to wait for the other servers");
    const auto& [ends, open] = pipe;
    for (std::size_t i = 1; i < options.settings.size(); i++) {
        const pid_t other = ::fork();
        if (other < 0) throw std::runtime_error("no process for another server");
        if (other > 0) continue;
        ::prctl(PR_SET_PDEATHSIG, SIGTERM);
        const Server server(options);
        writeSettings(options, options.settings[i], server.port());
        ::close(open);
        while (true) ::pause();
    }
    ::close(open);
    char nothing = 0;
    // Waits until all new servers have written their settings. Each server then closes its copy of `open`, the writing
    // end of the pipe. `read()` returns 0 when all copies are closed.
    while (::read(ends, &nothing, 1) > 0) continue;
    ::close(ends);
}

pid_t child = 0; ///< the process of the program

int runProgram(char** program)
{
    child = ::fork();
    if (child < 0) throw std::runtime_error("no process for " + std::string(*program));
    if (child == 0) {
        ::prctl(PR_SET_PDEATHSIG, SIGTERM); // if the server is killed, the system also ends this child process
        ::execvp(*program, program);
        std::perror(*program);
        ::_exit(127);
    }
    // Ctrl+C sends a signal to both processes. The child process ends. This process ignores the signal, and waits.
    std::signal(SIGINT, SIG_IGN);
    // If the terminal is closed or the computer is shut down, this process still has to save the game.
    for (const int end : {SIGHUP, SIGTERM})
        if (std::signal(end, [](int) { ::kill(child, SIGTERM); }) == SIG_IGN) std::signal(end, SIG_IGN); // by `nohup`
    int status = 0;
    ::waitpid(child, &status, 0);
    if (WIFEXITED(status)) return WEXITSTATUS(status);
    // After a crash, the player only sees the window disappear, so the cause is printed.
    std::fprintf(stderr, "%s was ended: %s%s\n", *program, ::strsignal(WTERMSIG(status)),
                 WTERMSIG(status) == SIGKILL ? "; the system does that when there is no memory left" : "");
    return 128 + WTERMSIG(status);
}

} // namespace

int main(int, char** words)
{
    std::set_new_handler(endWithoutMemory);
    // With its default functions, pugixml would leave out records without an error if there is no memory.
    pugi::set_memory_management_functions(::operator new, ::operator delete);
    try {
        const Options options = read(words);
        Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
        Pictures::load(file("pictures"));
        Pictures::load(file("../modules/defence/theme")); // the monsters
        for (const Record& section : Tables::rows("SectionModelList")) addMap(section.node().child("map"));
        pugi::xml_document first_battle;
        first_battle.load_file(file("../../src/game/data/constant/defence/first-battle-map.xml").c_str());
        addMap(first_battle.document_element());
        if (!options.picture.empty()) {
            const std::string extension = options.file.substr(options.file.rfind('.') + 1);
            const auto picture = Pictures::get(options.picture, extension);
            if (!picture) throw std::runtime_error("there is no picture " + options.picture);
            if (!(std::ofstream(options.file, std::ios::binary) << *picture))
                throw std::runtime_error("the picture can't be saved as " + options.file);
            return 0;
        }

        if (!options.sets.empty()) { // reports errors in the options `--set` now, not at the first login
            World example(options.account);
            for (const std::string& change : options.sets) example.set(change);
        }
        startOthers(options);
        Server server(options);
        if (!options.settings.empty()) writeSettings(options, options.settings.front(), server.port());
        if (options.program) {
            const int result = runProgram(options.program);
            server.finish();
            std::quick_exit(result); // doesn't wait for idle connections, such as those of a browser
        }
        std::printf("http://127.0.0.1:%d\n", server.port());
        std::fflush(stdout);
        ::pause();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
