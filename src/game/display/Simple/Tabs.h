#pragma once

#include "platform/Button.h"
#include "platform/Callback.h"
#include "platform/Clip.h"

/// A row of buttons, one of which is chosen. In a layout file, `size` is the size of one tab, and `step` the distance
/// between tabs:
///
///     <tabs name="tabs" at="70 114" size="232 58" step="240 0" badge="badge-reward">
///       <button look="tab" key="UI_QUEST_PAGE_TEXT_IMAGE_TEXT_MAIN_MISSION"/>
///       <button look="tab" icon="icon-time" key="UI_PAGE_QUEST_IMAGE_BTN_TAB_QUEST_DAILY"/>
///     </tabs>
///
/// The buttons are called btn_tab_0, btn_tab_1 and so on, unless the layout file names them.
class Tabs : public Clip {
public:
    explicit Tabs(const ArtNode& art);

    /// `call` is called after each tap on a tab, also on the chosen one. `controls` are the names of the tabs in
    /// `TutorialLogic`, which can disable them: one for each tab, or one for all. A tab with the name "" is always
    /// enabled.
    void onChosen(Callback<int> call, std::vector<std::string> controls = {});

    std::function<void(int tab)> tapped; ///< called first at each tap, also on a tab that the tutorial disables

    int chosen() const { return chosen_; }
    void choose(int tab); ///< doesn't call the callback

    void setBadge(int tab, bool shows); ///< shows or hides the mark for something new in the tab

private:
    void answerTap(int tab);

    std::vector<Button*> buttons_;
    std::vector<DisplayObject*> badges_;
    Callback<int> call_;
    std::vector<std::string> controls_;
    int chosen_ = 0;
};
