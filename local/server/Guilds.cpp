#include "Guilds.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "Rivals.h"
#include "Rules.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

constexpr int day = 24 * 3600, first_founded = 1700000000, founded_by_player = 1000;

/// A guild of rivals: the strongest is its master, the next ones help him.
struct Circle {
    int id;
    Record row;
    std::vector<const Rival*> members;

    int gradeOf(std::size_t place) const
    {
        return place == 0 ? Guilds::Master : place <= members.size() / 6 ? Guilds::Vice : Guilds::Member;
    }
};

const std::vector<Circle>& circles()
{
    static const std::vector<Circle> the = [] {
        std::vector<Circle> all;
        for (const Record& row : Tables::rows("rivals")) {
            if (row.node().name() != std::string("guild")) continue;
            all.push_back({int(all.size()) + 1, row, {}});
            for (const Rival& rival : Rivals::all())
                if (row["name"].is(rival.guild_name)) all.back().members.push_back(&rival);
            if (all.back().members.empty()) all.pop_back();
        }
        return all;
    }();
    return the;
}

const Circle* findCircle(int id)
{
    const auto found = std::ranges::find(circles(), id, &Circle::id);
    return found == circles().end() ? nullptr : &*found;
}

int joinedAt(const Rival& rival)
{
    return first_founded + rival.id * 7919 % 300 * day;
}

int contributionOf(const Rival& rival)
{
    const double days = std::max(0.0, secondsNow() - joinedAt(rival)) / day;
    return int(days * (0.5 + 2.5 * rival.might));
}

Record gradeAt(int contribution)
{
    const Records& grades = Tables::rows("GuildModelList");
    for (const Record& grade : grades)
        if (contribution < grade["next_exp"]) return grade;
    return grades.back();
}

/// Fills what follows from the guild's contribution.
void rise(const Record& guild)
{
    const Record grade = gradeAt(guild["contribution"]);
    guild["grade"] = grade["grade"];
    guild["next_exp"] = grade["next_exp"];
    guild["max_member"] = std::max(int(grade["max_member"]), int(guild["cur_member"]));
    guild["benefit"] = grade["reward_desc"];
}

void describe(const Circle& circle, const Record& guild)
{
    constexpr int clans = 6;

    int contribution = 0, founded = joinedAt(*circle.members.front());
    for (const Rival* member : circle.members) {
        contribution += contributionOf(*member);
        founded = std::min(founded, joinedAt(*member));
    }
    guild["id"] = circle.id;
    guild["name"] = circle.row["name"];
    guild["intro"] = guild["notice"] = circle.row["intro"];
    guild["clan_name"] = Tables::find("clans", "id", circle.id % clans + 1)["name"];
    guild["is_public"] = circle.row["passwd"].text().empty();
    guild["master_name"] = circle.members.front()->name;
    guild["cur_member"] = int(circle.members.size());
    guild["create_at"] = founded;
    guild["contribution"] = contribution;
    rise(guild);
}

/// The rivals' guilds as they are now.
class Descriptions {
public:
    Descriptions()
    {
        for (const Circle& circle : circles()) {
            all.emplace_back(document_.append_child("guild"));
            describe(circle, all.back());
        }
    }

    Records all;

private:
    pugi::xml_document document_;
};

/// The best first.
void sort(Records& guilds)
{
    std::ranges::stable_sort(guilds, std::greater(), [](const Record& guild) { return int(guild["contribution"]); });
}

/// With the player's as it is in his game.
Records ranking(const World& world, const Descriptions& others)
{
    Records all = others.all;
    if (const Record own = Guilds::own(world)) {
        std::erase_if(all, [&](const Record& guild) { return guild["id"].is(own["id"]); });
        all.push_back(own);
    }
    sort(all);
    return all;
}

void welcome(World& world, const Record& guild, int grade)
{
    constexpr int gift_points = 10;

    const Record player = world.the("player"), row = world.the("player_guild");
    player["guild_id"] = guild["id"];
    player["guild_name"] = guild["name"];
    row["grade"] = grade;
    row["contribution"] = row["was_raised"] = 0;
    row["join_at"] = int(secondsNow());
    if (row["gift_point_max"] == 0) { // his first guild; later ones leave him what he has of the day
        row["reward"] = 1;
        row["gift_point"] = row["gift_point_max"] = gift_points;
    }
    Guilds::settle(world);
}

} // namespace

Record Guilds::own(const World& world)
{
    return world.find("guild", "id", world.the("player")["guild_id"]);
}

Record Guilds::member(const World& world, int player_id)
{
    return world.find("guild_member", "player_id", player_id);
}

