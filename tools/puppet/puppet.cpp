// Plays the game by commands, without a window, with a local server. Carries out each line of the input and prints the
// result, so that developers can try a screen step by step.

#include <algorithm>
#include <cstdio>
#include <iostream>
#include <map>
#include <stdexcept>

#include "Hands.h"
#include "Restart.h"
#include "game/control/GameVarControl.h"
#include "game/display/GameView.h"
#include "game/display/View.h"
#include "game/display/wordsOn.h"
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
#include "platform/TimeUtil.h"

namespace {

constexpr const char* usage =
    R"(usage: puppet [--home DIR] [--language CODE] [OPTIONS OF THE LOCAL SERVER, such as --new]
  --home DIR  keeps the game in DIR and continues it the next time; a copy of DIR is a saved game
Reads commands from the standard input, one per line:
  tap PART       taps a part, or a point X,Y of the 1280 x 720 design
  type TEXT      types into the focused field
  back           presses the back key
  wait SECONDS   lets game time pass
  guide          does the next step of the tutorial, or fights the battle
  fight          casts all skills at the enemies until the battle is over
  set CHANGE     changes the player's game on the server: player.ap=60. The client shows it after its next login
  list           prints the texts of all screens, from the bottom up, and everything that can be tapped
  shot FILE.png  saves a picture of the screen
)";

std::string home, language = "en";

/// Reads the options of this program. Returns the remaining options, which are for the local server.
std::vector<std::string> read(char** words)
{
    std::vector<std::string> others;
    while (*++words) {
        const std::string word = *words;
        if (word == "--home" && words[1])
            home = std::filesystem::absolute(*++words);
        else if (word == "--language" && words[1])
            language = *++words;
        else
            others.push_back(word);
    }
    if (home.empty()) return others;
    std::filesystem::create_directories(home);
    others.insert(others.end(), {"--world", home + "/world.xml"});
    return others;
}

void sendToServer(const char* what, const std::string& body)
{
    const std::string& login = *Settings::property.login_url;
    Http::post(login.substr(0, login.rfind("/login/")) + "/local/" + what, body, [](const HttpAnswer&) {});
}

/// Lets game time pass, on the server too, and then waits until no request is in flight.
void wait(double seconds)
{
    constexpr double frame = 1.0 / Stage::frames_per_second;
    static const double start = TimeUtil::currTime() - Clock::now();
    sendToServer("clock", std::to_string((start + Clock::now()) / 1000 + seconds));
    for (; seconds > 0 || Http::active() || GameView::getLoadingCount() > 0; seconds -= frame) {
        Http::wait(Http::active() ? 10 : 0);
        Clock::step(frame * 1000);
    }
}

void type(const std::string& text)
{
    if (!Stage::focus()) throw std::runtime_error("no input field has the focus");
    Stage::focus()->typed(text);
}

/// Fights until the battle is over. The first tap chooses a skill and shows a circle around the first enemy. The second
/// tap, on this circle, casts the skill.
void fight()
{
    constexpr double looks_after = 3;
    for (; Hands::find("btn_pause"); wait(looks_after)) {
        for (const char* obstacle : {"btn_go_on", "story"}) // the pause menu and the story stop the battle
            if (Hands::canTap(obstacle)) Hands::tapOn(obstacle);
        for (int i = 0; Hands::find("slot_" + std::to_string(i)); ++i) {
            Hands::tap(Hands::middleOf(*Hands::find("slot_" + std::to_string(i))));
            if (const DisplayObject* reach = Hands::find("reach")) Hands::tap(Hands::middleOf(*reach));
        }
    }
}

std::string inOneLine(std::string words)
{
    std::ranges::replace(words, '\n', ' ');
    return words;
}

void list()
{
    for (const View* view : Hands::shownViews())
        std::cout << "[" << view->key << "] " << inOneLine(wordsOn(*view)) << "\n";
    for (const DisplayObject* target : Hands::targets()) {
        const Point at = Hands::middleOf(*target);
        std::cout << int(at.x) << "," << int(at.y) << "\t" << Hands::nameOf(target) << "\t"
                  << inOneLine(wordsOn(*target)) << "\n";
    }
}

void shoot(const std::string& file)
{
    static const auto screen = Screen::memory(1);
    screen->draw(Stage::root());
    screen->savePng(file);
}

const std::map<std::string, std::function<void(const std::string&)>> commands = {
    {"tap", Hands::tapOn},
    {"type", type},
    {"back", [](const std::string&) { App::events.back(); }},
    {"wait", [](const std::string& seconds) { wait(std::stod(seconds)); }},
    {"guide",
     [](const std::string&) {
         if (Hands::find("btn_pause"))
             fight();
         else
             Hands::followGuide();
     }},
    {"fight", [](const std::string&) { fight(); }},
    {"set", [](const std::string& change) { sendToServer("set", change); }},
    {"list", [](const std::string&) { list(); }},
    {"shot", shoot},
};

void play(const std::filesystem::path& storage)
{
    Storage::open(storage);
    Stage::start();
    GameVarControl::getSO();
    GameVarControl::toggleLanguage(language);
    const GooglePlay device;
    wait(6); // until the title shows its buttons
    for (std::string line; std::cout << "> " << std::flush && std::getline(std::cin, line);) try {
            const std::size_t blank = std::min(line.find(' '), line.size());
            const auto command = commands.find(line.substr(0, blank));
            if (command == commands.end()) throw std::runtime_error(usage);
            command->second(line.substr(std::min(blank + 1, line.size())));
            wait(1);
        } catch (const std::invalid_argument&) { // thrown by `std::stod()` if the line contains an invalid number
            std::cout << usage;
        } catch (const std::exception& error) {
            std::cout << error.what() << "\n";
        }
}

} // namespace

int main(int, char** words)
{
    std::filesystem::path server_folder;
    int result = 0;
    try {
        server_folder = restartWithServer(words, read(words));
        Log::output = {};
        Settings::load(server_folder / "settings.json");
        Theme::load("game/theme/");
        play((home.empty() ? server_folder : std::filesystem::path(home)) / "storage");
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        result = 1;
    }
    std::filesystem::remove_all(server_folder);
    return result;
}
