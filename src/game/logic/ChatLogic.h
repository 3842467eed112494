#pragma once

#include <functional>
#include <string>
#include <vector>

#include "lib/Updater.h"
#include "lib/Xml.h"

/// The chat: asks its server for news every few seconds, sends what the player writes, and keeps the last lines of each
/// channel. A channel has the name of its tab on the chat page: "guild", "cq" for a conquest, "clan", "team"; any other
/// is everybody's.
class ChatLogic {
public:
    static inline int cq_id = 0, cq3_id = 0;       ///< the conquests whose rooms the player is in
    static inline std::string curr_tab = "Entire"; ///< the channel whose newest line the town shows
    static inline std::string notice;              ///< of everybody's channel
    static inline Updater chat_updater;            ///< tells of new lines and of a new notice

    static void startChat();
    /// Sends a line. `lost` is called when it has reached nobody; the channel says so.
    static void chat(const std::string& text, const std::string& tab, std::function<void()> lost);
    static void ins_repeat_error(const std::string& tab); ///< tells the player that he writes too often

    static std::vector<std::string> getLogList(const std::string& tab, std::size_t count); ///< the last ones, as markup

private:
    static void poll();
    static void chatLoaded(const Element& answer);
    static void countDown();
};
