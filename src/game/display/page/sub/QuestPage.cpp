#include "game/display/page/sub/QuestPage.h"

#include "game/common/InterDevice.h"
#include "game/display/GameView.h"
#include "game/logic/QuestLogic.h"
#include "game/logic/TutorialLogic.h"

const Announce<QuestPage> announced;

namespace {

constexpr int view_width = 1120, view_height = 464, bar_top = 184, bar_length = 464;

using QuestsOfTab = QuestData::QuestList (*)();
constexpr QuestsOfTab quests_of_tabs[] = {QuestData::getQuestListNormal, QuestData::getQuestListDaily,
                                          QuestData::getQuestListEvent, QuestData::getQuestListEventSe};

} // namespace

void QuestPage::onCreated()
{
    list_->setNewBarPos(bar_top, bar_length);
    list_->init(view_width, view_height, true, &bar);
    instPos.add(list_);
    tooltip_ = Classes::make<CTooltipAsset>();
    tooltip_->SetAddToMC(*this);
    for (int tab = 0; tab < tabs; ++tab)
        onTap(part("btn_tab_" + std::to_string(tab)), "btn_click1", [this, tab] { choose(tab); });
    onTap(part("btn_close"), "btn_click2", [this] { gotoClose(); });
    on(On::Press, [this] { tooltip_->Hide(); });
    quest_changes = QuestData::quest_updater.watch({this, &QuestPage::BuildActivated});
}

void QuestPage::onActivated()
{
    InterDevice::call_google_analytics_send_tracker.update("임무 화면");
    QuestLogic::loadQuestList(false);
    BuildActivated();
}

/// During the tutorial there is but the road.
void QuestPage::choose(int tab)
{
    if (tab > 0 && !TutorialLogic::chkTutorial("daily")) return GameView::alertTutorial();
    mCurTabIndex = tab;
    BuildActivated();
    list_->gotoTop(true);
}

void QuestPage::BuildActivated()
{
    buildTabs();
    const auto quests = quests_of_tabs[mCurTabIndex]();
    instBlank.visible = quests.empty();
    list_->mc->removeAll();
    double y = 0;
    for (const auto& quest : quests) {
        const auto row = Classes::make<CSlotQuest>();
        row->Build(*this, quest, [this](CSlotAsset& cell) { tooltip_->Show(cell, cell.thing()); });
        row->y = y;
        y += row->height();
        list_->mc->add(row);
    }
    list_->fillBack();
    list_->resize();
    bar.visible = !list_->no_scroll;
    if (list_->no_scroll) list_->gotoTop(); // what fits can't be dragged back into sight
}

void QuestPage::buildTabs()
{
    for (int tab = 0; tab < tabs; ++tab) {
        const std::string number = std::to_string(tab);
        part<DisplayObject>("lbl_tab_" + number).visible = tab == mCurTabIndex;
        part<DisplayObject>("effect_n_" + number).visible =
            QuestData::getCompleQuestExistTab(tab + 1) == QuestData::RewardWaits;
    }
}

void QuestPage::gotoClose()
{
    close();
    GameView::loadPage("frame");
}
