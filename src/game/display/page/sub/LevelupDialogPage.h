#pragma once

#include <vector>

#include "game/display/DialogPage.h"

/// A dialog in which a hero speaks to the player, one text per tap. The hero introduces a new screen, thanks the
/// player, or explains what a new level brings.
class LevelupDialogPage : public DialogPage {
public:
    using DialogPage::DialogPage;

    /// `hero_model_id` is the speaker, or 0 for Athena, the game's guide. `callback` is called after the last text.
    /// `waits_for_quiet`: whether the dialog stays hidden while popups or effects are shown.
    static void load(int hero_model_id, std::vector<std::string> texts, std::function<void()> callback = {},
                     bool waits_for_quiet = false);
    static void loadLevelUp(int level); ///< explains what the new level brings

    /// Introduces a screen when the player opens it for the first time. Calls `heard` after the introduction, or
    /// immediately if there is none. `words` are the keys of the introduction's texts.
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
