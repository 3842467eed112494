#pragma once

#include "Reply.h"
#include "World.h"

/// The quests of world/quests.xml, and how far a player has come with them. The game holds a record for each step that
/// has begun: its `qseq`, its state and its counts.
namespace Quests {

enum State { BeforeIntro = 1, BeforeAccept, Progress, Ready, Complete };

/// Begins the steps whose turn has come, and returns them.
Records begin(World& world);

void newDay(World& world); ///< takes back what comes again

/// Whoever has done what his lesson asks for, though nobody has counted it, gets on.
void catchUp(const World& world);

Records open(const World& world); ///< that are not claimed
Record find(const World& world, int group_id, int seq);
Record row(const Record& quest);  ///< what quests.xml says of it
bool isLesson(const Record& row); ///< of the tutorial, which ends with the last of them
std::string rewardOf(const Record& row);

void tell(const Record& quest, Reply::Element answer); ///< as `quest`, in whole

/// Counts for those of the quests that have the goal, and tells them.
void count(World& world, const std::vector<int>& qcodes, const std::string& goal, Reply::Element answer);

} // namespace Quests
