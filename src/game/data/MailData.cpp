/*
 * Stores the player's mails by id and answers questions about them, such as how many are unread.
 * Every received mail also passes through last_mail, which only rises until the next reset. The
 * counts and lists are computed from the stored mails on each call, so they need no upkeep after a
 * change.
 */
#include "game/data/MailData.h"

#include <algorithm>

#include "game/data/CReward.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/bean/Hero.h"

int MailData::last_mail = 0;
bool MailData::is_known = false;

namespace {

Records<&Mail::id> mails;
const PlayerScoped of_player(MailData::last_mail, MailData::is_known, mails);

} // namespace

void MailData::updateList(const Element& answer)
{
    // Set even if the list is empty, so that an empty mailbox differs from one that hasn't been
    // loaded.
    is_known = true;
    mails.replace(answer.child("mail_list").children("mail"));
    // Starts from the old value: if mail 12 was deleted and the new list ends at 9, last_mail
    // stays 12.
    for (const auto& mail : mails.all()) last_mail = std::max(last_mail, mail->id);
}

std::shared_ptr<Mail> MailData::updateOne(const Element& element)
{
    const auto mail = mails.patch(element);
    if (mail) last_mail = std::max(last_mail, mail->id);
    return mail;
}

std::shared_ptr<Mail> MailData::deleteOneMail(int id)
{
    return mails.remove(id);
}

std::shared_ptr<Mail> MailData::deleteOne(const Element& mail)
{
    return deleteOneMail(mail.integer("id"));
}

std::shared_ptr<Mail> MailData::getMail(int id)
{
    return mails.find(id);
}

std::vector<std::shared_ptr<Mail>> MailData::getMailList()
{
    auto list = mails.all();
    std::reverse(list.begin(), list.end());
    return list;
}

int MailData::TotalMailCount()
{
    return int(mails.all().size());
}

int MailData::UnReadedCount()
{
    const auto list = mails.all();
    return int(std::count_if(list.begin(), list.end(), [](const auto& mail) { return mail->read_chk == 0; }));
}

/// Returns the contents of the attachment. Replaces each hero by a `RewardResource`, so that screens show the hero's
/// grade and name.
std::shared_ptr<CReward> MailData::attachmentOf(const Mail& mail)
{
    const auto attachment = std::make_shared<CRewardQuest>();
    // A mail without a gift gives an empty reward, not null.
    if (!mail.holdsGift()) return attachment;
    attachment->MakeDataWithCode(mail.reward);
    for (auto& thing : attachment->reward_list)
        if (const auto hero = std::dynamic_pointer_cast<Hero>(thing))
            thing = std::make_shared<RewardResource>(RewardResource::HeroResource, 1, hero->hero_id);
    return attachment;
}
