#pragma once

#include <string>

#include "lib/Bean.h"

/// A letter, possibly with an attachment.
struct Mail : Bean<Mail> {
    int id = 0;
    std::string title, sender, summary, detail;
    std::string reward; ///< the attachment, as a reward text such as "i7*3 g0*500"
    int read_chk = 0, is_reward = 0, reward_chk = 0;
    double mail_at = 0;

    bool holdsGift() const { return is_reward == 1 && reward_chk == 0; }

    static constexpr auto nodes =
        fields<&Mail::id, &Mail::title, &Mail::sender, &Mail::summary, &Mail::detail, &Mail::reward, &Mail::read_chk,
               &Mail::is_reward, &Mail::reward_chk, &Mail::mail_at>();
};
