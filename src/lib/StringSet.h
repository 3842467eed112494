#pragma once

#include <set>
#include <string>

/// A set of texts.
class StringSet {
public:
    int size = 0;

    /// Returns false if the text is already in the set.
    bool add(const std::string& text) { return changed(texts_.insert(text).second); }

    /// Returns false if the text isn't in the set.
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
