/*
 * Logs in once more and compares the answer with the data that the client holds. Both sides are
 * turned into sets of text lines by the same `describe()` overloads, so only fields printed there
 * are compared, and a changed value appears twice, once for each side. The answer is parsed into
 * separate objects, which leaves the client's data as it was.
 */
#include "StateComparison.h"

#include <algorithm>
#include <set>

#include "game/common/net/Comm.h"
#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/Records.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"

namespace {

using Lines = std::set<std::string>; ///< what a player owns, one thing per line

// The label "item: id, count" with the numbers 7 and 3 gives "item: id, count 7 3". The line break
// at the end lets `missing()` join lines without a separator.
template <class Numbers>
std::string line(const std::string& what, const Numbers& numbers)
{
    std::string text = what;
    for (const int number : numbers) text += " " + std::to_string(number);
    return text + "\n";
}

// The numbers must stay in the order of the label. What the label calls silver is the member
// `gold`, and its gold is `cash`.
std::string describe(const Player& player)
{
    return line("player: silver, gold, medals, level, experience, vip, its experience, won, lost",
                std::array{player.gold, player.cash, player.medal, player.level, player.exp, player.vip, player.vip_exp,
                           player.win, player.lose});
}
std::string describe(const PlayerPvp& pvp)
{
    return line("squad:", pvp.squad());
}
std::string describe(const Hero& hero)
{
    return line("hero: id, level, enhancements, tower levels, training",
                std::array{hero.hero_id, hero.level, hero.enhance, hero.sub_type1, hero.sub_type2, hero.train_type});
}
// A count of 0 gives an empty text, which `missing()` skips. A used-up item that one side still
// lists therefore equals one that the other side has dropped.
std::string describe(const Item& item)
{
    return item.count > 0 ? line("item: id, count", std::array{item.item_id, item.count}) : "";
}
std::string describe(const Rune& rune)
{
    return rune.count > 0 ? line("rune: id, count, worn", std::array{rune.rune_id, rune.count, rune.equiped}) : "";
}
std::string describe(const Equip& piece)
{
    return line("equipment: id, model, level, evolved, hero",
                std::array{piece.id, piece.equip_id, piece.level, piece.enhance_level, piece.hero_id});
}
// The heroes keep the order of `heroes()`, so the same heroes in a different order count as a
// difference.
std::string describe(const Section& section)
{
    return line("heroes in section " + std::to_string(section.section_id) + ":", section.heroes());
}

// Equal lines merge in the set, so duplicates of a record go unnoticed if they read the same. The
// list must not contain null.
template <class Record>
void addAll(Lines& lines, const std::vector<std::shared_ptr<Record>>& records)
{
    for (const auto& record : records) lines.insert(describe(*record));
}

// For the kind "hero", reads the `hero` elements inside `hero_list`.
template <class Record>
std::vector<std::shared_ptr<Record>> recordsOf(const Element& game, const std::string& kind)
{
    return makeList<Record>(game.child((kind + "_list").c_str()).children(kind.c_str()));
}

Lines serverState(const Element& game)
{
    Player player;
    player.setData(game.child("player"));
    PlayerPvp pvp;
    pvp.setData(game.child("player_pvp"));
    Lines lines{describe(player), describe(pvp)};
    addAll(lines, recordsOf<Hero>(game, "hero"));
    addAll(lines, recordsOf<Item>(game, "item"));
    addAll(lines, recordsOf<Equip>(game, "equip"));
    addAll(lines, recordsOf<Rune>(game, "rune"));
    addAll(lines, recordsOf<Section>(game, "section"));
    return lines;
}

Lines clientState(const Element& game)
{
    Lines lines{describe(*GameData::player), describe(GameData::player_pvp)};
    addAll(lines, HeroData::getHeroList());
    addAll(lines, ItemData::getItemList());
    addAll(lines, EquipData::getAllEquipList());
    addAll(lines, PvpData::getRuneList());
    // Goes by the sections in the server's answer. One that the client doesn't know adds no line
    // here and is then reported as something that only the server has.
    for (const auto& section : recordsOf<Section>(game, "section"))
        if (const auto known = AttackData::getSection(section->section_id)) lines.insert(describe(*known));
    return lines;
}

// Returns the lines of `in` that `from` lacks, each after the prefix `whose`. If `from` has A and
// `in` has A and B, only B is returned.
std::string missing(const Lines& from, const Lines& in, const char* whose)
{
    std::string all;
    for (const std::string& each : in)
        if (!from.contains(each) && !each.empty()) all += whose + each;
    return all;
}

} // namespace

void findDifferences(std::function<void(const std::string& differences)> callback)
{
    // A `Question` would store the answer before the comparison.
    const auto request = std::make_shared<Request>();
    request->page = "auth/UserLogin";
    request->kind = Request::Kind::AsksAlone;
    request->is_covered = false;
    request->ended = [callback = std::move(callback)](Outcome outcome, const Element& game) {
        // Asks again with the same callback until an answer arrives, so the callback isn't called
        // for a lost request.
        if (outcome == Outcome::Lost) return findDifferences(callback);
        const Lines has = serverState(game), shows = clientState(game);
        // If the client shows level 5 and the server has level 6, the whole player line appears
        // twice: first with 5 as shown by the game, then with 6 from the server.
        callback(missing(has, shows, "  the game shows  ") + missing(shows, has, "  the server has  "));
    };
    const ClientProperty& own = GameData::prop;
    request->setGet({{"uid1", own.uid1}, {"uid2", own.uid2}, {"provider", own.provider}, {"locale", L::l}});
    Comm::send(request); // also while the retry popup is open, unlike `Comm::request()`
}
