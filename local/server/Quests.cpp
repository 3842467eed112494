#include "Quests.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>

#include "Mail.h"
#include "Raids.h"
#include "Tables.h"

namespace {

constexpr int steps_of_a_group = 100; ///< a step's key is group * 100 + step: 201 is the first step of group 2
constexpr const char* slots[] = {"1", "2", "3", "4"};
constexpr const char* ends_of_seasons[] = {"Until the end of March. |", "Until the end of June. |",
                                           "Until the end of September. |", "Until the end of December. |"};

int keyOf(int group_id, int seq)
{
    return group_id * steps_of_a_group + seq;
}

bool isClaimed(const World& world, int qseq)
{
    return world.find("quest", "qseq", qseq).is("seq_state", int(Quests::Complete));
}

bool isOfSeason(const Record& row)
{
    return row.is("group_type", "Event2");
}

/// Returns the number of the season, a quarter of a year, that contains the month `ahead` months from now.
int seasonIn(int ahead)
{
    constexpr int months_of_a_season = 3;

    const std::tm today = dateNow();
    return (today.tm_year * 12 + today.tm_mon + ahead) / months_of_a_season;
}

/// Returns the number of the day, week or season for quests that are renewed that often. For other quests, returns 0.
/// Quests that begin in the last month of a season belong to the next one, so that the player has enough time.
int roundOf(const Record& row)
{
    // `monday` makes weeks begin on Monday, because day 0 (1 January 1970) was a Thursday.
    constexpr int day = 24 * 3600, monday = 3;

    const int days = int((secondsNow() + double(dateNow().tm_gmtoff)) / day);
    if (row.is("group_type", "Daily")) return days;
    if (row.is("group_type", "Event")) return (days + monday) / 7;
    return isOfSeason(row) ? seasonIn(1) : 0;
}

bool isRenewed(const Record& row)
{
    return roundOf(row) > 0;
}

/// Whether the player can begin this step of a quest. Most steps begin only after the previous step is finished. The
/// field `after` names another quest that must be finished before the first step.
bool hasItsTurn(const World& world, const Record& row)
{
    const Record player = world.the("player");
    if (Quests::isLesson(row) != (player["tutorial"] == 0) || player["level"] < row["from_level"]) return false;
    if (row.is("direct_link", "BOSS") && Raids::restToday()) return false;
    if (row["seq"] > 1) return isRenewed(row) || isClaimed(world, keyOf(row["group_id"], row["seq"] - 1));
    for (const Record& earlier : Tables::rows("quests"))
        if (earlier["group_id"] == int(row["after"]) && !isClaimed(world, keyOf(earlier["group_id"], earlier["seq"])))
            return false;
    return true;
}

/// Functions that return whether the player has already done the task of a tutorial quest. They exist only for tasks
/// that can't be done twice. The keys are the values of the field `tutorial`.
const std::map<std::string, std::function<bool(const World&)>> is_done = {
    {"hire", [](const World& world) { return world.all("hero").size() > World("new").all("hero").size(); }},
    {"towera", [](const World& world) { return world.the("section")["h3"] > 0; }},
    {"towerb", [](const World& world) { return world.the("section")["h4"] > 0; }},
    {"equippiece", [](const World& world) { return world.find("item", "item_id", 2011)["count"] < 10; }},
    {"heropiece", [](const World& world) { return world.find("item", "item_id", 1407)["count"] < 10; }},
    {"towerupgrade",
     [](const World& world) {
         const Records heroes = world.all("hero");
         return std::ranges::any_of(heroes,
                                    [](const Record& hero) { return hero["sub_type1"] > 1 || hero["sub_type2"] > 1; });
     }},
};

} // namespace

