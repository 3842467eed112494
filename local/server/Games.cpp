#include "Games.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <pugixml.hpp>
#include <stdexcept>

#include "Calendar.h"
#include "platform/FileUtil.h"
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

/// Returns when the game was last saved, in seconds since 1970, or 0 if it is new.
double keptAt(const pugi::xml_document& kept)
{
    return kept.document_element().attribute("kept_at").as_double();
}

/// Returns when the game was last played: "last played on 2026-12-28 at 21:14".
std::string playedAt(const fs::path& game)
{
    pugi::xml_document kept;
    kept.load_file(game.c_str());
    if (keptAt(kept) == 0) return "not played yet";
    const std::tm at = Calendar::dateOf(keptAt(kept));
    char text[64];
    std::strftime(text, sizeof text, "last played on %Y-%m-%d at %H:%M", &at);
    return text;
}

/// Prints a message to the player at exit. The client's output could hide an earlier message.
void printAtExit(const std::string& message)
{
    static std::string messages;
    if (messages.empty()) std::at_quick_exit([] { std::fputs(messages.c_str(), stderr); });
    messages += message;
}

std::string messageAboutKept(const fs::path& game, int number)
{
    return "The game of " + playerOf(numbered(game, number)) + " is kept: " + commandFor(number) +
           " goes on with it.\n";
}

} // namespace

int Games::keep(const fs::path& game, const std::string& text)
{
    for (const int known : numbers(game))
        if (FileUtil::read(numbered(game, known)) == text) return known;
    const int number = freeNumber(game);
    return Storage::write(numbered(game, number).filename(), text) ? number : 0;
}

std::set<int> Games::numbers(const fs::path& game)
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

int Games::find(const fs::path& game, const std::string& number)
{
    const std::set<int> known = numbers(game);
    const auto found = std::ranges::find(known, number, [](int each) { return std::to_string(each); });
    if (found != known.end()) return *found;
    std::string message = "there is no game " + number + (known.empty() ? "; no older game is kept" : ", but:");
    for (const int each : known) {
        const fs::path other = numbered(game, each);
        message += "\n  " + commandFor(each) + "  " + playerOf(other) + ", " + playedAt(other);
    }
    throw std::runtime_error(message);
}

void Games::exchange(const fs::path& game, int number)
{
    const fs::path other = numbered(game, number);
    if (!fs::exists(game)) return fs::rename(other, game);
    // Not all file systems can exchange two names at once. If the program is interrupted, both games still have a name.
    const fs::path between = numbered(game, freeNumber(game));
    fs::rename(game, between);
    fs::rename(other, game);
    fs::rename(between, other);
    // Programs that synchronise the folder by the files' ages must copy both.
    std::error_code ignored; // only a file's owner may set its date
    for (const fs::path& file : {game, other}) fs::last_write_time(file, fs::file_time_type::clock::now(), ignored);
    const std::string kept = messageAboutKept(game, number);
    std::fprintf(stderr, "%s goes on with the game of %s.\n%s", command.c_str(), playerOf(game).c_str(), kept.c_str());
    printAtExit(kept);
}

bool Games::keepBoth(const fs::path& game, const std::string& own)
{
    const int number = keep(game, own);
    if (number == 0) return false;
    printAtExit("The game of " + playerOf(game) + " was continued on another computer: " + command +
                " goes on with it.\n" + messageAboutKept(game, number));
    return true;
}
