#include "Mail.h"

#include <algorithm>

void Mail::send(World& world, const std::string& title, const std::string& text, const std::string& reward)
{
    int last = 0;
    for (const Record& known : world.all("mail")) last = std::max(last, int(known["id"]));
    const Record mail = world.add("mail");
    mail["id"] = last + 1;
    mail["title"] = mail["summary"] = title;
    mail["sender"] = "The Royal Post | 왕실 우체국";
    mail["detail"] = text;
    mail["reward"] = reward;
    mail["read_chk"] = mail["reward_chk"] = 0;
    mail["is_reward"] = reward.empty() ? 0 : 1;
    mail["mail_at"] = int(secondsNow());
    world.the("player")["unread"] += 1;
}
