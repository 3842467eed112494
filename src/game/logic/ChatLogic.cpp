#include "game/logic/ChatLogic.h"

#include <algorithm>
#include <array>
#include <deque>

#include "game/Config.h"
#include "game/common/net/Comm.h"
#include "game/control/MessageControl.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/bean/ChatLog.h"
#include "game/data/bean/Player.h"
#include "game/data/constant/ConstMessage.h"
#include "lib/CryptUtil.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "lib/Xml.h"
#include "lib/blankAfter.h"
#include "platform/Clock.h"

namespace {

constexpr std::size_t MAX_LOG_LIST = 33; ///< lines that a channel keeps, besides the client's own messages

/// A channel contains the lines of one room. The room changes with the player's guild, clan or conquest.
struct Channel {
    const char *tab, *type; ///< `type` is the channel's number on the server; empty for the public channel
    const char* list;       ///< the element of an answer that contains the channel's lines
    const char* name;
    int (*room)();              ///< returns the player's current room; 0 or less for none
    int last_room = 0;          ///< the room to which `lines` belong
    std::int64_t last_log = -1; ///< the newest line's id
    std::deque<ChatLog> lines = {};
};

std::array<Channel, 5> channels{
    {{"", "", "chat_log_list", "Entire", [] { return 1; }},
     {"guild", "1", "guild_chat_log_list", "Guild", [] { return GameData::player ? GameData::player->guild_id : 0; }},
     {"cq", "2", "cq_chat_log_list", "CQ", [] { return std::max(0, ChatLogic::cq_id); }},
     {"clan", "4", "clan_chat_log_list", "Clan", [] { return ClanData::guildClan ? ClanData::guildClan->id : 0; }},
     {"team", "5", "cq3_chat_log_list", "CQ3", [] { return std::max(0, ChatLogic::cq3_id); }}}};
constexpr Channel& everybodys = channels[0];

Clock::Timer next_poll;
const PlayerScoped of_player(ChatLogic::cq_id, ChatLogic::cq3_id, ChatLogic::curr_tab, ChatLogic::notice, channels,
                             next_poll);

void followRoom(Channel& channel)
{
    const int room = channel.room();
    if (std::exchange(channel.last_room, room) == room) return;
    channel.last_log = -1;
    channel.lines.clear();
}

Channel& channelOf(const std::string& tab)
{
    const auto found =
        std::find_if(channels.begin() + 1, channels.end(), [&](const Channel& it) { return it.tab == tab; });
    Channel& channel = found == channels.end() ? everybodys : *found;
    followRoom(channel);
    return channel;
}

std::string playerName()
{
    return GameData::player ? GameData::player->name : "";
}

/// Adds an answer's new lines to the channel. Returns whether there were any.
bool takeNews(Channel& channel, const Element& answer)
{
    followRoom(channel);
    std::vector<Element> rows = answer.child(channel.list).children("chat_log");
    const std::string player = playerName();
    std::vector<ChatLog> news;
    std::int64_t newest = channel.last_log;
    for (const Element& row : rows) newest = std::max(newest, row.whole("id")); // including lines that aren't kept
    for (auto row = rows.rbegin(); row != rows.rend() && news.size() < MAX_LOG_LIST; ++row) {
        if (row->whole("id") <= channel.last_log) continue;
        ChatLog line;
        line.setData(*row);
        if (!line.isFor(player)) continue;
        news.push_back(std::move(line));
    }
    for (auto line = news.rbegin(); line != news.rend(); ++line) {
        channel.lines.push_back(std::move(*line));
        if (channel.lines.size() > MAX_LOG_LIST) channel.lines.pop_front();
    }
    channel.last_log = newest;
    return !news.empty();
}

/// Adds a line that only this player sees.
void tellPlayer(const std::string& tab, const std::string& text, const char* msg_type)
{
    Channel& channel = channelOf(tab);
    ChatLog line;
    line.type = channel.name;
    line.msg = text;
    line.msg_type = msg_type;
    channel.lines.push_back(line);
    if (channel.lines.size() > 2 * MAX_LOG_LIST) channel.lines.pop_front();
    ChatLogic::chat_updater.update();
}

bool isRefused(const std::string& text)
{
    const auto words = StringUtil::split(Config::restrict_word, "|");
    return std::any_of(words.begin(), words.end(),
                       [&](const std::string& word) { return !word.empty() && text.find(word) != std::string::npos; });
}

/// Escapes a line, because clients show it as markup.
std::string escaped(const std::string& text)
{
    std::string sent = text;
    for (const auto& [sign, entity] :
         {std::pair{"<", "&lt;"}, {">", "&gt;"}, {"\"", "&quot;"}, {"&nbsp;", "&amp;nbsp;"}})
        sent = StringUtil::replaceAll(sent, sign, entity);
    return sent;
}

/// Returns the player's name and the number of their room in each channel except the public one, such as
/// "Kara|12|0|0|3". 0 or less means no room.
std::string identity()
{
    std::string words = playerName();
    for (const Channel& channel : channels)
        if (&channel != &everybodys) words += "|" + std::to_string(channel.room());
    return words;
}

Parameters sinceLastLine()
{
    Parameters parameters{{"pan", CryptUtil::encrypt(identity(), Config::CHAT_KEY)}};
    if (everybodys.last_log != -1) parameters.add("last_log", std::to_string(everybodys.last_log));
    return parameters;
}

/// A chat line that the player has sent and that the server hasn't confirmed yet.
struct Sent {
    std::string text, tab;
    std::int64_t last_log; ///< id of the channel's newest line when the player's line was sent
    std::function<void()> lost;

