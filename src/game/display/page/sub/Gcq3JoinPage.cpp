/*
 * Lets the player join the personal conquest and see who else is in it. load() authenticates for
 * gcq3Main before it opens the page. onChanged() redraws the menu, the gate, the player list and
 * the join count. It also decides whether the player may join and leaves the result in
 * gate.refusal, which the gate's handler reads at the tap: an empty text leads to the question
 * whether to join, and another text is shown as the reason.
 */
#include "game/display/page/sub/Gcq3JoinPage.h"

#include "game/data/GameData.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"

const Announce<Gcq3JoinPage> announced{{.key = "gcq3_join", .level = 4, .back_key = false}};

namespace {

constexpr int personal_conquest_help = 11;

} // namespace

void Gcq3JoinPage::load()
{
    GuildWarLogic::doAuth(GameData::gcq3Main, [] { open<Gcq3JoinPage>(); });
}

void Gcq3JoinPage::onCreated()
{
    instMenu.ranking = 3;
    onTap(part("btn_desc"), "btn_click1", [] { Popup::open<FuncDescPopup>(personal_conquest_help); });
    gate.load(GameData::gcq3Main, [this] {
        if (gate.refusal.empty())
            DecidePopup::load(L::g("UI_PAGE_GCQ3_JOIN_TEXT_DECIDE_POPUP_JOIN"),
                              [] { GuildWarLogic::doJoin(GameData::gcq3Main); });
        else
            SimplePopup::load(gate.refusal);
    });
    // onChanged() runs for this countdown as well as for changed data. A request placed there
    // would be repeated with the ticks.
    ticks_ = GameData::gcq3Main.enter_timer.watch({this, &Gcq3JoinPage::onChanged});
}

void Gcq3JoinPage::onActivated()
{
    onChanged();
    GameData::gcq3Main.follow_timer.setCount(Conquest::pause);
    if (!GameData::player_gcq) PlayerLogic::reqPlayerGcqInfo(); // a player who is called to a war comes directly here
}

void Gcq3JoinPage::onChanged()
{
    instMenu.Build();
    const Conquest& war = GameData::gcq3Main;
    const auto own = GameData::player_gcq;
    // While player_gcq isn't loaded, no limit is known and the player isn't refused. With a
    // maximum of 3, a cq3_join of 2 still allows a join and 3 doesn't.
    const bool is_over_limit = own && own->cq3_join >= own->cq3_join_max;
    gate.refusal = is_over_limit ? L::g("UI_CONST_MESSAGE_TEXT_MSG_not_enough_cq3_join") : "";
    gate.Build(war, std::to_string(war.player_list.size()) + "/" + std::to_string(war.queue_size),
               {{L::g("UI_PAGE_GCQ3_JOIN_TEXT_REGION_1"), 0, "cq-shield-0"},
                {L::g("UI_PAGE_GCQ3_JOIN_TEXT_REGION_2"), 0, "cq-shield-1"},
                {L::g("UI_PAGE_GCQ3_JOIN_TEXT_REGION_3"), 0, "cq-shield-2"}});
    part<TextField>("text_title_players")
        .setText(L::g(war.isMatched() ? "UI_PAGE_GCQ3_JOIN_TEXT_FIGHTING" : "UI_PAGE_GCQ3_JOIN_TEXT_WAITING"));
    const std::string players = listPlayers();
    part<TextField>("players.text_players").setText(players);
    // An empty text means that no conquest is open or that nobody is listed. The blank picture
    // covers both cases.
    part<DisplayObject>("instBlank").visible = players.empty();
    part<TextField>("text_count")
        .setText(own ? std::to_string(own->cq3_join) + "/" + std::to_string(own->cq3_join_max) : "");
}

/// Returns the names of the players who wait or fight with this player, one per line. Returns an empty text while no
/// conquest is open.
std::string Gcq3JoinPage::listPlayers() const
{
    const Conquest& war = GameData::gcq3Main;
    const auto schedule = war.chkGcqMain();
    std::string lines;
    // A missing schedule counts as not open. The line break goes before each name except the
    // first, so the text has no empty line at its end.
    if (schedule && schedule->getStateView() == GcqMainModel::StateView::Open)
        for (const auto& player : war.player_list)
            lines += (lines.empty() ? "" : "\n") + ("[" + L::g("UI_TEXT_LEVEL", player->level) + "]") + player->name;
    return lines;
}
