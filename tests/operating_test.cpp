// The log names typical mistakes of people who run their own server.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/common/net/Comm.h"
#include "game/data/GameData.h"
#include "game/data/QuestData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/logic/Action.h"
#include "game/logic/QuestLogic.h"
#include "platform/Http.h"

namespace {

class Operating : public OnlineTest {};

TEST_F(Operating, MistakesAreLogged)
{
    const std::string list = downloads() + "\r\nSound\tSound.module\t1\tswf\r\nBattle Battle.module 1 swf\r\n";
    struct Mistake {
        const char* path;
        std::string answer, reason;
    };
    for (const auto& [path, answer, reason] : {
             Mistake{"login/Login", "<r/>", "no server_list\thttp://127.0.0.1:"},
             {"download/list", list, "ignored a line without tabs: line\t3"},
             {"download/list", "Sound\tSound.module\t1\tswf\nBattle\tBattle.module\t1\tswf",
              "Sound\tSound.module\t1\tswfBattle.module"},
             {"game/model/HeroModelList", "<r><hero_model_list><hero/></hero_model_list></r>",
              "no hero_model in hero_model_list"},
         }) {
        Http::reset(); // drops the requests of the last start
        logged();
        spoil(path, "answer", 1, answer);
        start();
        EXPECT_TRUE(until([&, reason = reason] {
            if (canTap("btn_connect")) tap("btn_connect");
            return hasLogged(reason);
        })) << reason;
    }
}

TEST_F(Operating, ListWithWindowsLineEndsIsRead)
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); })); // the first start has loaded the module, too
    newRequests();
    startWithList(downloads() + "\r\nSound\tSound.module\tnew\tswf\r\n");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    EXPECT_THAT(newRequests(), testing::HasSubstr("download/Sound.module"));
}

TEST_F(Operating, AnswersToActionsAreLogged)
{
    login();
    for (const auto& [answer, reason] :
         {std::pair{"<r/>", "the answer contains no elements"},
          {"<error>unknown</error>", "the answer contains no elements"},
          {"<r><message>no_reward</message></r>", "without type is no refusal: no_reward"},
          {"<r><message type='2'>no_reward</message></r>", "refused: no_reward"},
          {"<r><rewarded><item><item_id>1</item_id></item></rewarded></r>", "knows nothing in it\t<rewarded><item>"},
          {"<r><rewarded><item_list><item><item_id>9999</item_id></item></item_list></rewarded></r>", "9999"}}) {
        spoil("game/item/doSell", "answer", 1, answer);
        Action("item/doSell").with("item_id", 2).with("count", 1).hidingRefusals().send();
        EXPECT_TRUE(until([&, reason = reason] { return hasLogged(reason); })) << answer;
    }
    Comm::initChat("");
    Comm::requestChat("", {});
    EXPECT_TRUE(hasLogged("no chat_url"));
}

/// The first server of an operator answers all questions with `<r/>`, except the login.
TEST_F(Operating, ActionsWorkOneByOne)
{
    login();
    spoil("game/player/PlayerInfo", "answer", 99, "<r/>");
    newRequests();
    for (int sold = 1; sold <= 2; ++sold) {
        spoil("game/item/doSell", "answer", 1, "<r><item><item_id>2</item_id><count>1</count></item></r>");
        Action("item/doSell").with("item_id", 2).with("count", 1).send();
        EXPECT_TRUE(untilAsked("doSell")) << sold;
        waitForCover();
    }
    EXPECT_FALSE(GameView::chkPopupDup("connect"));
}

TEST_F(Operating, TutorialWithoutQuestsIsLogged)
{
    login();
    ASSERT_FALSE(QuestData::quest_list.empty());
    spoil("game/quest/QuestList", "answer", 2, "<r/>");
    QuestLogic::loadQuestList(false);
    EXPECT_TRUE(until([] { return QuestData::quest_list.empty(); }));
    EXPECT_FALSE(hasLogged("has no quests"));
    GameData::player->tutorial = 0;
    QuestLogic::loadQuestList(false);
    EXPECT_TRUE(until([&] { return hasLogged("has no quests"); }));
}

TEST(Addresses, AreLoggedWithoutSecrets)
{
    for (const auto& [address, logged] : {std::pair{"https://a.org/game/Login?uid1=7#x", "https://a.org/game/Login"},
                                          {"https://me:secret@a.org:80/a@b.png", "https://a.org:80/a@b.png"},
                                          {"http://http://a.org/game/", "http://http://a.org/game/"},
                                          {"me:secret@a.org?b", "a.org"},
                                          {"", ""}})
        EXPECT_EQ(Http::withoutSecrets(address), logged);
}

} // namespace
