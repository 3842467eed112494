/*
 * Reads the XML tables into memory, generates further lists from them, and then serves rows to the
 * server and finished answers to clients. `load()` has to run first, and its steps build on each
 * other: the world's tables feed the generated lists, prices and descriptions are written into the
 * rows, and the answers are made at the end from the result. Records are handles to nodes of a
 * table's document, so writing to a row changes the document, too. Lookups by field go through an
 * index that is built when a field is first asked for.
 */
#include "Tables.h"

#include <cmath>
#include <filesystem>
#include <map>
#include <sstream>
#include <stdexcept>
#include <unordered_map>

#include "Depths.h"
#include "Language.h"
#include "Monsters.h"
#include "Names.h"
#include "Places.h"
#include "Skills.h"

namespace {

// The document owns the nodes, while `rows` and `found` just point to them. Whoever adds nodes to
// the document has to call `listRows()` afterwards, or the new rows can't be found.
struct Table {
    pugi::xml_document document;
    Records rows;
    std::map<std::string, std::string> answers; ///< the answers to clients, by language
    /// An index of the rows, by a field and its text.
    std::map<std::string, std::unordered_map<std::string, Records>, std::less<>> found;
};

// A map keeps its elements in place when others are added, so references to a table, as in
// `addPlaces()`, stay valid.
std::map<std::string, Table> tables; ///< all tables, by the names of their files

/// The tables of the defence engine and their files. Clients receive these files, with the strength of the skills from
/// world/skills.xml.
const std::map<std::string, std::string> defence = {{"DefenceTower", "tower"},
                                                    {"DefenceShot", "shot"},
                                                    {"DefenceBullet", "bullet"},
                                                    {"DefenceSkill", "skill"},
                                                    {"DefenceEnemy", "enemy"}};

std::string textOf(const pugi::xml_document& document)
{
    std::ostringstream text;
    document.save(text, "", pugi::format_raw);
    return text.str();
}

// Also empties the index, which would otherwise still show the former rows. Comments in the XML
// are skipped, because they are no rows.
void listRows(Table& table)
{
    table.rows.clear();
    table.found.clear();
    for (const auto row : table.document.document_element().children())
        if (row.type() == pugi::node_element) table.rows.emplace_back(row);
}

// Loading discards the table's former document, so records from an earlier reading must not be
// used afterwards. The attributes of the root are copied to each row that lacks them, and then
// removed from the root, so that they don't remain as fields of the list itself.
void read(Table& table, const std::string& file)
{
    if (const auto result = table.document.load_file(file.c_str()); !result)
        throw std::runtime_error(file + ": " + result.description());
    Names::learn(table.document);
    listRows(table);
    auto list = table.document.document_element();
    for (const auto field : list.attributes())
        for (const Record& row : table.rows)
            if (!row.node().attribute(field.name())) row.node().append_copy(field);
    list.remove_attributes();
}

/// Returns the field `name` of the row. If `name` ends with a percent sign, returns 0.3 as "30%".
std::string numberOf(const pugi::xml_node& row, std::string name)
{
    if (!name.ends_with('%')) return row.child_value(name.c_str());
    name.pop_back();
    // Rounds instead of cutting off, because 100 * 0.29 is slightly less than 29 in floating
    // point. A missing field gives "0%".
    return std::to_string(std::lround(100 * std::atof(row.child_value(name.c_str())))) + "%";
}

/// Replaces placeholders in texts: "{hero_max}" by the value of the field `hero_max` in the same row.
void fillTexts(pugi::xml_node list)
{
    for (const auto row : list.children())
        for (const auto field : row.children()) {
            std::string text = field.text().get();
            for (std::size_t open = 0; (open = text.find('{', open)) != std::string::npos;) {
                // For "{hero_max}" at position 0, the closing brace is at 9, so `length` is 9, the
                // name has 8 characters, and 10 characters are replaced. If the closing brace is
                // missing, the placeholder extends to the end of the text.
                const std::size_t length = std::min(text.find('}', open), text.size()) - open;
                std::string number = numberOf(row, text.substr(open + 1, length - 1));
                // Turkish texts have the percent sign in front: "%30" instead of "30%".
                if (number.ends_with('%') && open > 0 && text[open - 1] == '%') number.pop_back();
                text.replace(open, length + 1, number);
                field.text().set(text.c_str());
            }
        }
}

// Prepares the answers in each language in advance, so that a request costs just a lookup. The
// answers are copies: later changes to the rows don't reach the clients.
void fillAnswers(Table& table)
{
    for (const std::string& language : languages()) {
        pugi::xml_document answer;
        auto list = answer.append_child("response").append_child(table.document.document_element().name());
        Record(table.document.document_element()).fill(list, language);
        fillTexts(list);
        table.answers[language] = textOf(answer);
    }
}

void addPlaces()
{
    Table &sections = tables["SectionModelList"], &stages = tables["StageModelList"];
    Places::add(tables["places"].rows, sections.document.document_element(),
                stages.document.append_child("stage_model_list"));
    listRows(sections);
    listRows(stages);
}

void addFloors()
{
    Table& floors = tables["DungeonModelList"];
    Depths::add(tables["dungeon"].rows, floors.document.append_child("dungeon_model_list"));
    listRows(floors);
}

/// Adds each rune of runes.xml once per level.
void addRunes()
{
    const Records rules = tables["runes"].rows;
    auto list = tables["RuneModelList"].document.append_child("rune_model_list");
    for (const Record& rune : rules)
        for (const Record& strength : rules) {
            // The file mixes two kinds of rows: runes, which have an `id`, and levels, which have
            // a `level`. The loops pair each rune with each level and skip the other pairs.
            if (rune["id"] == 0 || strength["level"] == 0) continue;
            const Record model(list.append_child("rune_model"));
            for (const auto field : rune.node().attributes()) model[field.name()] = field.value();
            const bool is_last = !findIn(rules, "level", strength["level"] + 1);
            // A rune with the id 11 gets the ids 11, 12, 13 and so on for its levels, each with
            // the next one as `next_id`, and 0 at the last level. The ids in runes.xml therefore
            // need gaps at least as large as the number of levels.
            model["id"] = rune["id"] + strength["level"] - 1;
            model["next_id"] = is_last ? 0 : model["id"] + 1;
            for (const char* field : {"level", "value"}) model[field] = strength[field];
        }
    listRows(tables["RuneModelList"]);
}

/// Lists what a reward text contains: "Silver Star | x1, | Hourglass | x4 |" for "i14*1 i6*4". The bars divide the list
/// into parts, which are translated one by one.
std::string namesOf(const std::string& reward)
{
    static const std::map<char, const char*> lists = {
        {'i', "ItemModelList"}, {'r', "RuneModelList"}, {'e', "EquipModelList"}, {'h', "HeroModelList"}};
    std::istringstream things(reward);
    std::string names;
    for (std::string thing; things >> thing;) {
        // In "i14*1", the star is at 3, so the id is "14" and the amount is "1". Letters that are
        // not in `lists`, such as the one for gold, make `at()` throw.
        const std::size_t star = thing.find('*');
        const Record model = findIn(tables[lists.at(thing[0])].rows, "id", thing.substr(1, star - 1));
        names += (names.empty() ? "" : ", | ") + model["name"].text() + " x" + thing.substr(star + 1);
    }
    return names + " |";
}

/// Throws if the chances don't add up to `all`, because some draws would then bring nothing.
void expectChances(const std::string& what, int sum, int all)
{
    if (sum != all) throw std::runtime_error("the chances of " + what + " make " + std::to_string(sum));
}

/// Adds the price of each gacha draw, and its best prizes, to the tables for clients.
void addPrizes(const std::string& world_folder)
{
    read(tables["gacha"], world_folder + "/gacha.xml");
    auto device = tables["device"].document.document_element();
    // Rows with a `key` stand for a draw, and the rows of the same `type` are its prizes. Their
    // chances are in thousandths: 25 means 2.5%.
    for (const Record& star : tables["gacha"].rows) {
        const std::string key = star["key"].text();
        if (key.empty()) continue;
        int chances = 0;
        std::string best;
        for (const Record& prize : tables["gacha"].rows) {
            if (!prize["type"].is(star["type"])) continue;
            chances += prize["chance"];
            if (prize.is("best", "yes")) best += prize["reward"].text() + " ";
        }
        expectChances(key, chances, 1000);
        // `Turn::priceOf()` reads this field, so gacha.xml sets what a missing ticket costs in
        // cash.
        findIn(tables["ItemModelList"].rows, "key", key)["sell_value"] = star["price"];
        const Record value(device.append_child("v"));
        value["key"] = "Value" + key;
        value["type"] = "string";
        value["value"] = best;
    }
    listRows(tables["device"]);
}

} // namespace

