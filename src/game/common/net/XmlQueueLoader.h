#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "lib/Xml.h"

/// Fetches the game's tables at login, one after another, and shows on the title page how far it is.
class XmlQueueLoader : public std::enable_shared_from_this<XmlQueueLoader> {
public:
    using Reader = void (*)(const Element& answer);

    /// `holds` is an element without which the answer is none.
    void addItem(const std::string& page, Reader reader, const std::string& holds = "")
    {
        items.push_back({page, holds, reader});
    }
    void startLoading(std::function<void()> callback); ///< called when the last table has been read

private:
    struct Item {
        std::string page, holds;
        Reader reader;
    };

    bool next(); ///< asks for the next table, if there is one
    void finish();

    std::deque<Item> items;
    int num_item = 0, total_item = 0;
    std::function<void()> complete_callback;
};
