// Plays the game by commands, without a window, beside a local server: each line that it reads is done at once and
// answered, so that who builds a screen can look at it, decide as a player would, and go on.

#include <SDL.h>

#include <cstdio>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>
#include <stdexcept>

#include "Beside.h"
#include "Hands.h"
#include "game/control/GameVarControl.h"
#include "game/display/GameView.h"
#include "game/display/View.h"
#include "game/main/Settings.h"
#include "game/main/sub/GooglePlay.h"
#include "lib/Log.h"
#include "platform/App.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/InputField.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/Storage.h"
#include "platform/Theme.h"

namespace {

constexpr const char* usage =
    R"(usage: puppet [--home DIR] [--new] [--language CODE] [--edition WORD] [--set player.vip=3]
  --home DIR  keeps the game there, and goes on with it; a copy of DIR is a saved game
and then, a line each:
  tap PART      or X,Y in the 1280 x 720 design
  drag X,Y X,Y
  type TEXT     into the field that was tapped
  back          the key
  wait SECONDS  of the game's time
  fight         casts whatever can be cast, where enemies stand, until the battle is over
  guide         taps what the tutorial's arrow points at, or goes on reading
  set CHANGE    of the game on the server: player.ap=60
  shot FILE.png
  list          the screens, what the topmost says, and all that can be tapped
)";

constexpr double frame = 1.0 / Stage::frames_per_second;

struct Options {
    std::string home, language = "en";
    std::vector<std::string> of_server;
};

Options read(char** words)
{
    Options options;
    while (*++words) {
        const std::string word = *words;
        if (word == "--new") {
            options.of_server.push_back(word);
            continue;
        }
        if (!words[1]) throw std::runtime_error(usage);
        const std::string value = *++words;
        if (word == "--home")
            options.home = std::filesystem::absolute(value);
        else if (word == "--language")
            options.language = value;
        else if (word == "--set" || word == "--edition")
            options.of_server.insert(options.of_server.end(), {word, value});
        else
            throw std::runtime_error(usage);
    }
    if (!options.home.empty()) {
        std::filesystem::create_directories(options.home);
        options.of_server.insert(options.of_server.end(), {"--world", options.home + "/world.xml"});
    }
    return options;
}

/// And until all has come that is on its way.
void wait(double seconds)
{
    for (; seconds > 0 || Http::active() || GameView::getLoadingCount() > 0; seconds -= frame) {
        Http::wait(Http::active() ? 10 : 0);
        Clock::step(frame * 1000);
    }
}

Point pointOf(const std::string& words)
{
    const std::size_t comma = words.find(',');
    if (comma == std::string::npos) throw std::runtime_error("no place: " + words);
    return {std::stod(words), std::stod(words.substr(comma + 1))};
}

void tap(const std::string& where)
{
    if (where.find(',') != std::string::npos) return Hands::tap(pointOf(where));
    const DisplayObject* part = Hands::find(where);
    if (!part) throw std::runtime_error("no shown screen has the part " + where);
    if (const std::string thief = Hands::thief(*part); !thief.empty())
        throw std::runtime_error("a tap on " + where + " goes to " + thief);
    Hands::tap(Hands::middleOf(*part));
}

void drag(const std::string& way)
{
    const std::size_t blank = way.find(' ');
    const Point from = pointOf(way), to = pointOf(way.substr(std::min(blank, way.size())));
    Stage::press(from);
    constexpr int steps = 6;
    for (int i = 1; i <= steps; ++i) {
        wait(frame);
        Stage::move({from.x + (to.x - from.x) * i / steps, from.y + (to.y - from.y) * i / steps});
    }
    Stage::release(to);
}

/// A chosen skill shows its reach around the first enemy.
void fight()
{
    constexpr double looks_after = 3;
    while (Hands::find("btn_pause")) {
        if (Hands::canTap("story.text_line")) tap("story.text_line");
        for (int slot = 0; Hands::find("slot_" + std::to_string(slot)); ++slot) {
            const std::string skill = "slot_" + std::to_string(slot);
            if (!Hands::canTap(skill)) continue;
            tap(skill);
            if (const DisplayObject* reach = Hands::find("reach")) Hands::tap(Hands::middleOf(*reach));
        }
        wait(looks_after);
    }
}

std::string textsOf(const DisplayObject& object)
{
    if (!object.visible) return "";
    if (const auto* text = dynamic_cast<const TextField*>(&object)) return text->text() + " ";
    std::string all;
    if (const auto* container = dynamic_cast<const Container*>(&object))
        for (const auto& child : container->children()) all += textsOf(*child);
    return all;
}

void list()
{
    const auto views = Hands::shownViews();
    for (const View* view : views) std::cout << "[" << view->key << "] ";
    std::cout << "\n" << (views.empty() ? "" : textsOf(*views.back())) << "\n";
    for (const DisplayObject* target : Hands::targets()) {
        const Point at = Hands::middleOf(*target);
        std::cout << int(at.x) << "," << int(at.y) << "\t" << Hands::nameOf(target) << "\t"
                  << textsOf(*target).substr(0, 80) << "\n";
    }
}

void change(const std::string& what)
{
    const std::string address = Settings::property.login_url->substr(0, Settings::property.login_url->rfind("/login/"));
    Http::post(address + "/local/set", what, [](const HttpAnswer&) {});
}

void obey(Screen& screen, const std::string& command, const std::string& words)
{
    static const std::map<std::string, std::function<void(const std::string&)>> commands = {
        {"tap", tap},
        {"drag", drag},
        {"type",
         [](const std::string& text) {
             if (!Stage::focus()) throw std::runtime_error("no field takes what is typed");
             Stage::focus()->typed(text);
         }},
        {"back", [](const std::string&) { App::events.back(); }},
        {"wait", [](const std::string& seconds) { wait(std::stod(seconds)); }},
        {"fight", [](const std::string&) { fight(); }},
        {"guide", [](const std::string&) { Hands::find("btn_pause") ? fight() : Hands::followGuide(); }},
        {"set", change},
        {"list", [](const std::string&) { list(); }},
        {"shot",
         [&](const std::string& file) {
             screen.draw(Stage::root());
             screen.savePng(file);
         }},
    };
    const auto found = commands.find(command);
    if (found == commands.end()) throw std::runtime_error(usage);
    found->second(words);
    wait(1);
}

void play(const std::string& language, const std::filesystem::path& storage)
{
    Storage::open(storage);
    Stage::start();
    GameVarControl::getSO();
    GameVarControl::toggleLanguage(language);
    const GooglePlay device;
    const auto screen = Screen::memory(1);
    wait(6); // the title has its buttons
    for (std::string line; std::cout << "> " << std::flush && std::getline(std::cin, line);) try {
            const std::size_t blank = line.find(' ');
            obey(*screen, line.substr(0, blank), blank == std::string::npos ? "" : line.substr(blank + 1));
        } catch (const std::exception& error) {
            std::cout << error.what() << "\n";
        }
}

} // namespace

int main(int, char** words)
{
    for (const char* variable : {"SDL_VIDEODRIVER", "SDL_AUDIODRIVER"}) SDL_setenv(variable, "dummy", 1);
    SDL_setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1); // an interrupt ends it
    try {
        const Options options = read(words);
        const auto beside = besideServer(words, options.of_server);
        Log::output = {};
        Settings::load(beside / "settings.json");
        Theme::load("game/theme/");
        play(options.language,
             options.home.empty() ? beside / "storage" : std::filesystem::path(options.home) / "storage");
        std::filesystem::remove_all(beside);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
