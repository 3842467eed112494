#include "game/logic/ClanLogic.h"

#include <algorithm>

#include "game/Ui.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "lib/L.h"

std::vector<std::shared_ptr<ClanBoard>> ClanLogic::board_list;
RankingData::List ClanLogic::clan_rank_list;
const PlayerScoped of_player(ClanLogic::board_list, ClanLogic::clan_rank_list);

namespace {

/// Sends a request about the clan's message board, and stores all posts from the answer.
void onBoard(Action request, const Then<>& then)
{
    if (!ClanData::guildClan) return;
    request.with("clan_id", ClanData::guildClan->id).send([then](const Answer& answer) {
        ClanLogic::board_list = makeList<ClanBoard>(answer.child("clan_board_list").children("clan_board"));
        std::ranges::stable_sort(ClanLogic::board_list, std::greater(), &ClanBoard::id);
        then();
    });
}

/// Creates an action on the clan's message board. If the answer is lost, the client reloads the board instead of asking
/// the player to retry.
Action change(const char* path, const Then<>& shown = {})
{
    return Action(path).ifLost([shown] { ClanLogic::requestClanBoardList(shown); });
}

} // namespace

void ClanLogic::reqClanInfoOnly()
{
    Question("ostrel/ClanData").inBackground().send();
}

void ClanLogic::reqClanInfo(Then<> loaded)
{
    Question("ostrel/ClanData").send([loaded = std::move(loaded)] {
        if (GameData::player->guild_id <= 0) return ui().tell(L::g("UI_CLAN_LOGIC_TEXT_SIMPLE_POPUP_NO_GUILD"));
        loaded();
    });
}

void ClanLogic::doAttendance()
{
    Action("ostrel/doAttendance").ifLost(Retry::UntilRefused).whenRefused(&reqClanInfoOnly).send([] {
        ui().tell(L::g("UI_CLAN_LOGIC_TEXT_SIMPLE_POPUP_ATTENDED"));
    });
}

void ClanLogic::doBuf(int buff)
{
    Action("ostrel/doBuf").with("buf_id", buff).ifLost(Retry::UntilRefused).send();
}

void ClanLogic::reqClanRankOpen(Then<> loaded)
{
    Question("ostrel/RankList").send([loaded = std::move(loaded)](const Answer& answer) {
        clan_rank_list = RankingData::read(answer);
        loaded();
    });
}

void ClanLogic::reqChangeNotice(const std::string& notice, Then<> changed)
{
    Action("ostrel/changeNotice").with("notice", notice).send(std::move(changed));
}

void ClanLogic::chkAndChange()
{
    Action("ostrel/chkAndChangeGuild").send();
}

void ClanLogic::requestClanBoardList(Then<> loaded)
{
    onBoard(Question("ostrel/ClanBoardList"), loaded);
}

void ClanLogic::doWriteBoard(const std::string& text, Then<> written)
{
    const int last_post = board_list.empty() ? 0 : board_list.front()->id; // an older post may have the same text
    const auto stands = [=] {
        const bool is_there = std::ranges::any_of(board_list, [&](const auto& post) {
            return post->id > last_post && post->player_id == GameData::player->id && post->detail == text;
        });
        if (is_there) written();
    };
    onBoard(change("ostrel/doWriteBoard", stands).with("msg", text), written);
}

/// Deletes a post. If the server refuses, somebody else may have deleted the post before: the client reloads the board.
void ClanLogic::doDelBoard(int post_id)
{
    const auto lookAgain = [] { requestClanBoardList({}); };
    onBoard(change("ostrel/doDelBoard").with("msg_id", post_id).whenRefused(lookAgain), {});
}

RankingData::Row ClanLogic::getMyClan()
{
    const auto clan = ClanData::guildClan;
    if (!clan) return nullptr;
    const auto row = std::make_shared<BattlePlayer>();
    row->rank = clan->rank;
    row->name = clan->name;
    row->level = clan->member_count;
    row->guild_name = clan->image;
    row->ladder = std::int64_t(clan->ladder);
    return row;
}