// Meant to run once, before the other functions: the generated lists are appended to documents
// that are empty at first.
void Tables::load(const std::string& folder, const std::string& defence_folder, const std::string& world_folder)
{
    for (const auto& entry : std::filesystem::directory_iterator(world_folder))
        if (entry.path().extension() == ".xml") read(tables[entry.path().stem()], entry.path());
    // These lists have no file in `folder`, so they are named here to get answers, too.
    std::vector<std::string> lists{"StageModelList", "RuneModelList", "DungeonModelList"};
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        lists.push_back(entry.path().stem());
        read(tables[lists.back()], entry.path());
    }
    addPlaces();
    addFloors();
    addRunes();
    addPrizes(world_folder);
    int chances = 0;
    for (const Record& card : tables["cards"].rows) chances += card["chance"];
    expectChances("the cards", chances, 100);
    for (const auto& [name, file] : defence) {
        read(tables[name], defence_folder + "/" + file + ".xml");
        if (file == "skill") Skills::strengthen(tables[name].document.document_element().first_child());
        // These tables are sent as they are, without translation. Their single answer is stored as
        // English, which `answer()` falls back to for other languages.
        tables[name].answers["en"] = textOf(tables[name].document);
    }
    for (const char* list : {"LeagueRewardModelList", "RaidRewardModelList"})
        for (const Record& tier : tables[list].rows) tier["reward_desc"] = namesOf(tier["reward"].text());
    Skills::describe(tables["HeroModelList"].document.document_element());
    Monsters::describe(tables["MonsterModelList"].document.document_element());
    for (const std::string& list : lists) fillAnswers(tables[list]);
}

