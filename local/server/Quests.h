#pragma once

#include "Reply.h"
#include "World.h"

/// The quests of world/quests.xml, and the player's progress. A quest consists of steps, such as "Hire a hero in the
/// temple". A `quest` record contains the player's progress in one step, whose id is `qseq`.
namespace Quests {

enum State { BeforeIntro = 1, BeforeAccept, Progress, Ready, Complete };

/// Begins each step of a quest that the player can do now, such as the first step of a new quest. Returns these steps.
Records begin(World& world);

void newDay(World& world); ///< resets the quests that are renewed on this day

/// Completes the tutorial quests whose task the player has already done, such as hiring a hero.
void catchUp(World& world);

Records open(const World& world); ///< returns the quests that have begun, and whose reward wasn't taken yet
Record find(const World& world, int group_id, int seq);
Record row(const Record& quest);  ///< returns the quest's row in quests.xml
bool isDone(const Record& quest); ///< whether the quest's goals are reached, even if the client hasn't noticed it yet
bool isLesson(const Record& row); ///< whether this row of quests.xml is part of the tutorial
std::string rewardOf(const Record& row);

void write(const Record& quest, Reply::Element answer); ///< adds a complete `quest` element

/// Adds 1 to the count of each quest in `qcodes` that has this goal, and adds these quests to the answer. Each daily
/// quest that is done then counts for the quest "Complete four daily quests".
void count(World& world, const std::vector<int>& qcodes, const std::string& goal, Reply::Element answer);

/// Adds `times` to the counts of all quests that have this goal. For requests that don't name the player's quests.
void count(World& world, const std::string& goal, Reply::Element answer, int times = 1);

} // namespace Quests
