/*
 * Converts rewards to gold coins by splitting a text into words and valuing each by its first
 * letter. Items lead back into the same functions: a piece is valued through the whole thing it
 * belongs to, and a package through its content. A package that contained itself would therefore
 * recurse without end.
 */
#include "Worth.h"

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <sstream>

#include "Tables.h"

namespace {

// At this rate, 500 silver are worth 4 gold coins.
constexpr double silver = 1 / 125.0, medal = 0.4, experience = 0;
/// Values of pieces of equipment and of heroes, by grade.
constexpr double equipment[] = {0, 2, 6, 16, 50, 150, 400}, heroes[] = {0, 2, 6, 20, 120, 800, 3000};
/// Values of runes, by level.
constexpr double runes[] = {0, 5, 15, 40, 100, 250, 600, 1500, 3800, 9500, 24000};

double ofItem(const Record& model)
{
    const int piece = model["piece_id"];
    if (model.is("type", "Package")) return Worth::ofContent(model);
    if (piece == 0) return model["sell_value"];
    const char letter = model.is("type", "HeroPiece") ? 'h' : 'e';
    // A piece is worth its share of the finished thing. If a hero of grade 3, worth 20, takes 10
    // pieces, each piece is worth 2.
    return Worth::of(letter + std::to_string(piece) + "*1") / model["compose_cnt"];
}

double ofOne(char letter, int id)
{
    switch (letter) {
    case 'g':
        return silver;
    case 'm':
        return medal;
    case '$':
        return 1;
    case 'i':
        return ofItem(Tables::find("ItemModelList", "id", id));
    case 'r':
        return runes[Tables::find("RuneModelList", "id", id)["level"]];
    case 'h':
        return heroes[Tables::find("HeroModelList", "id", id)["grade"]];
    case 'e':
        return equipment[Tables::find("EquipModelList", "id", id)["grade"]];
    default:
        // Any letter without a case of its own ends here and adds nothing to a sum.
        return experience;
    }
}

} // namespace

double Worth::of(const std::string& reward)
{
    double sum = 0;
    std::istringstream words(reward);
    for (std::string word; words >> word;) {
        char letter = 0;
        int id = 0, count = 0;
        // "i7*3" gives letter i, id 7 and count 3. Without "*" the count stays 0 and the word is
        // worth nothing, except for a hero, which counts once whatever its number.
        std::sscanf(word.c_str(), "%c%d*%d", &letter, &id, &count);
        sum += ofOne(letter, id) * (letter == 'h' ? 1 : count);
    }
    return sum;
}

double Worth::ofOneOf(const std::string& things)
{
    std::istringstream words(things);
    // The divisor is the number of words. An empty text has none, so the lower limit of 1 makes
    // its value 0 instead of dividing by zero.
    return of(things) / std::max(1.0, double(std::distance(std::istream_iterator<std::string>(words), {})));
}

double Worth::ofContent(const Record& package)
{
    double sum = of(package["holds"].text());
    // The chance is in percent: things worth 8 on average with a chance of 25 add 2.
    for (const Record& gift : Tables::rows("PackageModelList"))
        if (gift["item_id"].is(package["id"])) sum += ofOneOf(gift["one_of"].text()) * gift["chance"] / 100;
    return sum;
}

double Worth::ofDraw(const Record& ticket)
{
    double sum = 0;
    // Here the chance is per thousand, not percent: a prize worth 40 with a chance of 50 adds 2.
    for (const Record& prize : Tables::rows("gacha"))
        if (prize["type"].is(ticket["type"])) sum += of(prize["reward"].text()) * prize["chance"] / 1000;
    return sum;
}
