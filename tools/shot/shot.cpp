// Opens any screen by its key without a window and writes what a player would see.

#include <SDL.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "game/Setting.h"
#include "game/control/GameVarControl.h"
#include "game/display/Effect/Effect.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/display/popup/Popup.h"
#include "game/main/sub/GooglePlay.h"
#include "lib/Log.h"
#include "platform/Clock.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/Storage.h"
#include "platform/Theme.h"

namespace {

constexpr const char* usage = R"(usage: shot KEY FILE.png [ARGUMENT ...] [OPTIONS]
       shot --all DIR [OPTIONS]
KEY opens a page, popup or effect; "popup:gacha" says which, where a key has two. "stage" shows what the start shows.
ARGUMENTs go to the screen: numbers as numbers, all others as texts.
  --language CODE   one of the 16 languages
  --frame N         waits for the Nth frame (default 24)
  --scale N         pixels to one unit of the 1280 x 720 design (default 1)
  --tap X,Y         taps there before the picture is taken; may be given several times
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

/// A client that has just started, in a storage of its own.
class Client {
public:
    explicit Client(const Options& options)
    {
        Stage::reset();
        Clock::reset();
        Stage::start();
        GameVarControl::getSO();
        GameVarControl::toggleLanguage(options.language);
        device_ = std::make_unique<GooglePlay>();
    }

private:
    std::unique_ptr<DeviceMain> device_;
};

void shoot(const Options& options, const std::string& key, const std::string& file)
{
    const Client client(options);
    open(key, argumentsOf(options.arguments));
    const auto frames = [](int count) { Clock::step(count * 1000.0 / Stage::frames_per_second); };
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

} // namespace

int main(int count, char** words)
{
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    const auto storage = std::filesystem::temp_directory_path() / ("korvanth-shot-" + std::to_string(::getpid()));
    int result = 0;
    try {
        const Options options = read(count, words);
        Log::output = {};
        Setting::IS_SERVICE_ENDED = options.key == "stage";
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
