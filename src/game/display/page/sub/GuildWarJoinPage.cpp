/*
 * Shows the state of the conquest in `GameData::guildwar` and lets the player join it. `load()`
 * has to authenticate first; its callback opens the page. From then on, ticks of `enter_timer` and
 * changes of data both lead to `onChanged()`, which rebuilds the menu, the gate and the small
 * ranking from shared data. The gate gets `join()` as its action and a text in `refusal` when
 * joining is impossible.
 */
#include "game/display/page/sub/GuildWarJoinPage.h"

#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/RankingData.h"
#include "game/data/bean/Player.h"
#include "game/display/page/sub/GcqRankingPage.h"
#include "game/display/popup/add/CalendarPopup.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/display/popup/main/GcqRewardPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GuildWarLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<GuildWarJoinPage> announced{{.key = "guildwar", .level = 4, .back_key = false}};

namespace {

constexpr int guild_war_help = 8;

/// Returns what prevents the player's guild from taking part in conquests, or "".
std::string obstacle()
{
    if (GameData::player->guild_id <= 0) return L::g("UI_PAGE_GUILDWAR_JOIN_TEXT_SIMPLE_POPUP_NO_GUILD");
    // A guild that isn't loaded yet passes this check, so missing data alone doesn't refuse the
    // player.
    if (GuildData::guild && GuildData::guild->grade < Guild::conquest_grade)
        return L::g("UI_PAGE_GUILDWAR_JOIN_TEXT_SIMPLE_POPUP_NEED_GUILD_LEVEL");
    return "";
}

/// Returns whether the guild has joined as many conquests today as it can. The limit is 0 until it is loaded.
bool isOverLimit()
{
    const auto& guild = GuildData::guild;
    // With a limit of 3, the third join makes this true. With a limit of 0, it stays false however
    // many joins are counted.
    return guild && guild->cq_join_max > 0 && guild->cq_join >= guild->cq_join_max;
}

/// The server checks the daily limit, because other members may have joined or left the queue.
void join()
{
    // The obstacle is worked out again at this moment, because the guild may have changed since
    // `onChanged()` set the gate's `refusal`.
    if (const std::string reason = obstacle(); reason.empty())
        GuildWarLogic::doJoin(GameData::guildwar);
    else
        SimplePopup::load(reason);
}

} // namespace

void GuildWarJoinPage::load(Then<> left)
{
    // The callback owns `left`, since `load()` returns before the login is answered. The page must
    // be opened before `get()` can attach `left` to it.
    GuildWarLogic::doAuth(GameData::guildwar, [left = std::move(left)] {
        open<GuildWarJoinPage>();
        get<GuildWarJoinPage>()->whenGone(left);
    });
}

void GuildWarJoinPage::onCreated()
{
    instMenu.ranking = 3;
    onTap(part("btn_desc"), "btn_click1", [] { Popup::open<FuncDescPopup>(guild_war_help); });
    onTap(part("btn_rank"), "btn_click1", [] { open<GcqRankingPage>(); });
    onTap(part("btn_rank_reward"), "btn_click1", [] { Popup::open<GcqRewardPopup>(); });
    onTap(part("btn_calendar"), "btn_click1", [] { CalendarPopup::load(CalendarPopup::OfConquest); });
    gate.load(GameData::guildwar, join);
    // Each tick runs the whole of `onChanged()`, so anything added there is repeated throughout
    // the countdown.
    ticks_ = GameData::guildwar.enter_timer.watch({this, &GuildWarJoinPage::onChanged});
}

void GuildWarJoinPage::onActivated()
{
    // Draws what is already known, so the page isn't blank or outdated while `reqAddInfo()` is
    // under way.
    onChanged();
    GameData::guildwar.follow_timer.setCount(Conquest::pause);
    GuildWarLogic::reqAddInfo();
}

void GuildWarJoinPage::onChanged()
{
    instMenu.Build();
    const Conquest& war = GameData::guildwar;
    std::vector<ConquestGate::Party> guilds;
    for (const auto& slot : war.getSlot())
        guilds.push_back(
            // The names stay hidden while the guilds wait.
            {war.isMatched() ? slot->name : L::g("UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_READY"), slot->grade, ""});
    // `refusal` is set before `gate.Build()`. A lasting obstacle takes precedence; the daily limit
    // is reported only if there is none.
    gate.refusal = obstacle();
    if (gate.refusal.empty() && isOverLimit()) gate.refusal = L::g("UI_CONST_MESSAGE_TEXT_MSG_not_enough_cq3_join");
    gate.has_rewards = GameData::player->cq_reward <= 0;
    gate.Build(war, std::to_string(war.getSlotSize()) + "/3", guilds);
    BuildRanking();
}

// Fills five fixed rows and the row of the player's own guild. With three ranked guilds, rows 0 to
// 2 get their values and rows 3 and 4 are blanked, which removes texts from an earlier, longer
// list.
void GuildWarJoinPage::BuildRanking()
{
    constexpr std::size_t shown_rows = 5;

    const auto write = [this](const std::string& row, const std::string& rank, const std::string& name,
                              const std::string& points) {
        part<TextField>("instMiniRank.text_rank_" + row).setText(rank);
        part<TextField>("instMiniRank.text_name_" + row).setText(name);
        part<TextField>("instMiniRank.text_dmg_" + row).setText(points);
    };
    // The id of the player's guild decides, so a guild that is still in `GuildData` isn't shown
    // for a player without one.
    const auto guild = GameData::player->guild_id > 0 ? GuildData::guild : nullptr;
    const RankingData::List best = GuildWarLogic::gcq_rank_list.value_or(RankingData::List());
    for (std::size_t i = 0; i < shown_rows; ++i)
        if (i < best.size())
            write(std::to_string(i), StringUtil::rank(best[i]->rank), best[i]->name,
                  StringUtil::commaInt(best[i]->ladder));
        else
            write(std::to_string(i), "", "", "");
    // `best` is also empty while the ranking isn't loaded, so the guild's own row waits for the
    // list.
    const bool is_ranked = guild && guild->cq_rank > 0 && !best.empty();
    part<DisplayObject>("instMiniRank.instMyRow").visible = is_ranked;
    if (is_ranked)
        write("my", StringUtil::rank(guild->cq_rank), guild->name, StringUtil::commaInt((long long)guild->cq_point));
    else
        write("my", "", "", "");
    // The blank notice needs a ranking that is loaded and has no entries; a ranking that is still
    // missing doesn't show it.
    part<DisplayObject>("instMiniRank.instBlank").visible = GuildWarLogic::gcq_rank_list && best.empty();
    part<TextField>("text_count")
        .setText(guild ? std::to_string(guild->cq_join) + "/" + std::to_string(guild->cq_join_max) : "");
}
