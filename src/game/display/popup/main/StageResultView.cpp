/*
 * Builds the texts of a battle's result and carries out the ways to leave it. The texts depend
 * only on the arguments and the section's data, while the two ways out close the given popup
 * before they open a page.
 */
#include "game/display/popup/main/StageResultView.h"

#include <algorithm>
#include <array>

#include "game/data/AttackData.h"
#include "game/data/bean/EventDefense.h"
#include "game/data/model/SectionModel.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/sub/AttackPage.h"
#include "game/display/page/top/FramePage.h"
#include "game/display/popup/Popup.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

std::string StageResultView::message(const Battle& battle)
{
    constexpr std::array modes = {
        "UI_POPUP_ATTACK_LOSE_TEXT_DESC_LEVEL_NORMAL", "UI_POPUP_ATTACK_LOSE_TEXT_DESC_LEVEL_NIGHTMARE",
        "UI_POPUP_ATTACK_LOSE_TEXT_DESC_LEVEL_HELL", "UI_POPUP_ATTACK_LOSE_TEXT_DESC_LEVEL_INFERNO"};

    const auto section = AttackData::getSectionModel(battle.place);
    if (!section) return "";
    // `number` selects the mode and is limited to the table: 0 gives the first entry, 2 the
    // second, and 7 the fourth.
    if (battle.kind == Battle::Advanced)
        return L::g("UI_POPUP_ATTACK_LOSE_TEXT_DESC_CHAPTER_INFO", section->area_id, section->name,
                    L::g(modes[std::clamp(battle.number, 1, int(modes.size())) - 1]));
    // The text for events leaves out `area_id`, which the text for other stages begins with.
    if (AttackData::eventIn(battle.place))
        return L::g("UI_POPUP_ATTACK_LOSE_TEXT_DESC_STAGE_INFO", section->name, battle.name());
    return L::g("UI_POPUP_ATTACK_LOSE_TEXT_DESC_CHAPTER_STAGE_INFO", section->area_id, section->name, battle.name());
}

std::string StageResultView::amount(int gained)
{
    return StringUtil::commaInt(std::max(0, gained));
}

void StageResultView::goToTown(Popup& popup)
{
    popup.close();
    // The attack page may not exist, for example if it was never opened, so it is unloaded only if
    // found.
    if (const auto page = Page::find<AttackPage>()) GameView::unloadPage(*page);
    Page::open<FramePage>();
}

bool StageResultView::mayGoOn()
{
    return TutorialLogic::chkTutorial("attack_result");
}

void StageResultView::goToAttack(Popup& popup, int option)
{
    popup.close();
    AttackPage::load(option);
}
