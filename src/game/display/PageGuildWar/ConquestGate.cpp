/*
 * Draws the gate in one of two modes. While the conquest is open and its entry state has a row in
 * `stages`, that row supplies the message and the one visible button, and the participants are
 * shown. Otherwise the guide with the schedule or the rewards message takes their place. `load()`
 * attaches the taps, while `Build()` redraws everything from its arguments and the public fields,
 * so `refusal` and `has_rewards` have to be set before it.
 */
#include "game/display/PageGuildWar/ConquestGate.h"

#include <algorithm>

#include "game/display/onTap.h"
#include "game/display/page/pop/CQPage.h"
#include "game/logic/GuildWarLogic.h"
#include "lib/L.h"
#include "platform/Leaves.h"

const Announce<ConquestGate> announced;

namespace {

using StateView = GcqMainModel::StateView;

// Two states share "btn_in": it is visible but disabled in `Matched`, and can be tapped in
// `Running`. A state without a row here makes `Build()` treat the conquest as not held.
const struct {
    EntryState state;
    const char *text, *button;
} stages[] = {
    {EntryState::NotQueued, "UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_JOIN_OPEN", "btn_join"},
    {EntryState::Queued, "UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_JOIN_SUCCESS", "btn_cancel"},
    {EntryState::Matched, "UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_WAIT_START", "btn_in"},
    {EntryState::Running, "UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_NOW_WAR", "btn_in"},
};

} // namespace

// The handlers keep a reference to `conquest`, so it must stay alive for as long as the buttons
// can be tapped.
void ConquestGate::load(Conquest& conquest, std::function<void()> join)
{
    onTap(part("btn_join"), "btn_click1", std::move(join));
    onTap(part("btn_cancel"), "btn_click1", [&conquest] { GuildWarLogic::onLeave(conquest); });
    onTap(part("btn_in"), "btn_click1", [&conquest] { Page::open<CQPage>(conquest.traits.kind); });
}

void ConquestGate::Build(const Conquest& conquest, const std::string& queue, const std::vector<Party>& parties)
{
    const auto schedule = conquest.chkGcqMain();
    const EntryState state = conquest.getState();
    const auto* stage = std::ranges::find(stages, state, [](const auto& row) { return row.state; });
    // `stage->text` and `stage->button` are read only when this is true, so the test against the
    // end of the table protects both. The schedule may be null, which also means not held.
    const bool is_held = schedule && schedule->getStateView() == StateView::Open && stage != std::end(stages);
    const bool is_queue = state == EntryState::NotQueued || state == EntryState::Queued;

    // A refusal matters only before the player has queued. In the other states the text of the
    // stage is shown even if `refusal` is still set.
    const bool is_refused = state == EntryState::NotQueued && !refusal.empty();
    part<TextField>("text_state").setText(!is_held ? "" : is_refused ? refusal : L::g(stage->text));
    part<TextField>("text_status")
        .setText(!is_held                       ? ""
                 : is_queue                     ? queue
                 : state == EntryState::Matched ? std::to_string(conquest.enter_timer.count)
                                                : "");
    // When the conquest isn't held, "btn_join" stays visible as the only button, but it is
    // disabled below.
    for (const char* button : {"btn_join", "btn_cancel", "btn_in"})
        part<Button>(button).visible =
            is_held ? std::string_view(button) == stage->button : button == std::string_view("btn_join");
    part<Button>("btn_join").enable(is_held);
    part<Button>("btn_join").setLook(is_refused ? "early" : "confirm");
    part<Button>("btn_in").enable(state == EntryState::Running);
    // An empty list still runs through all three places and so clears names left from an earlier
    // call.
    showParties(is_held ? parties : std::vector<Party>());
    part<DisplayObject>("instSlots").visible = is_held;
    part<DisplayObject>("instRewardGuide").visible = !is_held;
    if (!is_held) showSchedule(schedule.get());
}

// Fills the three places in order and ignores further parties. With two parties, the third place
// gets a default `Party`: no name, grade 0 and no region, which brings up "instBlank".
void ConquestGate::showParties(const std::vector<Party>& parties)
{
    constexpr std::size_t places = 3;
    for (std::size_t i = 0; i < places; ++i) {
        const Clip& slot = part("instSlots.instSLot" + std::to_string(i + 1));
        const Party party = i < parties.size() ? parties[i] : Party();
        slot.part<TextField>("text_name").setText(party.name);
        slot.part<Clip>("instIconGuildGrade").visible = party.grade > 0;
        slot.part<Clip>("instIconGuildGrade").stopAt(party.grade);
        slot.part<Panel>("instRegion").visible = !party.region.empty();
        if (!party.region.empty()) slot.part<Panel>("instRegion").setLook(party.region);
        // A player has grade 0, so a region alone is enough to keep the place from looking blank.
        slot.part<DisplayObject>("instBlank").visible = party.grade <= 0 && party.region.empty();
    }
}

// Picks one of three outcomes: rewards can be collected, the next day is known, or nothing is
// planned. Rewards win over the next day. `schedule` may be null, which leads to the last outcome.
// Each field is written in every case, so no old text remains.
void ConquestGate::showSchedule(const GcqMainModel* schedule)
{
    const Clip& guide = part("instRewardGuide");
    const bool pays = has_rewards && schedule && schedule->getStateView() == StateView::Rewards;
    const bool has_next = !pays && schedule && !schedule->day_name.empty();
    const auto write = [&](const char* field, const std::string& text) { guide.part<TextField>(field).setText(text); };
    write("text_rewards", pays ? L::g("UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_REWARDS") : "");
    write("text_title", pays       ? ""
                        : has_next ? L::g("UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_NEXT")
                                   : L::g("UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_NONE"));
    write("text_day", has_next ? schedule->day_name : "");
    write("text_time", has_next ? schedule->day_start + " - " + schedule->day_end : "");
}
