#pragma once

#include <string>

#include "lib/Bean.h"

/// A line of the chat.
struct ChatLog : Bean<ChatLog> {
    std::int64_t id = 0;         ///< ascending in each channel; 0 for a line that only this player sees
    std::string type, name, msg; ///< channel, sender and text; lines from the game have no sender
    std::string msg_type;        ///< "Admin", "Error", "Notice" or "System" if the line is official
    double chat_at = 0;          ///< milliseconds since the epoch

    static constexpr auto nodes =
        fields<&ChatLog::id, &ChatLog::type, &ChatLog::name, &ChatLog::msg, &ChatLog::msg_type, &ChatLog::chat_at>();

    /// Returns whether the player can see the line. An error is shown only to the player whom it concerns.
    bool isFor(const std::string& player) const { return msg_type != "Error" || name == player; }

    /// Returns the line as markup, coloured by its kind. Markup that players have written is escaped.
    std::string text(const std::string& player) const;
};
