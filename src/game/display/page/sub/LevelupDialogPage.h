#pragma once

#include <vector>

#include "game/display/DialogPage.h"

/// A hero's word to the player, a text a tap: guides to new screens, thanks, what a new level brings. For a hero who is
/// unknown here the guide speaks.
class LevelupDialogPage : public DialogPage {
public:
    using DialogPage::DialogPage;

    /// The callback runs when the last text was read.
    static void load(int hero_model_id, std::vector<std::string> texts, std::function<void()> callback = {},
                     bool waits_for_quiet = false);
    static void loadLevelUp(); ///< the explanation after a new level

    /// Tells who sees a screen first what awaits him there, by the keys of texts; again until he has heard all of it.
    /// The callback runs then, or at once.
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

    std::vector<std::string> text_list; ///< that are still to come
    std::function<void()> ok_callback;
};
