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
    using Refused = std::function<void(const Element& answer)>;

    /// Calls `callback` after the last table has been read, and `refused` for each table that the server refuses.
    void startLoading(std::function<void()> callback, Refused refused, Progress progressed);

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
    std::function<void()> complete_callback;
    Refused refused_callback;
    Progress progressed_;
};
