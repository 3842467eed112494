#pragma once

#include "platform/Button.h"
#include "platform/Callback.h"
#include "platform/Clip.h"

/// A row of buttons of which one is chosen. In art, with the size of one tab and the way to the next:
///
///     <tabs name="tabs" at="70 114" size="232 58" step="240 0" badge="badge-reward">
///       <button look="tab" key="UI_QUEST_PAGE_TEXT_IMAGE_TEXT_MAIN_MISSION"/>
///       <button look="tab" icon="icon-time" key="UI_PAGE_QUEST_IMAGE_BTN_TAB_QUEST_DAILY"/>
///     </tabs>
///
/// The buttons are called btn_tab_0, btn_tab_1 and so on, unless the art names them.
class Tabs : public Clip {
public:
    explicit Tabs(const ArtNode& art);

    /// Hears of each tap on a tab, when that is the chosen one. The tutorial may keep tabs for later: it knows them by
    /// the names of these controls, "" being always free. One name holds for all.
    void onChosen(Callback<int> call, std::vector<std::string> controls = {});

    int chosen() const { return chosen_; }
    void choose(int tab); ///< without telling anybody

    void setBadge(int tab, bool shows); ///< in a corner of the tab: something waits there

private:
    void tapped(int tab);

    std::vector<Button*> buttons_;
    std::vector<DisplayObject*> badges_;
    Callback<int> call_;
    std::vector<std::string> controls_;
    int chosen_ = 0;
};