Records Quests::begin(World& world)
{
    Records begun;
    if (world.the("player")["name"].text().empty()) return begun; // the player hasn't chosen a name yet
    std::set<int> known;
    for (const Record& quest : world.all("quest")) known.insert(quest["qseq"]);
    for (const Record& row : Tables::rows("quests")) {
        const int qseq = keyOf(row["group_id"], row["seq"]);
        if (known.contains(qseq) || !hasItsTurn(world, row)) continue;
        const Record quest = world.add("quest");
        quest["qseq"] = qseq;
        quest["seq_state"] = row.node().child("script") ? BeforeIntro : Progress;
        quest["round"] = roundOf(row);
        begun.push_back(quest);
    }
    return begun;
}

bool Quests::isLesson(const Record& row)
{
    return row.is("group_type", "Tutorial");
}

void Quests::newDay(World& world)
{
    for (const Record& quest : world.all("quest")) {
        const Record known = row(quest);
        const bool goes_on = quest["round"] == roundOf(known) || (isOfSeason(known) && quest["round"] == seasonIn(0));
        if (goes_on && !known.is("group_type", "Daily")) continue;
        if (known && !quest.is("seq_state", int(Complete)) && isDone(quest))
            Mail::send(world, known["name"].text(), "You had earned this. |", rewardOf(known));
        world.remove(quest);
    }
}

bool Quests::isDone(const Record& quest)
{
    const Record wanted = row(quest);
    return quest["seq_state"] > Progress || std::ranges::all_of(slots, [&](const std::string& slot) {
               return quest["count" + slot] >= wanted["max_count" + slot];
           });
}

std::string Quests::rewardOf(const Record& row)
{
    return row["reward"].text() + " " + row["basic_reward"].text();
}

void Quests::catchUp(World& world)
{
    for (const Record& quest : open(world)) {
        const Record lesson = row(quest);
        const auto done = is_done.find(lesson["tutorial"].text());
        if (done != is_done.end() && done->second(world)) quest["count1"] = lesson["max_count1"];
    }
}

Records Quests::open(const World& world)
{
    Records open = world.all("quest");
    std::erase_if(open, [](const Record& quest) { return quest.is("seq_state", int(Complete)) || !row(quest); });
    return open;
}

Record Quests::find(const World& world, int group_id, int seq)
{
    return world.find("quest", "qseq", keyOf(group_id, seq));
}

Record Quests::row(const Record& quest)
{
    return Tables::find("quests", "group_id", quest["qseq"] / steps_of_a_group, "seq",
                        quest["qseq"] % steps_of_a_group);
}

void Quests::write(const Record& quest, Reply::Element answer)
{
    const Record known = row(quest);
    Reply::Element element = answer.add("quest");
    element.fill(known);
    element.fill(quest);
    if (isOfSeason(known)) {
        pugi::xml_document document;
        const Record dated(document.append_child("quest"));
        dated["desc"] = known["desc"].text() + " " + ends_of_seasons[quest["round"] % std::size(ends_of_seasons)];
        element.fill(dated);
    }
    element.set("qcode", quest["qseq"]);
    // With the state 2, the quest disappears from the player's list.
    element.set("group_state", quest.is("seq_state", int(Complete)) ? 2 : 1);
    if (quest["seq_state"] < Progress) element.add(Record(known.node().child("script")));
}

void Quests::count(World& world, const std::vector<int>& qcodes, const std::string& goal, Reply::Element answer)
{
    for (const int qcode : qcodes) {
        const Record quest = world.find("quest", "qseq", qcode, "seq_state", int(Progress)), wanted = row(quest);
        for (const std::string slot : slots) {
            if (!quest || !wanted["cond" + slot].is(goal) || quest["count" + slot] >= wanted["max_count" + slot])
                continue;
            quest["count" + slot] += 1;
            write(quest, answer);
            if (wanted.is("group_type", "Daily") && isDone(quest)) count(world, "CompleteDailyQuestCount", answer);
        }
    }
}

void Quests::count(World& world, const std::string& goal, Reply::Element answer, int times)
{
    std::vector<int> qcodes;
    for (const Record& quest : open(world)) qcodes.push_back(quest["qseq"]);
    for (int i = 0; i < times; ++i) count(world, qcodes, goal, answer);
}
