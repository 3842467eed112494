#pragma once

#include <functional>

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// The box of all tooltips: as high as its text and the row of buttons below it, with a pointer at what was tapped. A
/// tap on it hides it.
class CTooltip : public Clip {
public:
    explicit CTooltip(const ArtNode& art = {}); ///< of the buttons, if it has any

    void SetAddToMC(Container& layer); ///< hidden, above all that the layer holds
    virtual void Hide() { visible = false; }

protected:
    void onButton(const char* button, std::function<void()> action);

    static constexpr double narrow = 350, wide = 471;

    /// Fills the box. The named buttons stand in a row, the others are hidden.
    void write(const std::string& text, const std::vector<std::string>& buttons = {}, double width = narrow);

    /// Shows the box on the side of the tapped thing where the screen has room for it.
    void showAt(const DisplayObject& tapped);

private:
    double placeButtons(const std::vector<std::string>& buttons, double width, double y); ///< returns their height

    std::shared_ptr<Clip> box = Classes::make("game.display.Tooltip.Box");
    Panel& instTrunk = box->part("instTrunk");
    Panel& instIndicator = box->part("instIndicator");
    TextField& text_desc = box->part("text_desc");
};
