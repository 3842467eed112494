/*
 * Lists the heroes of one grade at a time. Build() turns the chosen tab into a grade, collects the
 * heroes with heroesOf() and fills the list with their cards. It runs when a tab is chosen and
 * when the page is activated. onChanged() updates just the event marker, so a data change leaves
 * the list and its scroll position alone.
 */
#include "game/display/page/sub/DictionaryPage.h"

#include <algorithm>

#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/model/EventModels.h"
#include "game/display/GameView.h"
#include "game/display/PageDictionary/DictionaryCard.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/page/sub/PubPage.h"
#include "lib/StringUtil.h"

const Announce<DictionaryPage> announced{
    {.key = "dictionary", .level = 2, .back_to = "frame", .tracked_as = "도감 화면"}};

namespace {

constexpr int best_grade = 6;

/// Returns the heroes of this grade. The heroes of the current event come first.
std::vector<std::shared_ptr<const HeroModel>> heroesOf(int grade)
{
    std::vector<std::shared_ptr<const HeroModel>> heroes;
    const auto add = [&](const std::shared_ptr<const HeroModel>& hero) {
        // A hero of the event can also be in the full list, so one who is already in the result is
        // skipped. The null test in the next line covers an event id without a model.
        const bool is_there = std::find(heroes.begin(), heroes.end(), hero) != heroes.end();
        if (hero && hero->grade == grade && !is_there) heroes.push_back(hero);
    };
    if (GameData::hero_event)
        for (const std::string& id : StringUtil::split(GameData::hero_event->hero_ids, ","))
            add(HeroData::getModel(std::atoi(id.c_str())));
    // The test for a name and a description applies to the full list. Heroes of the event are
    // added without it.
    for (const auto& hero : HeroData::getHeroModelList())
        if (!hero->name.empty() && !hero->desc.empty()) add(hero);
    return heroes;
}

} // namespace

void DictionaryPage::onCreated()
{
    onTap(part("btn_pub"), "btn_click1", &PubPage::load);
    tabs.onChosen([this] { Build(); });
}

void DictionaryPage::onActivated()
{
    constexpr int guide = 166;

    LevelupDialogPage::welcome("dictionary", guide,
                               {"UI_DICTIONARY_PAGE_TEXT_DIALOG_FIRST", "UI_DICTIONARY_PAGE_TEXT_DIALOG_SECOND",
                                "UI_DICTIONARY_PAGE_TEXT_DIALOG_THIRD", "UI_DICTIONARY_PAGE_TEXT_DIALOG_FOURTH"});
    onChanged();
    tabs.choose(0);
    Build();
}

void DictionaryPage::onChanged()
{
    instEventEffect.visible = !HeroData::pub_event_list.empty();
}

/// Closes the guide's dialog, which explains this page.
void DictionaryPage::onDeactivated()
{
    // If the dialog isn't there, findPage() gives nothing and there is nothing to unload.
    if (const auto guide = findPage("levelup_dialog")) GameView::unloadPage(*guide);
}

void DictionaryPage::Build()
{
    // The tabs run from the best grade down: tab 0 shows grade 6, tab 1 grade 5, and so on.
    list.fill(heroesOf(best_grade - tabs.chosen()), &DictionaryCard::Build);
    list.toTop();
}
