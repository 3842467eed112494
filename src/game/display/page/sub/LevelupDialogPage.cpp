/*
 * Shows a queue of texts in one dialog, a tap at a time, and runs a callback once the queue is
 * used up. The static functions build the texts for an occasion and go through `load`, which opens
 * the page. `onActivated` stores the texts and the callback, sets up the speaker and shows the
 * first text; after that, each click goes to `nextDialog`.
 */
#include "game/display/page/sub/LevelupDialogPage.h"

#include "game/common/data/ImageResource.h"
#include "game/control/GameVarControl.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/PlayerData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/HeroModel.h"
#include "game/display/GameView.h"
#include "lib/L.h"
#include "lib/blankAfter.h"

const Announce<LevelupDialogPage> announced{{.key = "levelup_dialog", .is_dialog = true}};

namespace {

/// Returns which places of the squad the new level has opened; empty if it has opened none.
std::string newPlaces(int level)
{
    const Player& player = *GameData::player;
    std::string places;
    // Compares the level that unlocks the player's present maximum with `level`, so
    // `GameData::player` must already hold the slot counts of the new level.
    if (PlayerData::getSquadSlotUnlockLevel(player.squad_slot_max) == level)
        places = L::g("UI_LEVELUP_DIALOG_TEXT_MSG_SQUAD_PLACE");
    if (PlayerData::getRuneSlotUnlockLevel(player.rune_slot_max) == level)
        places += blankAfter(places) + L::g("UI_LEVELUP_DIALOG_TEXT_MSG_RUNE_SLOT");
    return places;
}

} // namespace

void LevelupDialogPage::load(int hero_model_id, std::vector<std::string> texts, std::function<void()> callback,
                             bool waits_for_quiet)
{
    // With no texts, no page opens and `callback` is dropped without being called.
    if (!texts.empty()) open<LevelupDialogPage>(hero_model_id, std::move(texts), std::move(callback), waits_for_quiet);
}

void LevelupDialogPage::loadLevelUp(int level)
{
    constexpr int teacher = 381;

    std::string news;
    for (const char* key : {"UI_LEVELUP_DIALOG_TEXT_MSG_INFO1", "UI_LEVELUP_DIALOG_TEXT_MSG_INFO2",
                            "UI_LEVELUP_DIALOG_TEXT_MSG_INFO3", "UI_LEVELUP_DIALOG_TEXT_MSG_INFO4"})
        news += blankAfter(news) + L::g(key);
    std::vector<std::string> texts{news, newPlaces(level)};
    // `newPlaces` returns an empty text when the level opens nothing. Left in, it would cost the
    // player a tap on a blank dialog.
    std::erase(texts, "");
    const bool comes_with_a_victory = true;
    load(teacher, std::move(texts), {}, comes_with_a_victory);
}

void LevelupDialogPage::welcome(const std::string& screen, int hero_model_id, std::initializer_list<const char*> words,
                                bool waits_for_quiet, Then<> heard)
{
    const std::string known = screen + "_welcome";
    if (GameVarControl::has(known)) return heard();
    std::vector<std::string> texts;
    for (const char* key : words) texts.push_back(L::g(key));
    // The introduction is saved as known after its last text, not when it opens, so one that is
    // cut short is shown again next time.
    const auto all_heard = [known, heard = std::move(heard)] {
        GameVarControl::save(known, true);
        heard();
    };
    load(hero_model_id, std::move(texts), all_heard, waits_for_quiet);
}

void LevelupDialogPage::onCreated()
{
    onClick([this] { nextDialog(); });
}

void LevelupDialogPage::onActivated(int hero_model_id, std::vector<std::string> texts, std::function<void()> callback,
                                    bool waits_for_quiet)
{
    text_list = std::move(texts);
    ok_callback = std::move(callback);
    visible = true;
    if (waits_for_quiet) waitForQuiet();
    const auto model = HeroData::getModel(hero_model_id);
    ImageResource::show(instChar, "images", model ? model->image : "", "png");
    // Without a model, as for id 0, the guide's own picture takes the place of the hero's image.
    instGuide.visible = !model;
    text_name.setText(model ? model->name : L::g("UI_PAGE_TUTORIAL_TEXT_MSG_NAME_ATHENA"));
    nextDialog();
}

void LevelupDialogPage::nextDialog()
{
    if (!text_list.empty()) {
        text_single.setMarkup(text_list.front());
        text_list.erase(text_list.begin());
        return;
    }
    // The callback is moved out of the member before it runs, so a further call of `nextDialog`
    // can't run it twice.
    if (const auto callback = std::exchange(ok_callback, {})) callback();
    GameView::unloadPage(*this);
}
