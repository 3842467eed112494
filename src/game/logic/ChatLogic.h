#pragma once

#include <functional>
#include <string>
#include <vector>

#include "lib/Updater.h"
#include "lib/Xml.h"

/// The chat. Polls the chat server every few seconds, sends the player's lines, and keeps the last lines of each
/// channel. A channel has the name of its tab on the chat page: "guild", "cq" for a conquest, "clan" or "team". Any
/// other name means the public channel.
class ChatLogic {
public:
    static inline int cq_id = 0, cq3_id = 0;       ///< the player's rooms in the conquests; 0 for none
    static inline std::string curr_tab = "Entire"; ///< the channel whose newest line the chat bar shows
    static inline std::string notice;              ///< the notice of the public channel
    static inline Updater chat_updater;            ///< called after new lines or a new notice

    static void startChat();
    /// Sends a line, unless it contains a forbidden word. If the line isn't sent or can't be delivered, a message
    /// appears in the channel and `lost` is called.
    static void chat(const std::string& text, const std::string& tab, std::function<void()> lost);
    static void ins_repeat_error(const std::string& tab); ///< tells the player that they write too often

    /// Returns the last lines, as markup.
    static std::vector<std::string> getLogList(const std::string& tab, std::size_t count);

private:
    static void poll();
    static void chatLoaded(const Element& answer);
    static void countDown();
};
