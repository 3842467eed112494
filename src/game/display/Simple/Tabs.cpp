/*
 * Lays out the child buttons in a row and gives each an index, which its tap handler passes to
 * `answerTap()`. A tap reaches `tapped` first, then the tutorial check, and only then changes the
 * choice and runs the callback.
 */
#include "game/display/Simple/Tabs.h"

#include "game/display/TutorialLogic.h"
#include "game/display/onTap.h"
#include "platform/Classes.h"

const Announce<Tabs> announced("tabs");

Tabs::Tabs(const ArtNode& art) : Clip(art)
{
    constexpr double badge_size = 34, inwards = 26, upwards = 10;

    const Point step = art.point("step").value_or(Point{}), size{declared->width, declared->height};
    for (const auto& child : children()) {
        auto* button = dynamic_cast<Button*>(child.get());
        if (!button) art.fail("tabs are buttons");
        const int tab = int(buttons_.size());
        if (button->name.empty()) button->name = "btn_tab_" + std::to_string(tab);
        button->x = step.x * tab;
        button->y = step.y * tab;
        onTap(*button, "btn_click1", [this, tab] { answerTap(tab); });
        buttons_.push_back(button);
    }
    for (const Button* button : buttons_) {
        if (!art.has("badge")) break;
        badges_.push_back(&make<Panel>(art.get("badge"), badge_size, badge_size));
        // With a width of 232 and a step of 240, the badge of tab 1 is at x 446, near the right
        // end of its tab.
        badges_.back()->x = button->x + size.x - inwards;
        badges_.back()->y = -upwards;
        badges_.back()->visible = false;
        badges_.back()->ignorePointer();
    }
    declared.reset(); // the declared size is that of one tab, not of the row
    choose(0);
}

void Tabs::onChosen(Callback<int> call, std::vector<std::string> controls)
{
    for (const std::string& control : controls) TutorialLogic::mustKnow(control);
    call_ = std::move(call);
    controls_ = std::move(controls);
}

void Tabs::answerTap(int tab)
{
    if (tapped) tapped(tab);
    // `onChosen()` must come before the first tap: with no names in `controls_`, `at()` throws.
    if (!TutorialLogic::mayTap(controls_.at(controls_.size() == 1 ? 0 : std::size_t(tab)))) return;
    // Chooses first, so `chosen()` already returns the new tab inside the callback.
    choose(tab);
    call_(tab);
}

void Tabs::choose(int tab)
{
    chosen_ = tab;
    for (std::size_t i = 0; i < buttons_.size(); ++i) buttons_[i]->choose(int(i) == tab);
}

void Tabs::setBadge(int tab, bool shows)
{
    // Throws if the layout file has no `badge`, because `badges_` is then empty.
    badges_.at(std::size_t(tab))->visible = shows;
}
