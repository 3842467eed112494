/*
 * Holds the player's guild, the player's own membership, the member list and the search results,
 * and fills them from server answers. updaterGuild() runs the whole update, while
 * updatGuildOnly(), updateGuildPlayer() and updateMembers() each store one part. Existing guild
 * and member records are refilled in place, whereas a search builds a new list. The grades table
 * is separate: initModel() loads it, and Guild::model() looks up the guild's current grade in it.
 */
#include "game/data/GuildData.h"

#include "game/Setting.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/Refresh.h"

std::shared_ptr<Guild> GuildData::guild;
GuildMember GuildData::guild_player;
std::vector<std::shared_ptr<GuildMember>> GuildData::member_list;
std::vector<std::shared_ptr<Guild>> GuildData::search_list;
std::optional<std::string> GuildData::searched;
int GuildData::guild_rank = 0;
const PlayerScoped of_player(GuildData::guild, GuildData::guild_player, GuildData::member_list, GuildData::search_list,
                             GuildData::searched, GuildData::guild_rank);

namespace {

std::map<int, std::shared_ptr<GuildModel>> grades;
const ServerScoped of_server(grades);

} // namespace

Guild::Guild()
{
    refreshAtEnd(buf_remain, Refresh::GuildPlayer);
}

void Guild::setData(const Element& guild)
{
    Bean::setData(guild);
    // An answer without `cq_rank` leaves the conquest values of an earlier answer in place.
    if (const Element conquest = guild.child("cq_rank")) {
        cq_rank = conquest.integer("rank");
        cq_point = conquest.real("point");
        win_rank = conquest.integer("rank_win");
    }
}

std::string Guild::leaders() const
{
    // With the setting on, master "Ann" of clan "Wolves" gives "Ann (Wolves)"; without a clan name
    // it is just "Ann".
    return Setting::IS_OSTREL && !clan_name.empty() ? master_name + " (" + clan_name + ")" : master_name;
}

std::shared_ptr<const GuildModel> Guild::model() const
{
    return GuildData::getModel(grade);
}

GuildMember::GuildMember()
{
    refreshAtEnd(gift_update_remain, Refresh::GuildPlayer);
    refreshAtEnd(gift_remain, Refresh::GuildMembers);
}

void GuildData::initModel(const Element& answer)
{
    grades = makeMap(answer.child("guild_model_list").children("guild_model"), &GuildModel::grade);
}

std::shared_ptr<const GuildModel> GuildData::getModel(int grade)
{
    return findRecord(grades, grade);
}

void GuildData::updateSearchList(const Element& answer)
{
    search_list = makeList<Guild>(answer.child("guild_list").children("guild"));
}

void GuildData::updaterGuild(const Element& answer)
{
    // Creates the record even if the answer has no `guild` element, so a guild that isn't null
    // doesn't prove that the player has one.
    if (!guild) guild = std::make_shared<Guild>();
    if (const Element element = answer.child("guild")) guild->setData(element);
    updateGuildPlayer(answer.child("player_guild"));
    if (answer.child("guild_rank")) guild_rank = answer.integer("guild_rank");
    updateMembers(answer);
}

/// Keeps the records of remaining members, because screens may hold them. Stops the countdowns of members who have
/// left.
void GuildData::updateMembers(const Element& answer)
{
    std::map<int, std::shared_ptr<GuildMember>> before;
    for (const auto& member : member_list) before[member->player_id] = member;
    member_list.clear();
    for (const Element& row : answer.child("member_list").children("player_guild")) {
        // extract() takes the member out of `before`, so after the loop `before` holds just those
        // who have left. With members 1, 2, 3 and an answer listing 2, 3, 4, the records of 2 and
        // 3 are reused, 4 gets a new one, and 1 remains for the last loop.
        const auto known = before.extract(row.integer("player_id"));
        member_list.push_back(known ? known.mapped() : std::make_shared<GuildMember>());
        member_list.back()->setData(row);
    }
    for (const auto& [id, gone] : before) gone->gift_remain.setCount(0);
}

void GuildData::updatGuildOnly(const Element& answer)
{
    const Element element = answer.child("guild");
    if (!element) return;
    if (!guild) guild = std::make_shared<Guild>();
    guild->setData(element);
}

void GuildData::updateGuildPlayer(const Element& player_guild)
{
    if (!player_guild) return;
    guild_player.setData(player_guild);
}
