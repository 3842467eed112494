// The mailbox: gifts, and letters between players.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/PostReadPopup.h"
#include "game/logic/MailLogic.h"
#include "platform/InputField.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

/// A mailbox with two letters: the newest gives advice, the other contains silver and hourglasses.
class Mails : public OnlineTest {
protected:
    // Each test starts logged in, with the mailbox page loaded and no cover over it, so a test
    // body can tap rows and buttons at once.
    Mails()
    {
        login();
        GameView::loadPage("post");
        waitForCover();
    }

    // Tests compare this count with one taken earlier, so they don't depend on how many the player
    // starts with.
    static int hourglasses() { return ItemData::getItemCountByKey("Accelerate"); }

    // The tap has to give the field the focus, because the text goes to whatever Stage::focus()
    // returns. A failed ASSERT_NE leaves only this helper, not the test that called it.
    void type(const std::string& field, const std::string& text)
    {
        tap(field);
        ASSERT_NE(Stage::focus(), nullptr) << field;
        Stage::focus()->typed(text);
    }

    // Must be called while btn_write can be tapped. The texts are typed exactly as given,
    // including outer spaces, and the resulting message or page is left on screen for the caller
    // to check.
    void write(const std::string& receiver, const std::string& title, const std::string& words)
    {
        tap("btn_write");
        type("text_to", receiver);
        type("text_title", title);
        type("text_desc", words);
        tap("btn_send");
        waitForCover();
    }
};

TEST_F(Mails, GiftIsCollectedOnceAndBeforeDeleting)
{
    useLocalFeatures();
    // Both balances are read before anything is collected, since the checks below expect exact
    // differences: 5000 silver and 2 hourglasses.
    const int silver = GameData::player->gold, glasses = hourglasses();
    EXPECT_EQ(text("text_count_0"), "2");
    tap("row_1");
    ASSERT_TRUE(untilShown("post_read"));
    EXPECT_EQ(text("text_name"), "Silver x5,000, Hourglass x2");
    EXPECT_EQ(GameData::player->unread, 1) << "the letter must count as read";
    tap("instSlot.instSlot_0");
    receive("");
    EXPECT_TRUE(Hands::find("instTrunk")) << "an answer must not close the tooltip";
    tapUnchecked("instTrunk");

    // The gift is still attached, so even a confirmed deletion is refused and the letter stays
    // open for the steps below.
    tap("btn_delete");
    tap("btn_ok");
    EXPECT_THAT(text("text_message"), HasSubstr("Collect what is attached first"));
    tap("btn_ok");

    // The spoiling must be set up before the tap that sends the request. A gift paid again on the
    // retry would show as silver + 10000.
    spoil("game/mail/doGetReward", "lost");
    tap("btn_acquire");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("connect"));
    tap("btn_ok");
    waitForCover();
    EXPECT_THAT(text("text_message"), HasSubstr("Silver x5,000"));
    tap("btn_ok");
    tap("btn_ok");
    EXPECT_EQ(GameData::player->gold, silver + 5000) << "after a lost answer, the gift must be paid once";
    EXPECT_EQ(hourglasses(), glasses + 2);
    EXPECT_FALSE(canTap("btn_acquire"));
    // The button can no longer be tapped, so the logic is called directly to get a second request
    // out.
    MailLogic::rewardMail(1); // simulates another device, which doesn't know yet that the reward was collected
    waitForCover();
    EXPECT_EQ(text("text_message"), "You have already collected this reward.");
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(GameData::player->gold, silver + 5000);

    // The same two taps that were refused above now succeed, because nothing is attached any more:
    // the letter closes and one of the two remains.
    tap("btn_delete");
    tap("btn_ok");
    waitForCover();
    EXPECT_THAT(shown(), Not(Contains("post_read")));
    EXPECT_EQ(text("text_count_1"), "1");
}

TEST_F(Mails, LeadToTheStorageOnlyForItems)
{
    // A hero alone must not bring up the "simple" popup after the reward message is confirmed,
    // while 9 pieces of item 6 must, even with 500 gold beside them.
    for (const auto& [gift, is_stored] :
         {std::pair("<hero_list><hero><hero_id>104</hero_id></hero></hero_list>", false),
          {"<item_list><item><item_id>6</item_id><count>9</count></item></item_list><gold>500</gold>", true}}) {
        // The prepared answer decides what was rewarded, so both rounds can use letter 1 whatever
        // is really attached to it.
        spoil("game/mail/doGetReward", "answer", 1, "<r><rewarded>" + std::string(gift) + "</rewarded></r>");
        MailLogic::rewardMail(1);
        waitForCover();
        tap("btn_ok");
        EXPECT_EQ(shown().back() == "simple", is_stored) << gift;
    }
}

