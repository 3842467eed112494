#pragma once

#include <functional>

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// The base of all tooltips: a box that grows with its text and its row of buttons, and points at what was tapped. A
/// tap on the box hides it.
class CTooltip : public Clip {
public:
    explicit CTooltip(const ArtNode& art = {}); ///< `art` contains the buttons, if there are any

    void SetAddToMC(Container& layer); ///< adds the tooltip above everything in the layer, hidden
    void Hide() { visible = false; }

protected:
    void onButton(const char* button, std::function<void()> action);

    static constexpr double narrow = 350, wide = 471;

    /// Fills the box. Shows the named buttons in a row and hides the others.
    void write(const std::string& text, const std::vector<std::string>& buttons = {}, double width = narrow);

    /// Shows the box next to the tapped thing, on a side where the screen has room. `depth` says where the box begins:
    /// 0.5 is the middle of the thing, 1 its lower edge.
    void showAt(const DisplayObject& tapped, double depth = 0.5);

private:
    /// Shows the named buttons in a row at `y`, and hides the others. Returns the height of the row.
    double placeButtons(const std::vector<std::string>& buttons, double width, double y);

    std::shared_ptr<Clip> box = Classes::make("game.display.Tooltip.Box");
    Panel& instTrunk = box->part("instTrunk");
    Panel& instIndicator = box->part("instIndicator");
    TextField& text_desc = box->part("text_desc");
};
