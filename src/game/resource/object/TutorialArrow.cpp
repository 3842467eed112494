#include "game/resource/object/TutorialArrow.h"

#include <numbers>

#include "platform/Stage.h"

const Announce<TutorialArrow> announced;

void TutorialArrow::pointAt(const DisplayObject& part, double turned, const std::string& words)
{
    constexpr double overlap = 8; ///< how far the tip of the arrow reaches over the edge of `part`

    const double angle = turned * std::numbers::pi / 180;
    const Point towards{-std::sin(angle), std::cos(angle)};
    const Rect place = part.stageSpace().around(part.bounds());
    x = place.x + place.width / 2 - towards.x * (place.width / 2 - overlap);
    y = place.y + place.height / 2 - towards.y * (place.height / 2 - overlap);
    instArrow.turn = turned;
    text_msg.setMarkup(words);
    placeWords(towards);
}

void TutorialArrow::show(bool shown)
{
    visible = shown;
    if (shown)
        instArrow.play();
    else
        instArrow.stop();
}

/// Places the text and its box at the tail of the arrow. If the screen has no room there, places them beside the arrow.
void TutorialArrow::placeWords(Point towards)
{
    constexpr double margin = 16, edge = 6;

    const double width = text_msg.textWidth() + 2 * margin, height = text_msg.textHeight() + 2 * margin;
    const auto within = [](double middle, double size, double end) {
        return std::clamp(middle, size / 2 + edge, end - size / 2 - edge);
    };
    const Point behind{x - towards.x * (instArrow.height() + width / 2),
                       y - towards.y * (instArrow.height() + height / 2)};
    Point middle{within(behind.x, width, Stage::width), within(behind.y, height, Stage::height)};
    // Above the arrow or to its left, or on the other side if the screen ends there.
    const auto beside = [&](double tip, double size) {
        const double away = (instArrow.width() + size) / 2;
        return tip - away < size / 2 + edge ? tip + away : tip - away;
    };
    if (std::abs(towards.y) < 0.1 && middle.x != behind.x) middle.y = beside(middle.y, height);
    if (std::abs(towards.x) < 0.1 && middle.y != behind.y) middle.x = beside(middle.x, width);

    box.resize(width, height);
    box.x = -width / 2;
    box.y = -height / 2;
    instChat.x = middle.x - x;
    instChat.y = middle.y - y;
}
