#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "game/logic/Action.h"

/// Loads the game's tables at login and reports the progress.
class XmlQueueLoader : public std::enable_shared_from_this<XmlQueueLoader> {
public:
    using Reader = void (*)(const Element& answer);

    /// Creates the request for a table. See `Action::mustHold()` for `holds`.
    static Question fetch(const std::string& page, const std::string& holds);

    void addItem(const std::string& page, Reader reader, const std::string& holds = "")
    {
        items.push_back({page, holds, reader});
    }
    using Progress = std::function<void(int step, int total)>;

    /// Calls `callback` after the last table has been read, or `refused` after the first refusal.
    void startLoading(std::function<void()> callback, std::function<void()> refused, Progress progressed);

    void stop(); ///< ignores further answers, and calls no callback

private:
    struct Item {
        std::string page, holds;
        Reader reader;
        std::optional<Element> answer = {};
    };

    void next(); ///< requests the next table, if there is one
    void read();
    void progress();
    void finish();

    std::deque<Item> items;
    std::deque<std::shared_ptr<Item>> awaited; ///< tables that were requested but not read yet
    int num_item = 0, total_item = 0;
    bool is_stopped = false;
    std::function<void()> complete_callback, refused_callback;
    Progress progressed_;
};
