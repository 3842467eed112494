#pragma once

#include <vector>

#include "game/display/DialogPage.h"

/// A dialog in which a hero speaks to the player, one text per tap. The hero introduces a new screen, thanks the
/// player, or explains what a new level brings. If the hero is unknown, the guide speaks.
class LevelupDialogPage : public DialogPage {
public:
    using DialogPage::DialogPage;

    /// `callback` is called after the player has read the last text. `waits_for_quiet`: whether the dialog stays hidden
    /// while popups or effects are shown.
    static void load(int hero_model_id, std::vector<std::string> texts, std::function<void()> callback = {},
                     bool waits_for_quiet = false);
    static void loadLevelUp(); ///< explains what a new level brings

    /// Introduces a screen to the player. `words` are the keys of the texts. The texts are shown at each visit until
    /// the player has read all of them. Calls `heard` after the last text, or immediately if the player has read the
    /// texts before.
    static void welcome(const std::string& screen, int hero_model_id, std::initializer_list<const char*> words,
                        bool waits_for_quiet = false, Then<> heard = {});

    void onCreated() override;
    void onActivated(int hero_model_id, std::vector<std::string> texts, std::function<void()> callback,
                     bool waits_for_quiet);
    void nextDialog() override;

private:
    Bitmap& instChar = part("instChar");
    DisplayObject& instGuide = part("instGuide");
    TextField& text_name = part("text_name");
    TextField& text_single = part("text_single");

    std::vector<std::string> text_list; ///< the texts that aren't shown yet
    std::function<void()> ok_callback;
};
