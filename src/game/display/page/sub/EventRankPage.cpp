/*
 * Shows the player's standing in the defence event on one tab and the ranking on the other.
 * choose() sets the tab, and onChanged() then shows and builds the matching part. A tap on the
 * ranking tab sends a request and draws the rows known so far; the watch on RankingData::loaded
 * later stores the new rows in mRankArray and draws again. Leaving the page drops the rows and the
 * watch on the countdown, and each visit starts on the reward tab.
 */
#include "game/display/page/sub/EventRankPage.h"

#include "game/data/AttackData.h"
#include "game/data/bean/EventDefense.h"
#include "game/display/CDrovutil.h"
#include "game/display/popup/main/EventRewardPopup.h"
#include "game/logic/EventLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<EventRankPage> announced{{.key = "event_rank", .level = 5, .back_key = false}};

void EventRankPage::onCreated()
{
    tabs.onChosen([this](int tab) {
        if (tab == Ranking) EventLogic::requestEventRanking();
        choose(Tab(tab));
    });
    onTap(part("insRewardSlot.btn_reward"), "btn_click1", [] { Popup::open<EventRewardPopup>(); });
    rankings_ = RankingData::loaded.watch([this](RankingData::Kind kind, const RankingData::List& rows) {
        // Other rankings are reported through the same signal, and a reply can arrive after the
        // page was left. Both are ignored, so mRankArray holds nothing but rows of the event.
        if (kind != RankingData::Event || !shown()) return;
        mRankArray = rows;
        choose(Ranking);
    });
}

void EventRankPage::onActivated()
{
    choose(Reward);
}

void EventRankPage::onDeactivated()
{
    // Goes back to "not loaded", which is different from an empty ranking: buildRanking() shows
    // its note just for the latter.
    mRankArray.reset();
    ticks_ = {};
}

void EventRankPage::choose(Tab tab)
{
    tabs.choose(tab);
    instSlotBundle.CleanPage();
    onChanged();
}

void EventRankPage::onChanged()
{
    insRewardSlot.visible = tabs.chosen() == Reward;
    instRanking.visible = tabs.chosen() == Ranking;
    part<TextField>("text_desc")
        .setText(L::g(tabs.chosen() == Reward ? "UI_PAGE_EVENT_RANKING_TEXT_MSG_REWARD_TIME"
                                              : "UI_PAGE_EVENT_RANKING_TEXT_MSG_REWARD_ORDER"));
    if (tabs.chosen() == Reward)
        buildReward();
    else
        buildRanking();
}

void EventRankPage::buildReward()
{
    const auto event = AttackData::chkEventDefense(1);
    const auto standing = event ? AttackData::getEventPlayer(event->id) : nullptr;
    const auto write = [this](const char* name, const std::string& text) {
        part<TextField>((std::string("insRewardSlot.") + name).c_str()).setText(text);
    };
    write("text_name", event ? event->name : L::g("UI_PAGE_WORLD_MAP_TEXT_SIMPLE_POPUP_NO_EVENT"));
    write("text_desc1", event ? event->desc : "");
    write("text_rank", StringUtil::rank(standing ? standing->rank : 0));
    write("text_point", StringUtil::commaInt(standing ? standing->point : 0));
    write("text_remain", "");
    // `standing` can be set only if `event` is, so testing `standing` is enough before `event` is
    // read.
    part<DisplayObject>("insRewardSlot.instNew").visible =
        standing && event->event_remain.count <= 0 && standing->status == 0;
    if (!event) return;
    showRemain(*event);
    // The assignment replaces the watch of the previous build, so repeated calls of onChanged()
    // don't pile up watches.
    ticks_ = event->event_remain.watch([this, event] { showRemain(*event); });
}

void EventRankPage::showRemain(const EventDefense& event)
{
    const int left = event.event_remain.count;
    part<TextField>("insRewardSlot.text_remain")
        .setText(left > 0 ? CDrovutil::ConvertTimeString(left) : L::g("UI_PAGE_EVENT_RANKING_TEXT_MSG_OVER"));
}

void EventRankPage::buildRanking()
{
    instSlotBundle.BuildOn(RankingData::Event, mRankArray.value_or(RankingData::List()));
    instMySlot.BuildOn(RankingData::Event, RankingData::getMyEventRank());
    part<DisplayObject>("instRanking.instMyRow").visible = instMySlot.visible;
    // The note needs a loaded ranking without rows. Before the reply the list is empty too, but
    // the note stays hidden because mRankArray has no value.
    part<DisplayObject>("instRanking.text_empty").visible = mRankArray && mRankArray->empty();
}
