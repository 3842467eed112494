#pragma once

#include "Reply.h"
#include "World.h"

/// The quests of world/quests.xml, and the player's progress. A `quest` record contains the state and the counts of a
/// step that has begun. Its `qseq` identifies the step.
namespace Quests {

enum State { BeforeIntro = 1, BeforeAccept, Progress, Ready, Complete };

/// Begins the steps that are available now, and returns them.
Records begin(World& world);

void newDay(World& world); ///< resets the quests that are renewed on this day

/// Completes the tutorial quests whose task the player has already done, such as hiring a hero. The server can have
/// missed the task, because it counts only tasks whose request names the quest.
void catchUp(const World& world);

Records open(const World& world); ///< returns the quests that have begun, and whose reward wasn't taken yet
Record find(const World& world, int group_id, int seq);
Record row(const Record& quest);  ///< returns the quest's row in quests.xml
bool isLesson(const Record& row); ///< whether the step is a tutorial quest
std::string rewardOf(const Record& row);

void tell(const Record& quest, Reply::Element answer); ///< adds a complete `quest` element

/// Adds 1 to the count of each quest in `qcodes` that has this goal, and adds these quests to the answer.
void count(World& world, const std::vector<int>& qcodes, const std::string& goal, Reply::Element answer);

} // namespace Quests
