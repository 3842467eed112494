/*
 * Turns words into `std::any` values of the types that a caller asks for. Each call of the
 * function returned by `valuesOf()` takes the next word, finds the wanted type in `kinds` and lets
 * the `make` of that entry convert the word. Records are looked up in the game's data during that
 * call, not when the function is created, so the data has to be loaded by then.
 */
#include "Records.h"

#include <cstdlib>
#include <map>
#include <stdexcept>
#include <typeindex>

#include "game/data/AttackData.h"
#include "game/data/Battle.h"
#include "game/data/CReward.h"
#include "game/data/DungeonData.h"
#include "game/data/EquipData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/PvpData.h"
#include "game/display/Slot/CSlotAsset.h"
#include "platform/Theme.h"
#include "platform/TypeName.h"

namespace {

// Returns a pointer to the base class on purpose of the type lookup: `std::any` remembers the
// exact type, and a reader that wants a `shared_ptr<CReward>` can't take out a
// `shared_ptr<CRewardQuest>`.
std::shared_ptr<CReward> rewardOf(const std::string& code)
{
    const auto reward = std::make_shared<CRewardQuest>();
    reward->MakeDataWithCode(code);
    return reward;
}

/// Returns the record at an index, or null if the list is too short.
template <class Record>
std::shared_ptr<Record> at(const std::vector<std::shared_ptr<Record>>& list, int place)
{
    return place < int(list.size()) ? list[place] : nullptr;
}

/// Returns a member of the player's guild, or an invented one if there is none.
std::shared_ptr<GuildMember> memberAt(int place)
{
    // Since a stranger fills the gap, a lookup of guild members doesn't fail in `found()` when the
    // list is too short.
    if (const auto member = at(GuildData::member_list, place)) return member;
    const auto stranger = std::make_shared<GuildMember>();
    stranger->player_name = "SwiftRaven";
    stranger->player_level = 24;
    stranger->grade = GuildMember::Member;
    return stranger;
}

struct Kind {
    // If this is empty too, a missing word leads to an empty `std::any`.
    const char* example; ///< the word to use if the command line has none
    std::function<std::any(const std::string& word)> make;
};

/// Creates an entry for the map `kinds` below. `find` returns the record for a number on the command line.
template <class Record>
std::pair<const std::type_index, Kind> found(const char* example, std::function<std::shared_ptr<Record>(int)> find)
{
    // Holds its own copy of `find`, because it is called long after `found()` has returned.
    const auto make = [find](const std::string& word) {
        // `std::atoi()` returns 0 for a word that isn't a number, so such a word asks for record
        // 0.
        const auto record = find(std::atoi(word.c_str()));
        if (!record) throw std::runtime_error("there is no record " + word);
        return std::any(record);
    };
    // The key includes the constness of the record: `shared_ptr<const HeroModel>` and
    // `shared_ptr<HeroModel>` are different types, and a lookup with the wrong one finds nothing.
    return {typeid(std::shared_ptr<Record>), {example, make}};
}

// For a bool, every word that gets here except "0" means true, even "false". A battle's number
// goes through `std::stoi()`, which throws if the word isn't a number, while a plain int becomes
// 0.
const std::map<std::type_index, Kind> kinds = {
    {typeid(std::string), {"", [](const std::string& word) { return std::any(word); }}},
    {typeid(int), {"1", [](const std::string& word) { return std::any(std::atoi(word.c_str())); }}},
    {typeid(bool), {"", [](const std::string& word) { return std::any(word != "0"); }}},
    {typeid(std::vector<std::string>),
     {"", [](const std::string& word) { return std::any(std::vector<std::string>{word}); }}},
    {typeid(Battle), {"0", [](const std::string& kind) { return std::any(Battle{Battle::Kind(std::stoi(kind))}); }}},
    {typeid(std::shared_ptr<CReward>),
     {"i7*3 g0*500", [](const std::string& code) { return std::any(rewardOf(code)); }}},
    {typeid(std::vector<CSlotAsset::Thing>),
     {"", [](const std::string& code) { return std::any(rewardOf(code)->reward_list); }}},
    {typeid(std::shared_ptr<Picture>),
     {"bg-title", [](const std::string& look) { return std::any(Theme::picture(look, 1280, 720, 1)); }}},
    found<Hero>("111", HeroData::getHero),
    found<const HeroModel>("111", HeroData::getModel),
    found<const ItemModel>("7", ItemData::getModel),
    found<Equip>("1001", EquipData::getEquip),
    found<const SectionModel>("1", AttackData::getSectionModel),
    found<const MarketPvpModel>("0", [](int place) { return at(PvpData::getMarketPvpModelList(1), place); }),
    found<Dungeon>("1", [](int floor) { return DungeonData::getDungeon(floor); }),
    found<Mail>("0", [](int place) { return at(MailData::getMailList(), place); }),
    found<Guild>("0", [](int place) { return at(GuildData::search_list, place); }),
    found<GuildMember>("0", memberAt),
};

} // namespace

ValueMaker valuesOf(std::vector<std::string> words)
{
    // The lambda is mutable because it counts its calls in `place`.
    return [words = std::move(words), place = std::size_t(0)](const std::type_info& wanted) mutable {
        const std::string word = place < words.size() ? words[place] : "";
        // Counts on even if the word is "-" or the type is unknown, so that the third word always
        // belongs to the third argument.
        ++place;
        const auto kind = kinds.find(wanted);
        // A type without an entry can only be left out. Any real word for it is an error.
        if (kind == kinds.end()) {
            if (word.empty() || word == "-") return std::any();
            throw std::runtime_error("\"" + word + "\" can't be converted to a " + typeName(wanted));
        }
        // A missing word for an int becomes "1", but for a string it stays empty and gives no
        // value. A "-" isn't replaced by the example.
        const std::string said = word.empty() ? kind->second.example : word;
        return said.empty() || said == "-" ? std::any() : kind->second.make(said);
    };
}
