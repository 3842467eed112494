#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "game/logic/Action.h"

/// Fetches the game's tables, at login one after another, and tells how far it is.
class XmlQueueLoader : public std::enable_shared_from_this<XmlQueueLoader> {
public:
    using Reader = void (*)(const Element& answer);

    /// Asks for one. `holds` is an element without which the answer is none.
    static Action fetch(const std::string& page, const std::string& holds);

    void addItem(const std::string& page, Reader reader, const std::string& holds = "")
    {
        items.push_back({page, holds, reader});
    }
    using Progress = std::function<void(int step, int total)>;

    /// Calls back when the last table has been read, or one was refused.
    void startLoading(std::function<void()> callback, std::function<void()> refused, Progress progressed);

    void stop(); ///< what comes later is not read, and nobody is called back

private:
    struct Item {
        std::string page, holds;
        Reader reader;
        std::optional<Answer> answer = {};
    };

    void next(); ///< asks for the next table, if there is one
    void read();
    void progress();
    void finish();

    std::deque<Item> items;
    std::deque<std::shared_ptr<Item>> awaited; ///< asked for and not read yet
    int num_item = 0, total_item = 0;
    bool is_stopped = false;
    std::function<void()> complete_callback, refused_callback;
    Progress progressed_;
};
