#include "World.h"

#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <sstream>
#include <stdexcept>

#include "Tables.h"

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

void World::resume(const std::string& saved)
{
    if (!std::filesystem::exists(saved)) return;
    pugi::xml_document kept;
    if (const auto result = kept.load_file(saved.c_str()); !result) {
        std::fprintf(stderr, "local-server: %s can't be read (%s); a new game begins, the old file is kept beside it\n",
                     saved.c_str(), result.description());
        std::filesystem::rename(saved, saved + ".damaged");
        return;
    }
    for (const auto begun : root_.children()) {
        auto known = kept.document_element().child(begun.name());
        if (!known) kept.document_element().append_copy(begun);
        const bool is_single = begun == root_.child(begun.name()) && !begun.next_sibling(begun.name());
        for (const auto field : begun.attributes())
            if (known && is_single && !known.attribute(field.name())) known.append_copy(field);
    }
    document_.reset(kept);
    root_ = document_.document_element();
}

void World::save(const std::string& file) const
{
    const std::filesystem::path place(file);
    std::error_code error;
    std::filesystem::create_directories(place.parent_path(), error);
    if (document_.save_file((file + ".new").c_str())) std::filesystem::rename(file + ".new", place, error);
    if (error) std::fprintf(stderr, "local-server: the game can't be saved: %s\n", error.message().c_str());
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

void World::set(const std::string& change)
{
    const std::size_t dot = change.find('.'), last = change.rfind('.', change.find('=')), equals = change.find('=');
    if (dot == std::string::npos || equals == std::string::npos)
        throw std::runtime_error("\"" + change + "\" is not like player.vip=3");
    const std::string kind = change.substr(0, dot), field = change.substr(last + 1, equals - last - 1);
    Record record = the(kind.c_str());
    if (last > dot)
        for (const Record& one : all(kind.c_str()))
            if (one.node().first_attribute().value() == change.substr(dot + 1, last - dot - 1)) record = one;
    record[field] = change.substr(equals + 1);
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

void World::remember()
{
    struct Twin {
        const char *kind, *field, *before;
    };
    constexpr Twin twins[] = {{"player", "gold", "org_gold"},
                              {"player", "level", "org_level"},
                              {"item", "count", "org_count"},
                              {"rune", "count", "org_count"},
                              {"hero", "enhance", "org_enhance"},
                              {"equip", "level", "org_level"},
                              {"equip", "enhance_level", "org_enhance_level"}};
    for (const auto& [kind, field, before] : twins)
        for (const Record& record : all(kind)) record[before] = int(record[field]);
}

void World::grow()
{
    const auto levelOf = [](const char* table, const Record& who, int exp) {
        int level = who["level"];
        for (const Record& row : Tables::rows(table))
            if (row["level"] == level && exp >= row["next_exp"] && Tables::find(table, "level", level + 1)) ++level;
        return level;
    };
    const Record player = the("player");
    if (const int level = levelOf("PlayerLevelModelList", player, player["exp"]); level > player["level"]) {
        player["level"] = level;
        player["ap"] = std::max(int(player["ap"]), int(player["ap_max"]));
    }
    player["prev_exp"] = int(Tables::find("PlayerLevelModelList", "level", player["level"] - 1)["next_exp"]);
    player["next_exp"] = int(Tables::find("PlayerLevelModelList", "level", player["level"])["next_exp"]);

    for (const Record& hero : all("hero")) {
        const int grade = Tables::find("HeroModelList", "id", hero["hero_id"])["grade"];
        hero["level"] = levelOf("HeroLevelModelList", hero, hero["exp"]);
        hero["power"] = int((30 + 40 * grade) * (1 + 0.35 * hero["level"]) * (1 + 0.05 * hero["enhance"]));
    }
    for (const Record& piece : all("equip")) {
        const int grade = Tables::find("EquipModelList", "id", piece["equip_id"])["grade"];
        for (const Record& row : Tables::rows("EquipLevelModelList"))
            if (row["grade"] == grade && row["level"] == piece["level"]) piece["sell_cost"] = int(row["sell_cost"]);
        piece["enhance_exp_next"] = 100 * grade * (piece["enhance_level"] + 1);
    }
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
