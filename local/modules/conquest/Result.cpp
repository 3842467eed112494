/*
 * Fills the result screen from the state of a war and then makes it visible. The ranking is
 * computed once and decides the order of the team panels, while the player rows are sorted by
 * score on their own. Ranks count from 0 in the state and from 1 on the screen. Parts are found by
 * names built from a row number, so the artwork must contain a part for each row.
 */
#include "Result.h"

#include <algorithm>
#include <functional>
#include <numeric>

#include "Words.h"
#include "game/data/CReward.h"
#include "lib/StringUtil.h"
#include "platform/Classes.h"

namespace cq {

const Announce<Result> announced("game.cq.Result");

void Result::show(const State& state)
{
    constexpr const char* ribbons[] = {"ribbon-gold", "ribbon-blue", "ribbon-violet"};
    const std::vector<int> ranking = state.ranking();
    const bool takes_part = state.seat != nobody;
    // A spectator has no rank of their own; the 1 only selects the blue ribbon, and the title
    // names the leading team instead. A player's rank indexes `ribbons`, so that array needs an
    // entry for each possible rank.
    const int place = takes_part ? state.placeOf(state.own()) : 1;
    part<Panel>("ribbon").setLook(ribbons[place]);
    part<TextField>("text_title")
        .setText(takes_part ? textOf("UI_CQ_RESULT_" + std::to_string(place + 1))
                            : textOf("UI_CQ_RESULT_OTHERS", {nameOfSide(state, ranking.front())}));
    part<TextField>("text_prize").setText(textOf(state.prize.empty() ? "UI_CQ_RESULT_WATCHED" : "UI_CQ_RESULT_PRIZE"));
    CRewardQuest reward;
    reward.MakeDataWithCode(state.prize);
    prize.count = CSlotAsset::Count::Gained;
    prize.Build(&reward);
    for (CSlotAsset* cell : prize.parts<CSlotAsset>("instSlot_", 3)) cell->visible = cell->GetValid();
    showSides(state, ranking);
    showPlayers(state);
    visible = true;
}

void Result::showSides(const State& state, const std::vector<int>& ranking)
{
    // `place` is the row, not the rank: with 50, 50 and 30 points the three rows show the ranks 1,
    // 1 and 3.
    for (std::size_t place = 0; place < ranking.size(); ++place) {
        const Clip& side = part("side_" + std::to_string(place));
        const int team = ranking[place];
        side.part<Panel>("plate").setLook("cq-plate-" + std::to_string(team));
        side.part<Panel>("sign").setLook("cq-sign-" + std::to_string(team));
        side.part<Panel>("frame").visible = team == state.own();
        side.part<TextField>("text_place").setText(std::to_string(state.placeOf(team) + 1));
        side.part<TextField>("text_name").setText(nameOfSide(state, team));
        side.part<TextField>("text_points").setText(StringUtil::commaInt(state.sides[team].points));
    }
}

void Result::showPlayers(const State& state)
{
    std::vector<int> order(seats);
    std::iota(order.begin(), order.end(), 0);
    // Players with equal scores stay in the order of their seats. Unlike teams, they get different
    // ranks, because the rank shown is the row number.
    std::ranges::stable_sort(order, std::greater(), [&](int player) { return state.players[player].score; });
    for (std::size_t place = 0; place < order.size(); ++place) {
        const Clip& row = part("row_" + std::to_string(place));
        const Player& player = state.players[order[place]];
        row.part<Panel>("own").visible = order[place] == state.seat;
        // `teamOf` expects the index of a hero, so the player's number is turned into that of
        // their first hero.
        row.part<Panel>("sign").setLook("cq-sign-" + std::to_string(State::teamOf(order[place] * heroes_each)));
        row.part<TextField>("text_rank").setText(std::to_string(place + 1));
        row.part<TextField>("text_name").setText(player.name);
        row.part<TextField>("text_taken").setText(std::to_string(player.taken));
        row.part<TextField>("text_felled").setText(std::to_string(player.felled));
        row.part<TextField>("text_score").setText(StringUtil::commaInt(player.score));
    }
}

} // namespace cq
