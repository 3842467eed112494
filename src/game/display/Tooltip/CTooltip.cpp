#include "game/display/Tooltip/CTooltip.h"

#include <algorithm>

#include "game/Config.h"
#include "game/display/onTap.h"
#include "platform/Button.h"
#include "platform/Stage.h"

namespace {

constexpr double edge = 16;   ///< space left and right of the box, for the arrow that points at the tapped thing
constexpr double margin = 20; ///< space below the content

} // namespace

CTooltip::CTooltip(const ArtNode& art) : Clip(art)
{
    addAt(box, 0);
    text_desc.growWithText();
    onClick([this] { visible = false; });
}

void CTooltip::SetAddToMC(Container& layer)
{
    visible = false;
    layer.add(shared_from_this());
}

void CTooltip::onButton(const char* button, std::function<void()> action)
{
    onTap(part<Button>(button), "btn_click1", std::move(action));
}

void CTooltip::write(const std::string& text, const std::vector<std::string>& buttons, double width)
{
    text_desc.setWidth(width - 2 * text_desc.x);
    text_desc.setMarkup(text);
    const double text_end = text_desc.y + text_desc.height();
    const double row = placeButtons(buttons, width, text_end + margin / 2);
    const double height = text_end + margin + (row > 0 ? row + margin / 4 : 0);
    instTrunk.resize(width - 2 * edge, height);
    declared = {0, 0, width, height};
}

double CTooltip::placeButtons(const std::vector<std::string>& buttons, double width, double y)
{
    constexpr double gap = 2;

    for (const auto& child : children())
        if (dynamic_cast<Button*>(child.get())) child->visible = false;

    std::vector<Button*> row;
    double length = -gap, height = 0;
    for (const std::string& name : buttons) {
        row.push_back(&part<Button>(name));
        length += row.back()->width() + gap;
        height = std::max(height, row.back()->height());
    }
    double x = (width - length) / 2;
    for (Button* button : row) {
        button->visible = true;
        button->x = x;
        button->y = y;
        x += button->width() + gap;
    }
    return height;
}

void CTooltip::showAt(const DisplayObject& tapped, double depth)
{
    const Rect own = tapped.bounds();
    const Point at = tapped.toStage({own.x + own.width / 2, own.y + own.height * depth});
    const bool to_left = at.x + width() > Config::SCREEN_WIDTH, upwards = at.y + height() > Config::SCREEN_HEIGHT;
    // If the box fits neither below nor above the tapped point, it begins at the top of the screen. Its pointer still
    // points at the tapped point.
    const Point corner{to_left ? at.x - width() : at.x, upwards ? std::max(0.0, at.y - height()) : at.y};

    const Point in_layer = parent() ? parent()->fromStage(corner) : corner;
    x = in_layer.x;
    y = in_layer.y;
    instIndicator.x = to_left ? width() : 0;
    instIndicator.y = at.y - corner.y;
    instIndicator.scale_x = to_left ? -1 : 1;
    instIndicator.scale_y = upwards ? -1 : 1;
    if (!visible) Stage::changedUnderFinger(); // otherwise, a double tap would show and hide the tooltip
    visible = true;
}
