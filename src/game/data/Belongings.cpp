/*
 * Condenses the player's possessions into values that can be compared, so that the effect of an
 * action shows in the difference between a snapshot taken before it and one taken after it.
 * `now()` copies the values out of the data classes, and the other methods work on two such
 * copies. `gainsSince()` writes the increases as a reward text and has `CRewardQuest` parse it, so
 * the keys of `things_` must begin with letters which that parser knows.
 */
#include "game/data/Belongings.h"

#include <algorithm>

#include "game/data/EquipData.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Rune.h"

Belongings Belongings::now()
{
    Belongings all;
    // Without a player the snapshot stays empty. Compared with it, a later snapshot shows
    // everything as gained.
    if (!GameData::player) return all;
    const Player& player = *GameData::player;
    all.name_ = player.name;
    all.guild_ = player.guild_id;
    all.level_ = player.level;
    const PlayerMirrin& friends = FriendData::playerMirrin;
    all.points_ = {player.ap, player.bp, player.dp, GuildData::guild_player.gift_point, friends.gift_point};
    // The length keeps the kinds of entries apart in this set: two numbers for friends, three for
    // a rune, at least four for a hero.
    all.arranged_ = {{friends.friend_point, friends.invite_count}};
    all.summoned_ = GameData::player_hero.pub;
    all.things_ = {
        {"g0", player.gold}, {"$0", player.cash}, {"m0", player.medal}, {"x0", player.exp}, {"v0", player.vip_exp}};
    // Counts add up under one key: two pieces of equipment with id 21 give "e21" the count 2.
    const auto add = [&](char kind, int id, int count) { all.things_[kind + std::to_string(id)] += count; };
    for (const auto& item : ItemData::getItemList()) add('i', item->item_id, item->count);
    for (const auto& rune : PvpData::getRuneList()) {
        add('r', rune->rune_id, rune->count);
        all.arranged_.insert({rune->rune_id, rune->equiped, 0});
    }
    for (const auto& piece : EquipData::getAllEquipList()) add('e', piece->equip_id, 1);
    for (const auto& hero : HeroData::getHeroList()) {
        // The 1 stands for the hero itself, so a new hero without enhancement still counts as a
        // gain.
        add('h', hero->hero_id, 1 + hero->enhance);
        std::vector<int> arranged{hero->hero_id, hero->train_type, hero->sub_type1, hero->sub_type2};
        arranged.insert(arranged.end(), hero->equip.begin(), hero->equip.end());
        all.arranged_.insert(std::move(arranged));
    }
    return all;
}

bool Belongings::haveChangedSince(const Belongings& before) const
{
    return wereTradedSince(before) || name_ != before.name_ || guild_ != before.guild_ || arranged_ != before.arranged_;
}

bool Belongings::wereTradedSince(const Belongings& before) const
{
    bool has_spent = false; // points come back over time, so only a decrease counts
    for (std::size_t kind = 0; kind < points_.size(); ++kind) has_spent |= points_[kind] < before.points_[kind];
    return has_spent || things_ != before.things_ || summoned_ != before.summoned_;
}

bool Belongings::haveWonSince(const Belongings& before) const
{
    constexpr const char* spoils[] = {"g0", "m0", "x0"};
    return std::ranges::any_of(spoils, [&](const char* kind) { return countOf(kind) != before.countOf(kind); });
}

int Belongings::countOf(const std::string& thing) const
{
    const auto found = things_.find(thing);
    return found == things_.end() ? 0 : found->second;
}

Gains Belongings::gainsSince(const Belongings& before) const
{
    std::string code;
    for (const auto& [thing, count] : things_) {
        // Things that became fewer give a negative number and are left out.
        const int more = count - before.countOf(thing);
        if (thing[0] == 'e') // pieces of equipment don't form a stack: each one is shown in a cell of its own
            for (int i = 0; i < more; ++i) code += thing + "*1 ";
        else if (more > 0)
            code += thing + "*" + std::to_string(thing[0] == 'h' ? count - 1 : more) + " ";
    }
    CRewardQuest all;
    all.MakeDataWithCode(code);
    // The level is reported only if it has risen; 0 means that it hasn't.
    Gains gains{.level = level_ > before.level_ ? level_ : 0};
    for (const auto& won : all.reward_list)
        (dynamic_cast<RewardResource*>(won.get()) ? gains.amounts : gains.reward->reward_list).push_back(won);
    return gains;
}
