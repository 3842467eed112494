#include "game/display/page/sub/DictionaryPage.h"

#include "game/control/GameVarControl.h"
#include "game/data/HeroData.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/logic/HeroLogic.h"
#include "lib/L.h"

const Announce<DictionaryPage> announced{
    {.key = "dictionary", .level = 2, .back_to = "frame", .tracked_as = "도감 화면"}};

namespace {

constexpr int best_grade = 6;

void welcome()
{
    constexpr int guide = 166;

    if (GameVarControl::has("dictionary_welcome")) return;
    std::vector<std::string> texts;
    for (const char* number : {"FIRST", "SECOND", "THIRD", "FOURTH"})
        texts.push_back(L::g(std::string("UI_DICTIONARY_PAGE_TEXT_DIALOG_") + number));
    LevelupDialogPage::load(guide, texts);
    GameVarControl::save("dictionary_welcome", true);
}

} // namespace

void DictionaryPage::onCreated()
{
    onTap(part("btn_pub"), "btn_click1", [] { HeroLogic::doReqPubEvent(); });
    for (int tab = 0; tab < tabs; ++tab) {
        instList[std::size_t(tab)]->init(best_grade - tab);
        onTap(part("btn_tab_" + std::to_string(tab)), "btn_click1", [this, tab] { choose(tab); });
    }
}

void DictionaryPage::onActivated()
{
    welcome();
    instEventEffect.visible = !HeroData::pub_event_list.empty();
    choose(0);
}

/// What the guide still had to say was about the book.
void DictionaryPage::onDeactivated()
{
    if (const auto guide = findPage("levelup_dialog")) GameView::unloadDialog(*guide);
}

void DictionaryPage::choose(int tab)
{
    for (int i = 0; i < tabs; ++i) instList[std::size_t(i)]->visible = lbl_tab[std::size_t(i)]->visible = i == tab;
    instList[std::size_t(tab)]->gotoTop();
}
