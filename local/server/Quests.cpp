#include "Quests.h"

#include "Tables.h"

namespace {

constexpr int steps_of_a_group = 100; ///< a step's key is its group's number and its own: 201

int keyOf(int group_id, int seq)
{
    return group_id * steps_of_a_group + seq;
}

bool isClaimed(const World& world, int qseq)
{
    return world.find("quest", "qseq", qseq).is("seq_state", int(Quests::Complete));
}

bool isDaily(const Record& row)
{
    return row.is("group_type", "Daily");
}

/// A group's steps follow each other, the first one comes `after` a whole group. Daily quests need no order. The
/// lessons of a new player come before all others.
bool hasItsTurn(const World& world, const Record& row)
{
    if (Quests::isLesson(row) != (world.the("player")["tutorial"] == 0)) return false;
    if (row["seq"] > 1) return isDaily(row) || isClaimed(world, keyOf(row["group_id"], row["seq"] - 1));
    for (const Record& earlier : Tables::rows("quests"))
        if (earlier["group_id"] == row["after"] && !isClaimed(world, keyOf(earlier["group_id"], earlier["seq"])))
            return false;
    return true;
}

} // namespace

Records Quests::begin(World& world)
{
    Records begun;
    if (world.the("player")["name"].text().empty()) return begun; // nobody is there yet
    for (const Record& row : Tables::rows("quests")) {
        const int qseq = keyOf(row["group_id"], row["seq"]);
        if (world.find("quest", "qseq", qseq) || !hasItsTurn(world, row)) continue;
        const Record quest = world.add("quest");
        quest["qseq"] = qseq;
        quest["seq_state"] = row.node().child("script") ? BeforeIntro : Progress;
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
    for (const Record& quest : world.all("quest"))
        if (isDaily(row(quest))) world.remove(quest);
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

void Quests::tell(const Record& quest, Reply::Element answer)
{
    Reply::Element told = answer.add("quest");
    told.fill(row(quest));
    told.fill(quest);
    told.set("qcode", quest["qseq"]);
    told.set("group_state", quest.is("seq_state", int(Complete)) ? 2 : 1); // 2 takes it off the player's list
    if (quest["seq_state"] < Progress) told.add(Record(row(quest).node().child("script")));
}

void Quests::count(World& world, const std::vector<int>& qcodes, const std::string& goal, Reply::Element answer)
{
    for (const int qcode : qcodes) {
        const Record quest = world.find("quest", "qseq", qcode, "seq_state", int(Progress)), wanted = row(quest);
        for (const std::string slot : {"1", "2", "3", "4"}) {
            if (!quest || !wanted["cond" + slot].is(goal) || quest["count" + slot] >= wanted["max_count" + slot])
                continue;
            quest["count" + slot] += 1;
            tell(quest, answer);
        }
    }
}
