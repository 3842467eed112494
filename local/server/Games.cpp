#include "Games.h"

#include <fcntl.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <pugixml.hpp>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

fs::path numbered(const fs::path& game, const std::string& number)
{
    return game.parent_path() / (game.stem().string() + "-" + number + game.extension().string());
}

/// Prints how the player can return to the previous game. Prints this a second time at exit, because the client's log
/// can hide the first message.
void tell(const std::string& number)
{
    static std::string kept;
    static const auto write = [] { std::fputs(kept.c_str(), stderr); };
    kept = "Your old game is kept: ./play --game " + number + " goes on with it.\n";
    write();
    std::atexit(write);
}

} // namespace

void Games::setAside(const fs::path& game)
{
    if (!fs::exists(game)) return;
    int number = 1;
    while (fs::exists(numbered(game, std::to_string(number)))) ++number;
    fs::rename(game, numbered(game, std::to_string(number)));
    tell(std::to_string(number));
}

int Games::lastPlayer(const fs::path& game)
{
    int last = 0;
    for (const auto& file : fs::directory_iterator(game.parent_path())) {
        if (!file.is_regular_file() || file.path().extension() != game.extension()) continue;
        pugi::xml_document kept;
        kept.load_file(file.path().c_str());
        last = std::max(last, kept.document_element().child("player").attribute("id").as_int());
    }
    return last;
}

void Games::exchange(const fs::path& game, const std::string& number)
{
    const fs::path other = numbered(game, number);
    if (number.find_first_not_of("0123456789") != std::string::npos || !fs::exists(other))
        throw std::runtime_error("there is no game " + number);
    if (!fs::exists(game)) return fs::rename(other, game);
    // The exchange is atomic, so that no game is lost if the program is interrupted.
    if (::renameat2(AT_FDCWD, game.c_str(), AT_FDCWD, other.c_str(), RENAME_EXCHANGE) != 0)
        throw std::runtime_error("the games can't change places: " + game.string() + ", " + other.string());
    tell(number);
}
