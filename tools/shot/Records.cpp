#include "Records.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "game/data/Battle.h"
#include "game/data/CReward.h"
#include "game/data/DungeonData.h"
#include "game/data/EquipData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/PvpData.h"
#include "game/data/QuestData.h"
#include "game/display/CDrovutil.h"

namespace {

using Add = void (*)(Arguments& arguments, const std::string& id);

template <class Record>
void add(Arguments& arguments, const std::shared_ptr<Record>& record, const std::string& id)
{
    if (!record) throw std::runtime_error("there is no record " + id);
    arguments.add(record);
}

template <class Record>
void addFromCode(Arguments& arguments, const std::string& code)
{
    add(arguments, std::dynamic_pointer_cast<Record>(CDrovutil::GetObjectWithCode(code)), code);
}

template <class List>
void addOne(Arguments& arguments, const List& list, const std::string& place)
{
    arguments.add(list.at(std::size_t(std::stoi(place))));
}

std::shared_ptr<CReward> rewardOf(const std::string& code)
{
    const auto reward = std::make_shared<CRewardQuest>();
    reward->MakeDataWithCode(code);
    return reward;
}

const std::map<std::string, Add> kinds = {
    {"battle", [](Arguments& to, const std::string& kind) { to.add(Battle{Battle::Kind(std::stoi(kind))}); }},
    {"hero", [](Arguments& to, const std::string& id) { add(to, HeroData::getHero(std::stoi(id)), id); }},
    {"heromodel", [](Arguments& to, const std::string& id) { add(to, HeroData::getModel(std::stoi(id)), id); }},
    {"item", [](Arguments& to, const std::string& id) { addFromCode<Item>(to, "i" + id); }},
    {"itemmodel", [](Arguments& to, const std::string& id) { add(to, ItemData::getModel(std::stoi(id)), id); }},
    {"equip", [](Arguments& to, const std::string& id) { add(to, EquipData::getEquip(std::stoi(id)), id); }},
    {"equipmodel", [](Arguments& to, const std::string& id) { add(to, EquipData::getModel(std::stoi(id)), id); }},
    {"quest", [](Arguments& to, const std::string& place) { addOne(to, QuestData::quest_list, place); }},
    {"floor",
     [](Arguments& to, const std::string& level) { add(to, DungeonData::getDungeon(std::stoi(level)), level); }},
    {"exchange", [](Arguments& to, const std::string& id) { add(to, PvpData::getMarketModel(std::stoi(id)), id); }},
    {"guild", [](Arguments& to, const std::string& place) { addOne(to, GuildData::search_list, place); }},
    {"mail", [](Arguments& to, const std::string& place) { addOne(to, MailData::getMailList(), place); }},
    {"reward", [](Arguments& to, const std::string& code) { to.add(rewardOf(code)); }},
    {"things", [](Arguments& to, const std::string& code) { to.add(rewardOf(code)->reward_list); }},
};

} // namespace

Arguments argumentsOf(const std::vector<std::string>& words)
{
    Arguments arguments;
    for (const std::string& word : words) {
        const std::size_t colon = word.find(':');
        const auto kind = kinds.find(word.substr(0, colon));
        const std::size_t sign = word.starts_with('-');
        const bool is_number =
            word.size() > sign && std::all_of(word.begin() + std::ptrdiff_t(sign), word.end(), ::isdigit);
        if (colon != std::string::npos && kind != kinds.end())
            kind->second(arguments, word.substr(colon + 1));
        else if (word == "-")
            arguments.add(nullptr);
        else
            is_number ? arguments.add(std::stoi(word)) : arguments.add(word);
    }
    return arguments;
}

std::string recordKinds()
{
    std::string names;
    for (const auto& [name, add] : kinds) names += (names.empty() ? "" : ", ") + name;
    return names;
}
