#include "Chat.h"

#include <algorithm>
#include <cstdint>
#include <random>
#include <sstream>

#include <pugixml.hpp>

#include "Calendar.h"
#include "Language.h"
#include "Rivals.h"
#include "Rules.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

constexpr int minute = 60;
constexpr int interval = 6 * minute; ///< average time between two conversations of simulated players
constexpr std::size_t kept_lines = 100, kept_rooms = 1000, longest_line = 600;

const std::string everybody;

/// A type of room. `type` is its number in requests. `list` and `name` are its names in answers. `id` is the field of
/// `Speaker` that identifies the room. The room for everybody has no `id`.
struct Kind {
    int type;
    const char *list, *name;
    std::string Chat::Speaker::*id = nullptr;
};

const Kind kinds[] = {{0, "chat_log_list", "Entire"},
                      {1, "guild_chat_log_list", "Guild", &Chat::Speaker::guild},
                      {2, "cq_chat_log_list", "CQ", &Chat::Speaker::conquest},
                      {4, "clan_chat_log_list", "Clan", &Chat::Speaker::clan},
                      {5, "cq3_chat_log_list", "CQ3", &Chat::Speaker::team}};

/// Sets `room` to the speaker's room of this kind. Returns false if the speaker has no such room.
bool roomOf(const Chat::Speaker& who, const Kind& kind, std::string& room)
{
    room = kind.id ? kind.name + (":" + who.*kind.id) : everybody;
    return !kind.id || std::atoi((who.*kind.id).c_str()) > 0;
}

Records rowsOf(const char* kind)
{
    Records rows;
    for (const Record& row : Tables::rows("talk"))
        if (row.node().name() == std::string(kind)) rows.push_back(row);
    return rows;
}

std::string somebody()
{
    const auto& people = Rivals::all();
    return people[Rules::random(int(people.size()))].name;
}

/// Returns when a conversation of simulated players begins: 3 to 9 minutes after the previous one.
double beginningOf(std::int64_t talk)
{
    return double(talk * interval + std::mt19937(unsigned(talk))() % (interval / 2));
}

/// Returns whether a conversation fits the time of day. Nobody says "good evening" in the morning.
bool fits(const Record& topic, double moment)
{
    const int hour = Calendar::dateOf(moment).tm_hour;
    return hour >= topic["from"] && (topic["until"] == 0 || hour < topic["until"]);
}

} // namespace

Chat::Speaker Chat::Speaker::read(const std::string& identity)
{
    auto fields = StringUtil::split(identity, "|");
    fields.resize(5);
    return {fields[0], fields[1], fields[2], fields[3], fields[4]};
}

bool Chat::say(const Speaker& who, int type, const std::string& text, double now, const Names& listeners)
{
    constexpr int soonest = 6, latest = 20, one_in = 3;

    const auto kind = std::find_if(std::begin(kinds), std::end(kinds), [&](const Kind& it) { return it.type == type; });
    std::string room;
    if (kind == std::end(kinds) || !roomOf(who, *kind, room) || who.name.empty() || text.empty()) return false;
    add(room, {0, who.name, StringUtil::cut(text, longest_line), now});

    const bool has_listeners = !listeners.empty(), is_lucky = Rules::random(one_in) == 0;
    const bool is_heard = has_listeners ? !is_lucky : room == everybody && planned_.empty() && is_lucky;
    const std::string reply = is_heard ? replyIn(room) : "";
    if (reply.empty()) return true;
    expect({now + soonest + Rules::random(latest - soonest),
            has_listeners ? listeners[Rules::random(int(listeners.size()))] : somebody(), reply, room, who.name});
    return true;
}

/// Chooses a reply that hasn't been used in this room yet. Returns an empty text if there is none.
std::string Chat::replyIn(const std::string& room) const
{
    std::vector<std::string> left;
    for (const Record& row : rowsOf("reply")) {
        const std::string reply = row["text"].text();
        const auto is_said = [&](const auto& line) { return line.text == reply; };
        if (std::ranges::none_of(rooms_.at(room), is_said) && std::ranges::none_of(planned_, is_said))
            left.push_back(reply);
    }
    return left.empty() ? "" : left[Rules::random(int(left.size()))];
}

void Chat::expect(Planned line)
{
    planned_.insert(std::ranges::upper_bound(planned_, line.at, {}, &Planned::at), std::move(line));
}

void Chat::add(const std::string& room, Line line)
{
    if (!rooms_.contains(room) && rooms_.size() >= kept_rooms) rooms_.erase(std::prev(rooms_.end()));
    // Ids are at least as high as the time in seconds, so that they also grow after a restart of the server.
    last_id_ = std::max(last_id_ + 1, std::int64_t(line.at));
    line.id = last_id_;
    rooms_[room].push_back(std::move(line));
    if (rooms_[room].size() > kept_lines) rooms_[room].pop_front();
}

/// Schedules the lines of a conversation between two simulated players. The topic, the speakers and the times depend
/// only on the conversation's number, so that a restarted server repeats the same lines.
void Chat::plan(std::int64_t talk)
{
    constexpr int fastest = 4, slowest = 12;

    const Records topics = rowsOf("talk");
    const Record topic = topics[talk % topics.size()];
    double at = beginningOf(talk);
    if (!fits(topic, at)) return;
    const auto& people = Rivals::all();
    std::mt19937 dice{unsigned(talk)};
    const std::size_t first = dice() % people.size(), way = 1 + dice() % (people.size() - 1);
    std::string speaker = people[first].name, other = people[(first + way) % people.size()].name;
    for (const auto line : topic.node().children("line")) {
        expect({at, speaker, Record(line)["text"].text(), everybody});
        std::swap(speaker, other);
        at += fastest + dice() % (slowest - fastest);
    }
}

/// Schedules the conversations that have begun, and adds the lines whose time has come. The first call also adds
/// earlier conversations, so that the room isn't empty.
void Chat::talk(double now)
{
    constexpr int earlier_talks = 3;

    next_talk_ = std::max(next_talk_, std::int64_t(now / interval) - earlier_talks);
    for (; beginningOf(next_talk_) <= now; ++next_talk_) plan(next_talk_);
    for (; !planned_.empty() && planned_.front().at <= now; planned_.pop_front()) {
        const auto& [at, name, text, room, listener] = planned_.front();
        add(room, {0, name, text, at, true, listener});
    }
}

std::string Chat::answer(const Speaker& who, std::int64_t last_line, const std::string& language, double now)
{
    talk(now);
    pugi::xml_document document;
    auto answer = document.append_child("response");
    for (const Kind& kind : kinds) {
        std::string name;
        const auto room = roomOf(who, kind, name) ? rooms_.find(name) : rooms_.end();
        if (room == rooms_.end()) continue;
        auto list = answer.append_child(kind.list);
        for (const Line& line : room->second) {
            if (!kind.id && line.id <= last_line) continue;
            auto log = list.append_child("chat_log");
            const auto set = [&](const char* field, const std::string& value) {
                log.append_child(field).text().set(value.c_str());
            };
            set("id", std::to_string(line.id));
            set("type", kind.name);
            set("name", line.name);
            set("msg", line.is_translated ? StringUtil::replaceAll(inLanguage(line.text, language), "$", line.listener)
                                          : line.text);
            set("msg_type", "Normal");
            set("chat_at", std::to_string(std::int64_t(line.at * 1000)));
        }
    }
    std::ostringstream text;
    document.save(text, "", pugi::format_raw);
    return text.str();
}
