#pragma once

#include <optional>

#include "game/data/bean/Mail.h"
#include "lib/Updater.h"

/// The mailbox, as the last list brought it. `updater` tells of every change.
class MailData {
public:
    static Updater updater;
    static int last_mail; ///< the highest id of this run; deleting mails never lowers it

    static void initList(const Element& answer);
    static void updateList(const Element& answer);
    static std::shared_ptr<Mail> updateOne(const Element& mail, bool silent = false);
    static std::shared_ptr<Mail> deleteOneMail(int id, bool silent = false); ///< null when it wasn't there
    static std::shared_ptr<Mail> deleteOne(const Element& mail, bool silent = false);

    static std::shared_ptr<Mail> getMail(int id);
    static std::vector<std::shared_ptr<Mail>> getMailList(); ///< the newest first
    static int TotalMailCount();
    static int UnReadedCount();
    static int ReadedCount() { return TotalMailCount() - UnReadedCount(); }
};
