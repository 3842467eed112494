// The list of all guilds. Simulated guilds are calculated anew for each request. When a player joins a simulated guild,
// the server saves the guild, and uses the saved one from then on.

#include <algorithm>
#include <functional>

#include "Conquests.h"
#include "Guilds.h"
#include "Rivals.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

// Both values are in seconds. Joining dates follow from them and a rival's id, so a simulated
// guild shows the same dates on each request without being saved.
constexpr int day = 24 * 3600, first_founded = 1700000000;

/// A simulated guild. The strongest member is the master, and the next ones are vice masters.
struct Circle {
    int id;
    Record row;
    std::vector<const Rival*> members;

    // `place` is an index into `members`. The division drops the remainder: of 13 members, places
    // 1 and 2 are vice masters, and a guild with fewer than six has none.
    int gradeOf(std::size_t place) const
    {
        return place == 0 ? Guilds::Master : place <= members.size() / 6 ? Guilds::Vice : Guilds::Member;
    }
};

// Built at the first call and then kept, so pointers to its elements stay valid.
const std::vector<Circle>& circles()
{
    static const std::vector<Circle> the = [] {
        std::vector<Circle> all;
        for (const Record& row : Tables::rows("rivals")) {
            if (row.node().name() != std::string("guild")) continue;
            all.push_back({int(all.size()) + 1, row, {}});
            for (const Rival& rival : Rivals::all())
                if (row["name"].is(rival.guild_name)) all.back().members.push_back(&rival);
            // describe() reads the first member, so a guild without members can't stay. The next
            // guild gets its id. Saved guilds keep these ids, so changing the order of the rows
            // would make them refer to other guilds.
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
    // Spreads the dates over 300 days, evaluated from left to right: id 1 gives 7919 % 300 = 119
    // days after the first date.
    return first_founded + rival.id * 7919 % 300 * day;
}

int contributionOf(const Rival& rival)
{
    const double days = std::max(0.0, secondsNow() - joinedAt(rival)) / day;
    // With a might of 0.5, a member earns 1.75 points a day, so 175 after 100 days.
    return int(days * (0.5 + 2.5 * rival.might));
}

// Needs rows in ascending order of `next_exp`. A contribution equal to `next_exp` already belongs
// to the next grade, and one beyond all limits gets the last.
Record gradeAt(int contribution)
{
    const Records& grades = Tables::rows("GuildModelList");
    for (const Record& grade : grades)
        if (contribution < grade["next_exp"]) return grade;
    return grades.back();
}

void describe(const Circle& circle, const Record& guild)
{
    constexpr int clans = 6;

    int contribution = 0, founded = joinedAt(*circle.members.front());
    double might = 0;
    for (const Rival* member : circle.members) {
        might += member->might / double(circle.members.size());
        contribution += contributionOf(*member);
        founded = std::min(founded, joinedAt(*member));
    }
    guild["id"] = circle.id;
    guild["name"] = circle.row["name"];
    guild["intro"] = guild["notice"] = circle.row["intro"];
    // Maps the ids to clans 1 to 6 in turn: guild 5 gets clan 6, and guild 6 gets clan 1.
    guild["clan_name"] = Tables::find("clans", "id", circle.id % clans + 1)["name"];
    guild["is_public"] = circle.row["passwd"].text().empty();
    guild["master_name"] = circle.members.front()->name;
    guild["cur_member"] = int(circle.members.size());
    guild["create_at"] = founded;
    const auto [wars, victories] = Conquests::fought(std::max(0.0, secondsNow() - founded) / day, might);
    guild["win"] = victories;
    guild["lose"] = wars - victories;
    guild["contribution"] = contribution;
    // Must come after `contribution` and `cur_member` are set, because it reads both.
    Guilds::updateGrade(guild);
}

/// The records of all simulated guilds, calculated for the current time.
class Descriptions {
public:
    Descriptions()
    {
        for (const Circle& circle : circles()) {
            all.emplace_back(document_.append_child("guild"));
            describe(circle, all.back());
        }
    }

    // These records refer to nodes in `document_`, so even copies of them are usable only while
    // this object exists.
    Records all;

private:
    pugi::xml_document document_;
};

void sort(Records& guilds)
{
    // Guilds with equal contributions keep their previous order.
    std::ranges::stable_sort(guilds, std::greater(), [](const Record& guild) { return int(guild["contribution"]); });
}

/// Returns all guilds, the best first. `others` are the simulated guilds. If a player has joined one of them, the list
/// contains the saved guild instead of the simulated one.
Records allGuilds(const Descriptions& others)
{
    Records all = World::common().all("guild");
    // keep() saves a guild under its simulated id, so equal ids mean the same guild.
    for (const Record& guild : others.all)
        if (!findIn(all, "id", guild["id"])) all.push_back(guild);
    sort(all);
    return all;
}

} // namespace

void Guilds::updateGrade(const Record& guild)
{
    const Record grade = gradeAt(guild["contribution"]);
    guild["grade"] = grade["grade"];
    guild["next_exp"] = grade["next_exp"];
    // A guild may have more members than its grade allows. Its limit then rises to its present
    // size, so that it counts as full.
    guild["max_member"] = std::max(int(grade["max_member"]), int(guild["cur_member"]));
    guild["benefit"] = grade["reward_desc"];
}

std::string Guilds::nameFor(const World& world, const Rival& rival)
{
    if (const Record member = world.find("guild_member", "player_id", rival.id))
        return world.find("guild", "id", member["guild_id"])["name"].text();
    // If the rival's guild is saved in this world but doesn't list him as a member, he no longer
    // belongs to it.
    return world.find("guild", "name", rival.guild_name) ? "" : rival.guild_name;
}

int Guilds::rank(const World& world)
{
    const Descriptions others;
    const Records all = allGuilds(others);
    // Compares the nodes themselves, so only the player's saved guild matches. Without a guild,
    // the result is 0.
    const auto place = std::ranges::find(all, own(world).node(), &Record::node);
    return place == all.end() ? 0 : 1 + int(place - all.begin());
}

bool Guilds::exists(const std::string& name)
{
    const Descriptions others;
    return std::ranges::any_of(allGuilds(others), [&](const Record& guild) {
        return StringUtil::folded(guild["name"].text()) == StringUtil::folded(name);
    });
}

std::string Guilds::lockOf(int guild_id)
{
    // A saved lock takes precedence over the password in the table, even if it is empty.
    if (const Record lock = World::common().find("guild_lock", "guild_id", guild_id)) return lock["passwd"].text();
    const Circle* circle = findCircle(guild_id);
    return circle ? circle->row["passwd"].text() : "";
}

// Doesn't check whether the guild is saved already, so a second call with the same id would add it
// twice. Returns an empty record if no simulated guild has this id.
Record Guilds::keep(World& world, int guild_id)
{
    const Circle* circle = findCircle(guild_id);
    if (!circle) return {};
    const Record guild = world.add("guild");
    describe(*circle, guild);
    for (std::size_t place = 0; place < circle->members.size(); ++place) {
        const Rival& rival = *circle->members[place];
        const Record member = enter(world, guild, rival);
        // Replaces the values of a new member, so that the saved guild continues with the figures
        // that the list has shown.
        member["grade"] = circle->gradeOf(place);
        member["contribution"] = contributionOf(rival);
        member["join_at"] = joinedAt(rival);
    }
    return guild;
}

// Passes only simulated guilds, even those that a player has joined. The records vanish after the
// call, so `look` must copy what it needs.
void Guilds::visitAll(const std::function<void(const Records& guilds)>& look)
{
    Descriptions guilds;
    sort(guilds.all);
    look(guilds.all);
}

void Guilds::writeAll(const World& world, const std::string& search, Reply::Element answer, const char* field)
{
    const Descriptions others;
    const Reply::Element list = answer.the("guild_list");
    // An empty `search` is found in every text, so it selects all guilds.
    for (const Record& guild : allGuilds(others))
        if (StringUtil::folded(guild[field].text()).find(StringUtil::folded(search)) != std::string::npos)
            write(world, guild, list);
}

void Guilds::writeRanking(Reply::Element answer)
{
    const Descriptions others;
    Reply::Element list = answer.the("rank_list");
    int rank = 0;
    for (const Record& guild : allGuilds(others)) {
        Reply::Element row = list.add("battle_player");
        // Counts in the same order as rank(), so both give a guild the same place. Guilds with
        // equal contributions still get different ranks.
        row.set("rank", ++rank);
        row.set("id", guild["id"]);
        row.set("name", guild["name"].text());
        row.set("level", guild["grade"]);
        row.set("hero_ladder", guild["contribution"]);
    }
}
