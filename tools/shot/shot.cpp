// Opens any screen by its key without a window, in the game of a player on the local server, and writes what a player
// would see.

#include <SDL.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "game/common/net/Comm.h"
#include "game/control/GameVarControl.h"
#include "game/control/SOControl.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/Effect/Effect.h"
#include "game/display/GameView.h"
#include "game/display/page/top/TitlePage.h"
#include "game/display/popup/Popup.h"
#include "game/logic/LoginServer.h"
#include "game/main/Settings.h"
#include "game/main/sub/GooglePlay.h"
#include "lib/Log.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/Storage.h"
#include "platform/Theme.h"

namespace {

constexpr const char* usage = R"(usage: shot KEY FILE.png [ARGUMENT ...] [OPTIONS]
       shot --all DIR [OPTIONS]
KEY opens a page, popup or effect; "popup:gacha" says which, where a key has two. "title" shows the way in, "stage" what the shipped
game starts with.
ARGUMENTs go to the screen: numbers as numbers, all others as texts.
  --language CODE   one of the 16 languages
  --frame N         waits for the Nth frame (default 24)
  --scale N         pixels to one unit of the 1280 x 720 design (default 1)
  --tap X,Y         taps there before the picture is taken; may be given several times
  --new             as a new player
)";

struct Options {
    std::string key, file, all, language = "en";
    std::vector<std::string> arguments;
    std::vector<Point> taps;
    int frame = 24;
    double scale = 1;
};

Options read(int count, char** words)
{
    Options options;
    std::vector<std::string> plain;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (!word.starts_with("--")) {
            plain.push_back(word);
            continue;
        }
        if (word == "--new") continue; // the server's
        if (i + 1 == count) throw std::runtime_error(usage);
        const std::string value = words[++i];
        if (word == "--all")
            options.all = value;
        else if (word == "--language")
            options.language = value;
        else if (word == "--frame")
            options.frame = std::stoi(value);
        else if (word == "--scale")
            options.scale = std::stod(value);
        else if (word == "--tap")
            options.taps.push_back({std::stod(value), std::stod(value.substr(value.find(',') + 1))});
        else
            throw std::runtime_error(usage);
    }
    if (options.all.empty() && plain.size() < 2) throw std::runtime_error(usage);
    if (options.all.empty()) {
        options.key = plain[0];
        options.file = plain[1];
        options.arguments.assign(plain.begin() + 2, plain.end());
    }
    return options;
}

Arguments argumentsOf(const std::vector<std::string>& words)
{
    Arguments arguments;
    for (const std::string& word : words) {
        const bool is_number = !word.empty() && std::all_of(word.begin(), word.end(), ::isdigit);
        is_number ? arguments.add(std::stoi(word)) : arguments.add(word);
    }
    return arguments;
}

struct Kind {
    const char* name;
    std::vector<std::string> (*keys)();
    void (*open)(const std::string& key, const Arguments& arguments);
};

const Kind kinds[] = {
    {"page", Page::keys, GameView::openPage},
    {"popup", Popup::keys, GameView::openPopup},
    {"effect", Effect::keys, GameView::openEffect},
};

void open(const std::string& name, const Arguments& arguments)
{
    if (name == "stage") return;
    const std::size_t colon = name.find(':');
    const std::string wanted = colon == std::string::npos ? "" : name.substr(0, colon), key = name.substr(colon + 1);
    for (const Kind& kind : kinds) {
        const auto keys = kind.keys();
        if (!wanted.empty() && wanted != kind.name) continue;
        if (std::find(keys.begin(), keys.end(), key) == keys.end()) continue;
        if (key == "volatile_a" || key == "volatile_b") return GameView::openToast(key, arguments);
        if (key == "dialog" || key == "levelup_dialog") return GameView::openDialog(key, arguments);
        return kind.open(key, arguments);
    }
    throw std::runtime_error("no screen is registered as \"" + name + "\"");
}

constexpr double frame = 1000.0 / Stage::frames_per_second;

/// Lets answers come until it is true.
template <class Condition>
void wait(Condition condition)
{
    while (!condition()) {
        Http::wait(1);
        Clock::step(frame);
    }
}

/// A client that has just started, in a storage of its own.
class Client {
public:
    explicit Client(const Options& options)
    {
        Comm::reset();
        Http::reset();
        Stage::reset();
        Clock::reset();
        Stage::start();
        GameVarControl::getSO();
        GameVarControl::toggleLanguage(options.language);
        SOControl::isFirstRun();
        SOControl::reset(); // the first run was before: its terms would stand above everything
        device_ = std::make_unique<GooglePlay>();
    }

    /// Goes into the town.
    static void enter()
    {
        const auto title = Page::get<TitlePage>("title");
        if (!GameData::player) { // an earlier picture may have fetched the records
            wait([] { return !LoginServer::getServerList().empty(); });
            GameView::unloadPopupByKey("select_server");
            title->loginSelectServer(LoginServer::getServerList().front()->id);
            wait([&] { return !title->shown(); });
        }
        GameView::removePageLevel(1);
        GameView::loadPage("bg");
        GameView::loadPage("frame");
    }

private:
    std::unique_ptr<DeviceMain> device_;
};

void shoot(const Options& options, const std::string& key, const std::string& file)
{
    const Client client(options);
    if (key != "stage" && key != "title") {
        Client::enter();
        open(key, argumentsOf(options.arguments));
    }
    const auto frames = [](int count) {
        for (int i = 0; i < count; ++i) {
            Http::wait(2);
            Clock::step(frame);
        }
        if (GameData::player) wait([] { return !Http::active(); });
    };
    frames(options.frame);
    for (const Point& tap : options.taps) {
        Stage::press(tap);
        Stage::release(tap);
        frames(options.frame);
    }
    const auto screen = Screen::memory(options.scale);
    screen->draw(Stage::root());
    screen->savePng(file);
}

constexpr const char* settings_variable = "KORVANTH_SETTINGS";

/// Starts the local server, which starts this program again beside it.
[[noreturn]] void runBesideServer(int count, char** words)
{
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const std::string settings = folder / "shot-settings.json";
    std::vector<std::string> command = {folder / "local-server", "--tests", "--modules", folder / "modules", "--settings",
                                        settings};
    if (std::find(words, words + count, std::string("--new")) != words + count) command.emplace_back("--new");
    command.emplace_back("--");
    command.insert(command.end(), words, words + count);
    std::vector<char*> arguments;
    for (std::string& word : command) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    ::setenv(settings_variable, settings.c_str(), 1);
    ::execv(arguments[0], arguments.data());
    std::perror(arguments[0]);
    std::exit(1);
}

} // namespace

int main(int count, char** words)
{
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    const auto storage = std::filesystem::temp_directory_path() / ("korvanth-shot-" + std::to_string(::getpid()));
    int result = 0;
    try {
        const Options options = read(count, words);
        if (!std::getenv(settings_variable)) runBesideServer(count, words);
        Log::output = {};
        if (options.key != "stage") Settings::load(std::getenv(settings_variable));
        Storage::open(storage);
        Theme::load("game/theme/");
        if (options.all.empty()) {
            shoot(options, options.key, options.file);
        } else {
            std::filesystem::create_directories(options.all);
            const Client registers_the_keys(options);
            for (const Kind& kind : kinds)
                for (const std::string& key : kind.keys())
                    shoot(options, std::string(kind.name) + ":" + key,
                          options.all + "/" + kind.name + "-" + key + ".png");
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        result = 1;
    }
    std::filesystem::remove_all(storage);
    return result;
}
