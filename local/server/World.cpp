#include "World.h"

#include <cstdlib>
#include <ctime>
#include <sstream>
#include <stdexcept>

std::string Query::text(const std::string& name) const
{
    const auto value = values_.find(name);
    return value == values_.end() ? "" : value->second;
}

int Query::number(const std::string& name) const
{
    return std::atoi(text(name).c_str());
}

std::vector<int> Query::numbers(const std::string& name) const
{
    std::vector<int> all;
    for (auto [value, end] = values_.equal_range(name); value != end; ++value)
        all.push_back(std::atoi(value->second.c_str()));
    return all;
}

void Reply::Element::add(const Record& record)
{
    if (record) record.writeInto(node_, language_);
}

void Reply::Element::list(const char* name, const Records& records)
{
    Element list = element(name);
    for (const Record& record : records) list.add(record);
}

void Reply::Element::set(const char* name, const std::string& value)
{
    node_.append_child(name).text().set(value.c_str());
}

void Reply::refuse(const char* code, int type)
{
    auto message = document_.document_element().append_child("message");
    message.append_attribute("type") = type;
    message.text().set(code);
}

std::string Reply::text() const
{
    std::ostringstream text;
    document_.save(text, "", pugi::format_raw);
    return text.str();
}

World::World(const std::string& file)
{
    if (const auto result = document_.load_file(file.c_str()); !result)
        throw std::runtime_error(file + ": " + result.description());
    root_ = document_.document_element();
}

Record World::the(const char* kind) const
{
    const auto known = root_.child(kind);
    return Record(known ? known : pugi::xml_node(root_).append_child(kind));
}

Record World::add(const char* kind)
{
    return Record(root_.append_child(kind));
}

Records World::all(const char* kind) const
{
    Records records;
    for (const auto record : root_.children(kind)) records.emplace_back(record);
    return records;
}

Record World::find(const char* kind, const char* field, int value) const
{
    for (const Record& record : all(kind))
        if (record[field] == value) return record;
    return {};
}

void World::pass()
{
    refill("ap", "ap_max", "ap_update_remain", 300);
    refill("bp", "bp_max", "bp_update_remain", 1800);
    refill("dp", "dp_max", "dp_update_remain", 3600);

    const std::time_t now = std::time(nullptr);
    const std::tm day = *std::localtime(&now);
    the("player")["daily_remain"] = 86400 - (day.tm_hour * 60 + day.tm_min) * 60 - day.tm_sec;
}

void World::refill(const char* points, const char* most, const char* countdown, int seconds)
{
    const Record player = the("player");
    if (player[points] >= player[most]) {
        player[countdown] = 0;
    } else if (player[countdown] == 0) {
        if (player[countdown].text() != "0") player[points] += 1;
        player[countdown].countDown(seconds);
    }
}

void World::countQuests(const std::string& action, const Query& query, Reply& reply)
{
    static const std::multimap<std::string, std::string> codes = {
        {"defence/doDefence", "TryClearDefence"},
        {"defence/doDefenceEnd", "DefenceCompleteCount"},
        {"defence/doDeploy", "DeployTowerCount"},
        {"dungeon/doDungeonBattle", "TryDungeon"},
        {"equip/doUpgrade", "TryEnhanceEquipCount"},
        {"equip/doUpgeadeAuto", "TryEnhanceEquipCount"},
        {"item/doGacha", "GachaCount"},
        {"guild/getReward", "GuildDailyRewardCount"},
        {"hero/doAutoEquip", "AutoEquipCount"},
        {"hero/doRebirth", "HeroRrbirthCount"},
        {"hero/doUpgrade", "TowerUpgradeCount"},
        {"hero/pub/doHire", "HeroHireCount"},
        {"hero/pub/doRareSummon", "HeroPubCount"},
        {"hero/train/doTrain", "HeroTrainCount"},
        {"hero/train/doTrainInstant", "TrainInstantCount"},
        {"hero/train/doTrainInstantAuto", "TrainInstantCount"},
        {"item/doBuy", "CashUseCount"},
        {"item/doCompose", "HeroPieceCount"},
        {"item/doCompose", "EquipPieceCount"},
        {"pvp/ranking/doBattle", "TryRankingPvp"},
        {"quest/doCheckComplete", "CompleteDailyQuestCount"},
        {"raid/doBattle", "RaidBattleCount"},
        {"town/doAttendance", "AttendanceCount"},
        {"town/doNormalTax", "NormalTaxCount"},
    };
    for (const int qcode : query.numbers("quest")) {
        const Record quest = find("quest", "qcode", qcode);
        if (!quest) continue;
        for (const std::string slot : {"1", "2", "3", "4"})
            for (auto [code, end] = codes.equal_range(action); code != end; ++code)
                if (quest["cond" + slot].text() == code->second && quest["count" + slot] < quest["max_count" + slot])
                    quest["count" + slot] += 1;
        reply.add(quest);
    }
}
