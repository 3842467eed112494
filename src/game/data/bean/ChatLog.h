#pragma once

#include <string>

#include "lib/Bean.h"

/// A line of the chat.
struct ChatLog : Bean<ChatLog> {
    std::int64_t id = 0;         ///< grows with each line of its channel; 0 for a line that only this player reads
    std::string type, name, msg; ///< its channel; who says it, empty for the game itself; what
    std::string msg_type;        ///< "Admin", "Error", "Notice" and "System" come from the game's operators
    double chat_at = 0;          ///< milliseconds since the epoch

    static constexpr auto nodes =
        fields<&ChatLog::id, &ChatLog::type, &ChatLog::name, &ChatLog::msg, &ChatLog::msg_type, &ChatLog::chat_at>();

    bool isFor(const std::string& player) const { return msg_type != "Error" || name == player; }

    /// The line as markup, in the colour of its kind. What players have written is none.
    std::string text(const std::string& player) const;
};
