#include "Games.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <pugixml.hpp>
#include <set>
#include <stdexcept>

#include "platform/Storage.h"

namespace fs = std::filesystem;

namespace {

fs::path numbered(const fs::path& game, int number)
{
    return game.parent_path() / (game.stem().string() + "-" + std::to_string(number) + game.extension().string());
}

/// Returns the first number that no older game has.
int freeNumber(const fs::path& game)
{
    int number = 1;
    while (fs::exists(numbered(game, number))) ++number;
    return number;
}

std::set<int> numbers(const fs::path& game)
{
    const std::string start = game.stem().string() + "-";
    std::set<int> found;
    for (const auto& file : fs::directory_iterator(game.parent_path())) {
        const std::string name = file.path().filename();
        const int number = name.starts_with(start) ? std::atoi(name.c_str() + start.size()) : 0;
        if (file.path() == numbered(game, number)) found.insert(number);
    }
    return found;
}

pugi::xml_node readPlayer(const fs::path& game, pugi::xml_document& kept)
{
    kept.load_file(game.c_str());
    return kept.document_element().child("player");
}

/// Returns the player's name and level: "Rowan (level 12)".
std::string playerOf(const fs::path& game)
{
    pugi::xml_document kept;
    const auto player = readPlayer(game, kept);
    const std::string name = player.attribute("name").value();
    return (name.empty() ? "a new player" : name) + " (level " + player.attribute("level").as_string("1") + ")";
}

std::string commandFor(int number)
{
    return Games::command + " --game " + std::to_string(number);
}

/// Prints a message to the player. Prints it a second time at exit, because the client's output can hide the first one.
void tell(const std::string& message)
{
    static std::string told;
    if (told.empty()) std::atexit([] { std::fputs(told.c_str(), stderr); });
    told += message + "\n";
    std::fprintf(stderr, "%s\n", message.c_str());
}

void tellKept(const fs::path& game, int number)
{
    tell("The game of " + playerOf(numbered(game, number)) + " is kept: " + commandFor(number) + " goes on with it.");
}

} // namespace

void Games::setAside(const fs::path& game)
{
    if (!fs::exists(game)) return;
    const int number = freeNumber(game);
    fs::rename(game, numbered(game, number));
    tellKept(game, number);
}

int Games::lastPlayer(const fs::path& game)
{
    int last = 0;
    for (const auto& file : fs::directory_iterator(game.parent_path())) {
        if (!file.is_regular_file() || file.path().extension() != game.extension()) continue;
        pugi::xml_document kept;
        last = std::max(last, readPlayer(file, kept).attribute("id").as_int());
    }
    return last;
}

void Games::exchange(const fs::path& game, const std::string& number)
{
    const std::set<int> known = numbers(game);
    const auto found = std::ranges::find(known, number, [](int each) { return std::to_string(each); });
    if (found == known.end()) {
        std::string message = "there is no game " + number + (known.empty() ? "; no older game is kept" : ", but:");
        for (const int each : known) message += "\n  " + commandFor(each) + "  " + playerOf(numbered(game, each));
        throw std::runtime_error(message);
    }
    const fs::path other = numbered(game, *found);
    if (!fs::exists(game)) return fs::rename(other, game);
    // Not all file systems can exchange two names at once. If the program is interrupted, both games still have a name.
    const fs::path between = numbered(game, freeNumber(game));
    fs::rename(game, between);
    fs::rename(other, game);
    fs::rename(between, other);
    tell(command + " goes on with the game of " + playerOf(game) + ".");
    tellKept(game, *found);
}

bool Games::continues(const std::string& found, const std::string& own)
{
    pugi::xml_document later, earlier;
    if (!later.load_string(found.c_str()) || !earlier.load_string(own.c_str())) return false;
    const std::string history = later.document_element().attribute("continues").value(),
                      time = earlier.document_element().attribute("kept_at").value();
    return !time.empty() && history.find(time) != std::string::npos;
}

bool Games::keepBoth(const fs::path& game, const std::string& own)
{
    const int number = freeNumber(game);
    if (!Storage::write(numbered(game, number).filename(), own)) return false;
    tell("The game of " + playerOf(game) + " was continued on another computer: " + command + " goes on with it.");
    tellKept(game, number);
    return true;
}
