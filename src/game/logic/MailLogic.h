#pragma once

#include <memory>
#include <string>

#include "lib/Then.h"

struct Mail;

/// The actions on the mailbox: reading, deleting and sending letters, and taking their gifts.
class MailLogic {
public:
    static void reqMailList();
    static void refreshMailList(); ///< like `reqMailList()`, but in the background
    static void detailMail(int mail_id, Then<const std::shared_ptr<Mail>&> loaded); ///< loads a letter's text
    static void rewardMail(int mail_id, Then<> taken = {});
    static void deleteMail(int mail_id);
    static void readAllMail();   ///< marks all letters as read and takes their gifts
    static void deleteAllMail(); ///< deletes the letters that were read
    static void sendMail(const std::string& title, const std::string& receiver, const std::string& msg, Then<> refused);
};
