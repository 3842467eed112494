#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "lib/Bean.h"
#include "lib/RemainTimer.h"

/// A guild grade and its benefits.
struct GuildModel : Bean<GuildModel> {
    int grade = 0, next_exp = 0, max_member = 0;
    std::string reward_desc;

    static constexpr auto nodes =
        fields<&GuildModel::grade, &GuildModel::next_exp, &GuildModel::max_member, &GuildModel::reward_desc>();
};

struct Guild : Bean<Guild> {
    static constexpr int conquest_grade = 3; ///< the lowest grade at which a guild can join the conquest

    int id = 0;
    std::string name;
    int grade = 0;
    std::int64_t contribution = 0;
    std::string intro, notice;
    int cur_member = 0, max_member = 0;
    std::string master_name;
    int is_public = 0;
    double create_at = 0;
    std::string benefit;
    int win = 0, lose = 0;
    std::int64_t next_exp = 0, prev_exp = 0;
    int cq_join = 0, cq_join_max = 0;
    std::string clan_uid;
    int buf_count = 0, ///< number of clan buffs that the guild can still start
        buf_type = 0,  ///< id of the running clan buff; 0 if none
        buf_count_max = 0;
    RemainTimer buf_remain; ///< until the clan buff ends
    std::string clan_name;
    double ladder = 0;
    int rank = 0;

    static constexpr auto nodes =
        fields<&Guild::id, &Guild::name, &Guild::grade, &Guild::contribution, &Guild::intro, &Guild::notice,
               &Guild::cur_member, &Guild::max_member, &Guild::master_name, &Guild::is_public, &Guild::create_at,
               &Guild::benefit, &Guild::win, &Guild::lose, &Guild::next_exp, &Guild::prev_exp, &Guild::cq_join,
               &Guild::cq_join_max, &Guild::clan_uid, &Guild::buf_count, &Guild::buf_type, &Guild::buf_remain,
               &Guild::buf_count_max, &Guild::clan_name, &Guild::ladder, &Guild::rank>();

    int cq_rank = 0, win_rank = 0;
    double cq_point = 0;

    Guild();
    void setData(const Element& guild);
    std::shared_ptr<const GuildModel> model() const;
    /// Returns the master's name: "Ann", or "Ann (Foxes)" if the guild belongs to the fan clan Foxes.
    std::string leaders() const;
};

struct GuildMember : Bean<GuildMember> {
    int player_id = 0, player_level = 0;
    std::string player_name;
    enum Grade { Member = 1, Vice, Master };
    int grade = 0;
    std::int64_t contribution = 0;
    int reward_remain = 0;
    int gift_point = 0, gift_point_max = 0; ///< sending gifts costs these points
    RemainTimer gift_update_remain;         ///< until the player gets a new gift point
    int send_state = 0, recv_state = 0;
    RemainTimer gift_remain; ///< until the player can send this member another gift
    double last_login_at = 0, join_at = 0;

    static constexpr auto nodes =
        fields<&GuildMember::player_id, &GuildMember::player_level, &GuildMember::player_name, &GuildMember::grade,
               &GuildMember::contribution, &GuildMember::reward_remain, &GuildMember::gift_point,
               &GuildMember::gift_point_max, &GuildMember::gift_update_remain, &GuildMember::send_state,
               &GuildMember::recv_state, &GuildMember::gift_remain, &GuildMember::last_login_at,
               &GuildMember::join_at>();

    GuildMember();
};
