// The mailbox: letters from the game, which bring rewards, and from other players.

#include "Mail.h"
#include "Actions.h"
#include "Players.h"

namespace {

void take(Turn& turn, const Record& mail)
{
    mail["reward_chk"] = mail["read_chk"] = 1;
    turn.store(mail["reward"].text());
}

void answerAll(Turn& turn)
{
    turn.answer("mail_list", turn.world.all("mail"));
}

const Actions mails{
    {"mail/MailList", Actions::Question, answerAll},
    {"mail/MailInfo",
     [](Turn& turn) {
         const Record mail = turn.the("mail");
         mail["read_chk"] = 1;
         turn.answer(mail);
     }},
    {"mail/doGetReward",
     [](Turn& turn) {
         const Record mail = turn.the("mail");
         turn.need(mail["is_reward"] == 1, "no_reward");
         turn.need(Mail::holdsGift(mail), "already_get_reward");
         take(turn, mail);
         turn.answer(mail);
     }},
    {"mail/doReadAll",
     [](Turn& turn) {
         int count = 0;
         for (const Record& mail : turn.world.all("mail")) {
             if (mail["read_chk"] == 1 && !Mail::holdsGift(mail)) continue;
             ++count;
             mail["read_chk"] = 1;
             if (Mail::holdsGift(mail)) take(turn, mail);
         }
         turn.answer("read_count", count);
         answerAll(turn);
     }},
    {"mail/doDelOne",
     [](Turn& turn) {
         const Record mail = turn.the("mail");
         turn.need(!Mail::holdsGift(mail), "no_delete_mail");
         turn.answer("mail_id", mail["id"]);
         turn.remove(mail);
     }},
    {"mail/doDelAll",
     [](Turn& turn) {
         Reply::Element deleted = turn.answer().the("delete_list");
         for (const Record& mail : turn.world.all("mail")) {
             if (mail["read_chk"] == 0 || Mail::holdsGift(mail)) continue;
             deleted.add("id").say(mail["id"].text());
             turn.remove(mail);
         }
         answerAll(turn);
     }},
    {"mail/doSendMail",
     [](Turn& turn) {
         constexpr std::size_t longest = 4000;

         const std::string receiver = turn.name("receiver"), title = turn.text("title"), text = turn.text("msg");
         turn.need(!title.empty() && !text.empty() && title.size() + text.size() <= longest, "invalid_access");
         turn.need(!Players::isCalled(turn.world, receiver), "no_send_self");
         turn.need(Mail::post(turn.world, receiver, title, text), "no_user_exist");
     }},
};

} // namespace
