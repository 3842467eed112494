#pragma once

#include <optional>

#include "game/data/bean/Mail.h"

class CReward;

/// The player's mailbox.
class MailData {
public:
    static int last_mail; ///< the highest mail id received since the login, even if that mail was deleted
    static bool is_known; ///< whether the list of mails has been loaded

    static void updateList(const Element& answer);
    static std::shared_ptr<Mail> updateOne(const Element& mail);
    static std::shared_ptr<Mail> deleteOneMail(int id); ///< null if there was no such mail
    static std::shared_ptr<Mail> deleteOne(const Element& mail);

    static std::shared_ptr<Mail> getMail(int id);
    static std::vector<std::shared_ptr<Mail>> getMailList(); ///< the newest first
    static int TotalMailCount();
    static int UnReadedCount();
    static int ReadedCount() { return TotalMailCount() - UnReadedCount(); }

    /// Returns the gifts that the player hasn't taken yet.
    static std::shared_ptr<CReward> attachmentOf(const Mail& mail);
};