TEST_F(Mails, AllCanBeCollectedAndDeletedTogether)
{
    const int silver = GameData::player->gold;
    tap("row_0"); // this letter has no gift
    ASSERT_TRUE(untilShown("post_read"));
    EXPECT_FALSE(canTap("btn_acquire"));
    tap("btn_close");
    // Letter 1 is opened and closed without collecting, which leaves a letter that is read but
    // still holds its gift.
    MailLogic::detailMail(1, [](const auto& mail) { Popup::open<PostReadPopup>(mail); });
    ASSERT_TRUE(untilShown("post_read"));
    tap("btn_close");
    set("mail.1.read_chk=1");
    // Deleting from the list removes just the letter without a gift, so the count falls from 2 to
    // 1.
    tap("btn_delete");
    tap("btn_ok");
    waitForCover();
    EXPECT_THAT(text("text_message"), HasSubstr("still hold gifts"));
    EXPECT_EQ(MailData::TotalMailCount(), 1);
    tap("btn_ok");

    tap("btn_readall"); // also collects the gift of a letter that was already read
    waitForCover();
    tap("btn_ok");
    EXPECT_EQ(GameData::player->gold, silver + 5000);
    EXPECT_EQ(GameData::player->unread, 0);
    tap("btn_readall");
    EXPECT_EQ(text("text_message"), "You have read all your letters.");
    tap("btn_ok");
    // With its gift collected, the last letter can go too, and the count falls from 1 to 0.
    tap("btn_delete");
    tap("btn_ok");
    waitForCover();
    tap("btn_ok");
    EXPECT_EQ(MailData::TotalMailCount(), 0);
    EXPECT_TRUE(canTap("btn_write"));
    EXPECT_THAT(text("lbl_text_no_post"), HasSubstr("empty"));
}

TEST_F(Mails, DeletedLetterReloadsTheList)
{
    // Both answers are prepared before the tap: the first refuses to open the letter, the second
    // is the empty list fetched once the message is confirmed.
    spoil("game/mail/MailInfo", "answer", 1, "<response><message type='2'>invalid_owner</message></response>");
    spoil("game/mail/MailList", "answer", 1, "<response><mail_list/></response>");
    tap("row_0");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(MailData::TotalMailCount(), 0);
}

TEST_F(Mails, LetterNeedsAReceiverAndText)
{
    tap("btn_write");
    // The order matters, as it is the order in which empty fields are reported. Round one
    // complains about the receiver and then fills it, so round two gets as far as the title, and
    // round three to the text.
    const std::pair<const char*, const char*> fields[] = {
        {"text_to", "Whom is your letter for"}, {"text_title", "title"}, {"text_desc", "still empty"}};
    for (const auto& [field, request] : fields) {
        tap("btn_send");
        EXPECT_THAT(text("text_message"), HasSubstr(request));
        tap("btn_ok");
        // The receiver becomes "text_to ", which no player is called, so the complete letter is
        // still refused. The trailing space shows later that the input was kept unchanged.
        type(field, std::string(field) + " ");
    }
    tap("btn_send");
    waitForCover();
    EXPECT_EQ(text("text_message"), "There is no player of that name.");
    tap("btn_ok");
    for (const auto& [field, request] : fields)
        EXPECT_EQ(text(field), std::string(field) + " ") << "what was written must stay";
    tap("btn_close");

    // The space after the name must not hide that the receiver is the player.
    write("ardent ", "I", "me");
    EXPECT_EQ(text("text_message"), "You can't send a letter to yourself.");
}

/// Simulated players of the local server answer letters. The answer appears while the page is open. Special characters
/// in a letter are shown as plain text.
TEST_F(Mails, SimulatedPlayersAnswerLetters)
{
    const int before = MailData::TotalMailCount();
    write(" SwiftFox", "@12 <b>Hi</b> | there", "One\nTwo");
    EXPECT_THAT(shown(), Contains("volatile_b"));
    set("letter_to_come.SwiftFox.remain=0");
    // The answer arrives without any tap, so the test polls until the count has grown by one.
    ASSERT_TRUE(until([&] { return MailData::TotalMailCount() == before + 1; }));
    // The count comes from MailData, but the checks below read the page, which needs a moment to
    // show the new row.
    seconds(0.1);
    // The title is checked in two pieces, on either side of the "|", so the test doesn't fix how
    // that character is shown.
    EXPECT_THAT(text("row_0.text_title"), HasSubstr("@12 <b>Hi</b>"));
    EXPECT_THAT(text("row_0.text_title"), HasSubstr("there"));
}

} // namespace
