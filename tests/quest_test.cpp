// Quests against the local server.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/logic/QuestLogic.h"

namespace {

class Quests : public OnlineTest {};

TEST_F(Quests, RewardMayFulfilTheNextGoal)
{
    login();
    seen();
    spoil("game/quest/doCheckComplete", "answer", 1, R"(<r>
        <player><id>1</id><name>Rowan</name><level>50</level></player>
        <quest><qseq>900</qseq><group_id>90</group_id><seq>2</seq><seq_state>3</seq_state>
          <cond1>PlayerLevelReach</cond1><cond_type1>Reach</cond_type1><max_count1>50</max_count1></quest></r>)");
    QuestLogic::checkComplete(90, 1);
    EXPECT_TRUE(until([] { return seen().find("quest/doCheckReach?") != std::string::npos; }));
    EXPECT_EQ(GameData::player->level, 50);
}

} // namespace
