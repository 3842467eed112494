#pragma once

#include <string>

/// The mailbox: reading letters, taking what they bring, deleting and writing them.
class MailLogic {
public:
    static void reqMailList();
    static void detailMail(int mail_id); ///< opens it
    static void rewardMail(int mail_id);
    static void deleteMail(int mail_id);
    static void readAllMail();   ///< and takes all that they bring
    static void deleteAllMail(); ///< all that are read
    static void sendMail(const std::string& title, const std::string& receiver, const std::string& msg);
};