    void lose(const std::string& reason) const
    {
        tellPlayer(tab, reason + blankAfter(reason) + L::g("UI_CHAT_LOGIC_UNSENT", escaped(text)), "Normal");
        lost();
    }

    bool hasArrived() const
    {
        const auto& lines = channelOf(tab).lines;
        return std::any_of(lines.begin(), lines.end(), [&](const ChatLog& line) {
            return line.id > last_log && line.name == playerName() && line.msg == escaped(text);
        });
    }
};

} // namespace

void ChatLogic::startChat()
{
    notice = L::g("UI_CHAT_LOGIC_NOTICE");
    poll();
}

void ChatLogic::poll()
{
    if (Comm::hasChat()) Comm::requestChat("", chatLoaded, sinceLastLine(), countDown);
}

void ChatLogic::chat(const std::string& text, const std::string& tab, std::function<void()> lost)
{
    if (isRefused(text)) {
        tellPlayer(tab, L::g("UI_CHAT_LOGIC_REFUSED"), "Normal");
        return lost();
    }
    const Channel& channel = channelOf(tab);
    const Sent sent{text, tab, channel.last_log, std::move(lost)};
    if (channel.room() <= 0) return sent.lose(ConstMessage::getMessage("no_longer_member"));

    Parameters parameters = sinceLastLine();
    parameters.add("msg", escaped(text));
    if (*channel.type) parameters.add("type", channel.type);
    const auto answered = [sent](const Element& answer) {
        chatLoaded(answer);
        if (MessageControl::refuses(answer)) sent.lose(ConstMessage::getMessage(answer.child("message").text()));
    };
    // If the answer is lost, the server may still have received the line. Load the newest lines to find out.
    const auto failed = [sent] {
        const auto looked = [sent](const Element& answer) {
            chatLoaded(answer);
            if (!sent.hasArrived()) sent.lose(L::g("UI_CHAT_LOGIC_NO_ANSWER"));
        };
        const auto lost = [sent] {
            sent.lose(L::g("UI_CHAT_LOGIC_NO_ANSWER"));
            countDown();
        };
        Comm::requestChat("", looked, sinceLastLine(), lost, Request::Kind::AsksAlone);
    };
    Comm::requestChat("", answered, parameters, failed, Request::Kind::Acts);
}

void ChatLogic::ins_repeat_error(const std::string& tab)
{
    tellPlayer(tab, L::g("UI_CHAT_LOGIC_REST"), "System");
}

std::vector<std::string> ChatLogic::getLogList(const std::string& tab, std::size_t count)
{
    const auto& lines = channelOf(tab).lines;
    std::vector<std::string> texts;
    for (std::size_t i = lines.size() - std::min(count, lines.size()); i < lines.size(); ++i)
        texts.push_back(lines[i].text(playerName()));
    return texts;
}

void ChatLogic::chatLoaded(const Element& answer)
{
    const Element message = answer.child("message");
    if (!message || xml::integer(message.attribute("type")) == 1) {
        bool is_news = false;
        for (Channel& channel : channels) is_news |= takeNews(channel, answer);
        if (const Element told = answer.child("notice")) {
            notice = told.text();
            is_news = true;
        }
        if (is_news) chat_updater.update();
    }
    countDown();
}

/// Schedules the next request for new lines.
void ChatLogic::countDown()
{
    constexpr double pause = 5000;

    if (!next_poll.pending()) next_poll = Clock::after(pause, poll);
}
