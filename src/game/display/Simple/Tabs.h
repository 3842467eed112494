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

    /// Sets a callback for taps on enabled tabs. The tutorial can disable tabs by the names in `controls`: one name for
    /// each tab, or one for all tabs.
    void onChosen(Callback<int> call, std::vector<std::string> controls = {"always"});

    /// Called at each tap, even on a disabled tab. Runs before the callback of `onChosen()`.
    std::function<void(int tab)> tapped;

    int chosen() const { return chosen_; }
    void choose(int tab); ///< chooses a tab without calling the callback of `onChosen()`

    void setBadge(int tab, bool shows); ///< shows or hides the mark for something new in the tab

private:
    void answerTap(int tab);

    std::vector<Button*> buttons_;
    std::vector<DisplayObject*> badges_;
    Callback<int> call_;
    std::vector<std::string> controls_;
    int chosen_ = 0;
};
