#include "Mail.h"

#include <algorithm>

#include "Calendar.h"
#include "Players.h"
#include "Rivals.h"
#include "Rules.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

constexpr std::size_t summary_bytes = 120;
const std::string post_office = "The Royal Post |";

/// Returns the first line of a letter. Long lines are shortened, without splitting a character.
std::string summaryOf(const std::string& text)
{
    const std::string line = text.substr(0, text.find('\n')), summary = StringUtil::cut(line, summary_bytes);
    return summary == line ? line : summary + "…";
}

Record deliver(World& world, const std::string& sender, const std::string& title, const std::string& text)
{
    int last = 0;
    for (const Record& known : world.all("mail")) last = std::max(last, int(known["id"]));
    const Record mail = world.add("mail");
    mail["id"] = last + 1;
    mail["sender"] = sender;
    mail["title"] = title;
    mail["detail"] = text;
    mail["read_chk"] = mail["reward_chk"] = mail["is_reward"] = 0;
    Calendar::stamp(mail["mail_at"]);
    return mail;
}

/// Deletes old letters that the server has sent, if they were read and their gifts taken. The server sends about five
/// letters each day, and thousands of them would slow down every request.
void forgetReceipts(World& world)
{
    constexpr std::size_t kept = 50;

    Records receipts;
    for (const Record& mail : world.all("mail"))
        if (mail.is("sender", post_office, "read_chk", 1) && !Mail::holdsGift(mail)) receipts.push_back(mail);
    for (std::size_t i = 0; i + kept < receipts.size(); ++i) world.remove(receipts[i]);
}

/// Chooses the text of a simulated player's answer. Prefers texts that aren't in the mailbox.
std::string answerTo(const World& world)
{
    std::vector<std::string> all, others;
    for (const Record& row : Tables::rows("talk")) {
        if (row.node().name() != std::string("letter")) continue;
        all.push_back(row["text"].text());
        if (!world.find("mail", "detail", all.back())) others.push_back(all.back());
    }
    const auto& texts = others.empty() ? all : others;
    return texts[Rules::random(int(texts.size()))];
}

} // namespace

void Mail::send(World& world, const std::string& title, const std::string& text, const std::string& reward)
{
    forgetReceipts(world);
    const Record mail = deliver(world, post_office, title, text);
    mail["summary"] = text;
    mail["reward"] = reward;
    mail["is_reward"] = reward.empty() ? 0 : 1;
    update(world);
}

bool Mail::post(World& world, const std::string& receiver, const std::string& title, const std::string& text)
{
    constexpr int soonest = 60, latest = 300;

    if (World* other = Players::find(world, receiver)) {
        const Record mail = deliver(*other, world.the("player")["name"].text(), title, text);
        mail["summary"] = summaryOf(text);
        update(*other);
        return true;
    }
    const Rival* person = Rivals::named(receiver);
    if (!person) return false;
    const Record answer = world.add("letter_to_come");
    answer["sender"] = person->name;
    answer["title"] = "Re: " + title;
    answer["remain"].countDown(soonest + Rules::random(latest - soonest));
    return true;
}

void Mail::update(World& world)
{
    for (const Record& due : world.all("letter_to_come")) {
        if (due["remain"] > 0) continue;
        const std::string text = answerTo(world);
        deliver(world, due["sender"].text(), due["title"].text(), text)["summary"] = text;
        world.remove(due);
    }
    const Records mails = world.all("mail");
    // Letters in a new account have no time yet. They get the current time.
    for (const Record& mail : mails)
        if (mail["mail_at"].real() == 0) Calendar::stamp(mail["mail_at"]);
    world.the("player")["unread"] =
        int(std::count_if(mails.begin(), mails.end(), [](const Record& mail) { return mail["read_chk"] == 0; }));
}

bool Mail::holdsGift(const Record& mail)
{
    return mail["is_reward"] == 1 && mail["reward_chk"] == 0;
}