std::string Guilds::nameFor(const World& world, const Rival& rival)
{
    const Record guild = own(world);
    if (guild && member(world, rival.id)) return guild["name"].text();
    return guild && guild["name"].is(rival.guild_name) ? "" : rival.guild_name;
}

std::vector<std::string> Guilds::mates(const World& world)
{
    std::vector<std::string> names;
    for (const Record& member : world.all("guild_member")) names.push_back(member["player_name"].text());
    return names;
}

int Guilds::rank(const World& world)
{
    const Descriptions others;
    const Records all = ranking(world, others);
    const auto place =
        std::ranges::find_if(all, [&](const Record& guild) { return guild.node() == own(world).node(); });
    return place == all.end() ? 0 : 1 + int(place - all.begin());
}

bool Guilds::exists(const std::string& name)
{
    return std::ranges::any_of(circles(), [&](const Circle& circle) {
        return StringUtil::lower(circle.row["name"].text()) == StringUtil::lower(name);
    });
}

std::string Guilds::lockOf(int guild_id)
{
    const Circle* circle = findCircle(guild_id);
    return circle ? circle->row["passwd"].text() : "";
}

void Guilds::found(World& world, const std::string& name, const std::string& intro, bool is_public)
{
    const Record guild = world.add("guild");
    guild["id"] = founded_by_player;
    guild["name"] = name;
    guild["intro"] = intro;
    guild["notice"] = "";
    guild["is_public"] = is_public;
    guild["clan_name"] = Tables::find("clans", "id", 1)["name"];
    guild["create_at"] = int(secondsNow());
    guild["contribution"] = 0;
    awaitNewcomers(guild);
    welcome(world, guild, Master);
}

bool Guilds::join(World& world, int guild_id)
{
    const Circle* circle = findCircle(guild_id);
    if (!circle) return false;
    const Record guild = world.add("guild");
    describe(*circle, guild);
    if (guild["cur_member"] >= guild["max_member"]) return false; // the whole action is undone
    for (std::size_t place = 0; place < circle->members.size(); ++place) {
        const Rival& rival = *circle->members[place];
        const Record member = enter(world, rival);
        member["grade"] = circle->gradeOf(place);
        member["contribution"] = contributionOf(rival);
        member["join_at"] = joinedAt(rival);
    }
    welcome(world, guild, Member);
    return true;
}

void Guilds::leave(World& world)
{
    for (const char* kind : {"guild", "guild_member", "guild_guest"})
        for (const Record& record : world.all(kind)) world.remove(record);
    world.the("player")["guild_id"] = 0;
    world.the("player")["guild_name"] = "";
    world.the("player_guild")["grade"] = 0;
}

std::string Guilds::dailyReward(const Record& guild)
{
    return Tables::find("GuildModelList", "grade", guild["grade"])["reward"].text();
}

void Guilds::settle(World& world)
{
    const Record guild = own(world), player = world.the("player"), row = world.the("player_guild");
    for (const char* field : {"id", "name", "level"}) row[std::string("player_") + field] = player[field];
    const Records members = world.all("guild_member");
    const Record master = findIn(members, "grade", int(Master));
    guild["master_name"] = (master ? master : row)["player_name"];
    guild["cur_member"] = 1 + int(members.size());
    rise(guild);
}

void Guilds::visitAll(const std::function<void(const Records& guilds)>& look)
{
    Descriptions guilds;
    sort(guilds.all);
    look(guilds.all);
}

void Guilds::tellAll(const std::string& search, Reply::Element answer, const char* field)
{
    Descriptions guilds;
    sort(guilds.all);
    const Reply::Element list = answer.the("guild_list");
    for (const Record& guild : guilds.all)
        if (StringUtil::lower(guild[field].text()).find(StringUtil::lower(search)) != std::string::npos)
            Reply::Element(list).add("guild").fill(guild);
}

void Guilds::tellRanking(const World& world, Reply::Element answer)
{
    const Descriptions others;
    Reply::Element list = answer.the("rank_list");
    int rank = 0;
    for (const Record& guild : ranking(world, others)) {
        Reply::Element row = list.add("battle_player");
        row.set("rank", ++rank);
        row.set("id", guild["id"]);
        row.set("name", guild["name"].text());
        row.set("level", guild["grade"]);
        row.set("hero_ladder", guild["contribution"]);
    }
}

void Guilds::tellOwn(const World& world, Reply::Element answer)
{
    const Record row = world.the("player_guild");
    answer.add(own(world));
    answer.add(row);
    answer.set("guild_rank", rank(world));
    Reply::Element list = answer.the("member_list");
    Reply::Element own_row = list.add("player_guild");
    own_row.fill(row);
    own_row.set("last_login_at", int(secondsNow()));
    for (const Record& member : world.all("guild_member")) list.add("player_guild").fill(member);
}
