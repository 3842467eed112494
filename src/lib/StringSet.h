#pragma once

#include <set>
#include <string>

/// A set of texts that knows its size.
class StringSet {
public:
    int size = 0;

    /// False when the text is already there.
    bool add(const std::string& text) { return changed(texts_.insert(text).second); }

    /// False when the text is not there.
    bool remove(const std::string& text) { return changed(texts_.erase(text) > 0); }
    bool contains(const std::string& text) const { return texts_.contains(text); }

private:
    bool changed(bool change)
    {
        size = int(texts_.size());
        return change;
    }

    std::set<std::string> texts_;
};
