/*
 * Reads quest steps and dialogue lines from their elements, and formats the progress of a step's
 * first condition.
 */
#include "game/data/bean/Quest.h"

#include "game/data/QuestReach.h"
#include "lib/StringUtil.h"

void Quest::setData(const Element& quest)
{
    Bean::setData(quest);
    script_xml = StoredElement(quest.child("script")).read().children("l");
}

std::array<Quest::Condition, 4> Quest::conditions() const
{
    // The names and types are references into this quest, so the result must not outlive it.
    return {{{cond1, cond_type1, count1, value1, max_count1},
             {cond2, cond_type2, count2, value2, max_count2},
             {cond3, cond_type3, count3, value3, max_count3},
             {cond4, cond_type4, count4, value4, max_count4}}};
}

std::string Quest::getProgressStr() const
{
    const auto text = [](int count, int of) { return "(" + StringUtil::outOf(count, of) + ")"; };
    if (cond_type1 != "Reach") return text(count1, max_count1);
    // "Reach" conditions don't use `count1`: progress comes from `QuestReach`, as a count or as 0
    // or 1 out of 1.
    const QuestReach reach = QuestReach::of(conditions()[0]);
    if (!reach.known) return "";
    return reach.shows_count ? text(reach.reached, max_count1) : text(reach.met, 1);
}

void QuestDialogLog::setData(const Element& l, int id, int seq)
{
    // "Hello$there" fills both messages; parts after the second are dropped.
    const auto parts = StringUtil::split(l.text(), "$");
    type = l.attribute("t") == "n" ? 1 : 2;
    multi_line = parts.size() > 1 ? 2 : 1;
    msg = parts[0];
    msg2 = parts.size() > 1 ? parts[1] : "";
    quest_id = id;
    quest_seq = seq;
}
