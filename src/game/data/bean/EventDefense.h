/*
 * Holds the records of an event and of the player's part in it. Both are plain data: `nodes` ties
 * their members to the answers that `Bean` reads.
 */
#pragma once

#include <cstdint>
#include <string>

#include "lib/Bean.h"
#include "lib/RemainTimer.h"

/// An event whose battles are fought in a section of the map.
struct EventDefense : Bean<EventDefense> {
    int id = 0, section_id = 0;
    std::string name, desc;
    int type = 0;
    std::string detail;
    int use_ap = 0, use_potion = 0, fast_attack_max = 0;
    RemainTimer event_remain;

    // A new member must be listed here as well, or reading an answer leaves it at its default.
    static constexpr auto nodes =
        fields<&EventDefense::id, &EventDefense::section_id, &EventDefense::name, &EventDefense::desc,
               &EventDefense::type, &EventDefense::detail, &EventDefense::use_ap, &EventDefense::use_potion,
               &EventDefense::fast_attack_max, &EventDefense::event_remain>();

    EventDefense();
};

/// The player's standing in an event.
struct EventPlayer : Bean<EventPlayer> {
    int event_id = 0, status = 0;
    // 64 bits wide, so that scores above 2147483647 fit.
    std::int64_t point = 0;
    int attack_cnt = 0, reward = 0, attack_max = 0, rank = 0;

    static constexpr auto nodes =
        fields<&EventPlayer::event_id, &EventPlayer::status, &EventPlayer::point, &EventPlayer::attack_cnt,
               &EventPlayer::reward, &EventPlayer::attack_max, &EventPlayer::rank>();
};
