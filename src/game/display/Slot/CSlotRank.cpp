#include "game/display/Slot/CSlotRank.h"

#include "lib/StringUtil.h"

const Announce<CSlotRank> announced;

namespace {

using Kind = RankingData::Kind;

struct Scores {
    std::string score, second;
};

std::string whole(double value)
{
    constexpr double largest = 1e18;
    return StringUtil::commaInt(std::abs(value) < largest ? std::int64_t(value) : 0);
}

Scores scoresOf(Kind kind, const BattlePlayer& player)
{
    // In the ranking of heroes, the number `hero_ladder` contains two counts: the heroes with six stars times 1e9, plus
    // the heroes with five stars times 1e6.
    constexpr double six_stars = 1e9, five_stars = 1e6;

    switch (kind) {
    case Kind::Dungeon:
        return {std::to_string(player.ladder), ""};
    case Kind::Guilds:
        return {whole(player.hero_ladder), std::to_string(player.level)};
    case Kind::Heroes:
        return {whole(player.hero_ladder / six_stars), whole(std::fmod(player.hero_ladder, six_stars) / five_stars)};
    default:
        return {StringUtil::commaInt(player.ladder), ""};
    }
}

bool ranksGuilds(Kind kind)
{
    return kind == Kind::Guilds || kind == Kind::GcqPoints || kind == Kind::GcqWins;
}

/// Returns whether the score is highlighted in every row, not only in the first three.
bool scoreShines(Kind kind)
{
    return (kind >= Kind::Dungeon && kind <= Kind::RaidTotal) || kind >= Kind::Event;
}

} // namespace

CSlotRank::CSlotRank(const ArtNode& art) : Clip(art)
{
    visible = false;
}

void CSlotRank::BuildOn(Kind kind, const RankingData::Row& player)
{
    constexpr std::uint32_t shining = 0xFFE400, plain = 0xFFFFFF;
    constexpr int medals = 3;

    visible = player != nullptr;
    if (!player) return;
    const bool has_guild = !ranksGuilds(kind) && !player->guild_name.empty();
    const Scores scores = scoresOf(kind, *player);
    text_0.setText(StringUtil::rank(player->rank));
    text_1.setText((has_guild ? "[" + player->guild_name + "]" : "") + player->name);
    text_3.setText(scores.second);
    text_4.setText(scores.score);

    const bool on_top = player->rank >= 1 && player->rank <= medals;
    instMedal.visible = on_top;
    instMedal.stopAt(player->rank);
    for (TextField* text : {&text_0, &text_1, &text_3}) text->setColor(on_top ? shining : plain);
    text_4.setColor(on_top || scoreShines(kind) ? shining : plain);
}
