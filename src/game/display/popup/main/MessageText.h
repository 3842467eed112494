#pragma once

#include <string_view>

#include "platform/TextField.h"

/// The message field of a dialog. Centres the text vertically in its area of the layout.
class MessageText {
public:
    explicit MessageText(TextField& field);

    void showMarkup(std::string_view markup);
    void showPlain(std::string_view text);

private:
    void place();

    TextField& field_;
    double base_message_y_;
};
