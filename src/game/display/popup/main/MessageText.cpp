/*
 * Sets a message and then moves its field so that the text is centred vertically.
 */
#include "game/display/popup/main/MessageText.h"

MessageText::MessageText(TextField& field) : field_(field), base_message_y_(field.y)
{
    field_.ignorePointer();
}

void MessageText::showMarkup(std::string_view markup)
{
    field_.setMarkup(markup);
    place();
}

void MessageText::showPlain(std::string_view text)
{
    field_.setText(text);
    place();
}

void MessageText::place()
{
    // Starts from the original y, so repeated messages don't drift. Height 100 and text height 41
    // give 29.5, rounded to 30.
    field_.y = base_message_y_ + std::floor((field_.height() - field_.textHeight()) / 2 + 0.5);
}
