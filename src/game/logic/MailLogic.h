#pragma once

#include <memory>
#include <string>

#include "lib/Then.h"

struct Mail;

/// The mailbox: reading letters, taking what they bring, deleting and writing them.
class MailLogic {
public:
    static void reqMailList();
    static void detailMail(int mail_id, Then<const std::shared_ptr<Mail>&> loaded); ///< with what it says
    static void rewardMail(int mail_id, Then<> taken = {});
    static void deleteMail(int mail_id);
    static void readAllMail();   ///< and takes all that they bring
    static void deleteAllMail(); ///< all that are read
    static void sendMail(const std::string& title, const std::string& receiver, const std::string& msg, Then<> refused);
};
