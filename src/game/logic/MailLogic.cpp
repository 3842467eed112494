/*
 * Carries out the mailbox actions on the game server and words their results. Requests about one
 * letter go through about(), and those about the whole mailbox through aboutAll(), which also
 * replaces the stored list. Whatever a message needs from the time before the request, such as a
 * gift's description or the number of read letters, is captured before sending. When an action on
 * existing letters is refused, reqMailList() loads the list again.
 */
#include "game/logic/MailLogic.h"

#include <algorithm>

#include "game/Ui.h"
#include "game/data/CReward.h"
#include "game/data/MailData.h"
#include "game/logic/Action.h"
#include "lib/L.h"

namespace {

const UpdateOptions holds_mailbox{.replaces = {"mail_list"}};

/// Creates an action on a letter. The server refuses if the letter was deleted on another device; then the list is
/// reloaded.
Action about(const char* path, int mail_id)
{
    return Action(path).with("mail_id", mail_id).whenRefused(&MailLogic::reqMailList);
}

// Adds what the requests about the whole mailbox have in common. deleteAllMail() depends on the
// replaced list, because it counts the read letters again afterwards.
Action aboutAll(Action request)
{
    return request.with("last_mail", MailData::last_mail).storing(holds_mailbox);
}

/// Tells the player what a letter has brought. If the storage contains some of it, a second message tells so.
void tellTaken(const std::string& what, const Gains& gains)
{
    // Worked out now, because the function below runs after the first message, when the gains may
    // no longer exist.
    const bool is_stored =
        std::ranges::any_of(gains.reward->reward_list, [](const auto& thing) { return isStored(*thing); });
    ui().tell(L::g("UI_MAIL_LOGIC_TEXT_MSG_GET", what), *gains.all(), [is_stored] {
        if (is_stored) ui().tell(L::g("UI_MAIL_LOGIC_TEXT_MSG_GO_TO_INVEN"));
    });
}

/// Returns the message after "delete all". The server keeps letters with gifts that weren't taken.
std::string describeDeleted(int deleted, int read)
{
    if (deleted == 0) return L::g("UI_POPUP_READ_POST_TEXT_SIMPLE_POPUP_RECEIVE_FIRST");
    const std::string done = L::g("UI_MAIL_LOGIC_TEXT_MSG_DELETE_ALL", deleted);
    // If 5 letters were read and 3 deleted, the second sentence explains the remaining 2. If all 5
    // were deleted, the first is enough.
    return deleted == read ? done : done + "<br>" + L::g("UI_MAIL_LOGIC_TEXT_MSG_GET_PRE_ITEM");
}

} // namespace

void MailLogic::reqMailList()
{
    aboutAll(Question("mail/MailList")).send();
}

void MailLogic::refreshMailList()
{
    aboutAll(Question("mail/MailList").inBackground()).send();
}

void MailLogic::detailMail(int mail_id, Then<const std::shared_ptr<Mail>&> loaded)
{
    about("mail/MailInfo", mail_id).send([mail_id, loaded = std::move(loaded)] {
        // The letter is looked up again by its id after the answer. If it is gone, the callback
        // isn't called.
        if (const auto mail = MailData::getMail(mail_id)) loaded(mail);
    });
}

void MailLogic::rewardMail(int mail_id, Then<> taken)
{
    const auto mail = MailData::getMail(mail_id);
    // Described before sending, because the letter may have changed or disappeared by the time the
    // answer arrives.
    const std::string what = mail ? inWords(*MailData::attachmentOf(*mail)) : "";
    about("mail/doGetReward", mail_id).send([what, taken = std::move(taken)](const Answer& answer) {
        // Runs before the message, so that a popup which it closes is gone when the message opens.
        taken();
        tellTaken(what, answer.gains);
    });
}

void MailLogic::deleteMail(int mail_id)
{
    // Deleting twice does no harm, so a lost answer leads to another try. The answer doesn't
    // replace the list here, so the letter is removed from MailData by hand.
    about("mail/doDelOne", mail_id).ifLost(Retry::UntilRefused).send([mail_id] { MailData::deleteOneMail(mail_id); });
}

void MailLogic::readAllMail()
{
    aboutAll(Action("mail/doReadAll")).whenRefused(&MailLogic::reqMailList).send([](const Answer& answer) {
        ui().tell(L::g("UI_MAIL_LOGIC_TEXT_MSG_ALL_READ_GET_REWARD", answer.integer("read_count")),
                  *answer.gains.all());
    });
}

void MailLogic::deleteAllMail()
{
    Action action = aboutAll(Action("mail/doDelAll"));
    const auto read = action.stateBefore(MailData::ReadedCount);
    action.whenRefused(&MailLogic::reqMailList).send([read] {
        // With 5 read letters before and 2 after, 3 were deleted.
        ui().tell(describeDeleted(*read - MailData::ReadedCount(), *read));
    });
}

void MailLogic::sendMail(const std::string& title, const std::string& receiver, const std::string& msg, Then<> refused)
{
    // Repeating this request blindly could deliver the letter twice, hence the different policy
    // for a lost answer.
    Action("mail/doSendMail")
        .with("receiver", receiver)
        .with("title", title)
        .with("msg", msg)
        .ifLost(Retry::IfAgreed)
        .whenRefused(std::move(refused))
        .send([] { ui().toast(L::g("UI_MAIL_LOGIC_TEXT_MSG_SUCCESS_SEND")); });
}
