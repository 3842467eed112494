#pragma once

#include <optional>

#include "game/data/bean/Mail.h"

class CReward;

/// The mailbox, as the last list brought it.
class MailData {
public:
    static int last_mail; ///< the highest id of this run; deleting mails never lowers it
    static bool is_known; ///< a list has come

    static void updateList(const Element& answer);
    static std::shared_ptr<Mail> updateOne(const Element& mail);
    static std::shared_ptr<Mail> deleteOneMail(int id); ///< null when it wasn't there
    static std::shared_ptr<Mail> deleteOne(const Element& mail);

    static std::shared_ptr<Mail> getMail(int id);
    static std::vector<std::shared_ptr<Mail>> getMailList(); ///< the newest first
    static int TotalMailCount();
    static int UnReadedCount();
    static int ReadedCount() { return TotalMailCount() - UnReadedCount(); }

    static std::shared_ptr<CReward> attachmentOf(const Mail& mail); ///< what is still to be taken
};
