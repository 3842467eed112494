#pragma once

#include <functional>

#include "platform/Button.h"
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

    /// Hears of each tap on a tab, when that is the chosen one. `refuses` may keep the player where he is, and tell
    /// why.
    void onChosen(std::function<void(int tab)> call, std::function<bool(int tab)> refuses = {});

    int chosen() const { return chosen_; }
    void choose(int tab); ///< without telling anybody

    void setBadge(int tab, bool shows); ///< in a corner of the tab: something waits there

private:
    void tapped(int tab);

    std::vector<Button*> buttons_;
    std::vector<DisplayObject*> badges_;
    std::function<void(int tab)> call_;
    std::function<bool(int tab)> refuses_;
    int chosen_ = 0;
};