const std::string& Tables::answer(const std::string& path, const std::string& language)
{
    static const std::string none;
    const std::string models = "model/";
    const auto table = path.starts_with(models) ? tables.find(path.substr(models.size())) : tables.end();
    // Tables without prepared answers, such as the one with the gacha chances, look to clients as
    // if they didn't exist.
    if (table == tables.end() || table->second.answers.empty()) return none;
    const auto& answers = table->second.answers;
    const auto own = answers.find(language);
    return own == answers.end() ? answers.at("en") : own->second;
}

const Records& Tables::rows(const std::string& table)
{
    return tables.at(table).rows;
}

// Compares texts, so "07" doesn't match 7. The index of a field is filled at its first use and
// doesn't notice later changes to that field; `listRows()` discards it. An unknown table throws.
const Records& Tables::rowsWith(const std::string& table, const char* field, const std::string& text)
{
    static const Records none;
    Table& the = tables.at(table);
    auto known = the.found.find(std::string_view(field));
    if (known == the.found.end()) {
        known = the.found.try_emplace(field).first;
        for (const Record& row : the.rows) known->second[row[field].text()].push_back(row);
    }
    const auto rows = known->second.find(text);
    return rows == known->second.end() ? none : rows->second;
}

Record Tables::rewardFor(int rank, const std::string& table, const char* field, int value)
{
    // A `rank_end` of -1 leaves the tier open: with `rank_start` 101, it covers the rank 101 and
    // all below it. If tiers overlap, the first one wins.
    for (const Record& tier : rowsWith(table, field, std::to_string(value)))
        if (rank > 0 && rank >= tier["rank_start"] && (rank <= tier["rank_end"] || tier["rank_end"] == -1)) return tier;
    return {};
}

int Tables::value(const char* key)
{
    return find("device", "key", key)["value"];
}

std::vector<std::string> Tables::texts()
{
    std::vector<std::string> texts;
    for (const auto& [name, table] : tables) {
        if (defence.contains(name)) continue;
        // The mark " |" in an attribute or text shows that it needs a translation. Texts that
        // occur several times are returned several times.
        for (const auto& found : table.document.select_nodes("//@*[contains(., ' |')]"))
            texts.push_back(found.attribute().value());
        for (const auto& found : table.document.select_nodes("//text()[contains(., ' |')]"))
            texts.push_back(found.node().value());
    }
    return texts;
}

std::vector<std::string> Tables::pictures()
{
    std::vector<std::string> names;
    for (const auto& [name, table] : tables) {
        if (defence.contains(name)) continue;
        const std::string folder = name == "MonsterModelList" ? "monster/" : "";
        for (const auto& found : table.document.select_nodes("//@image | //@view_image"))
            names.push_back(folder + found.attribute().value());
    }
    return names;
}
