#pragma once

#include <algorithm>
#include <functional>

#include "game/data/Records.h"

/// The rows of a table in groups, each group sorted. For example, the table of the arena's rewards has a group for each
/// league.
template <class Row>
class RewardTiers {
public:
    using List = std::vector<std::shared_ptr<const Row>>;

    /// `group` and `order` are fields of the row, or functions that take the row. `group` returns the number of the
    /// row's group, and `order` returns the sort key.
    template <class Group, class Order>
    void init(const std::vector<Element>& elements, Group group, Order order)
    {
        groups_.clear();
        for (const auto& row : makeList<Row>(elements)) groups_[std::invoke(group, *row)].push_back(row);
        for (auto& [key, rows] : groups_)
            std::stable_sort(rows.begin(), rows.end(), [order](const auto& a, const auto& b) {
                return std::invoke(order, *a) < std::invoke(order, *b);
            });
    }

    /// Returns the rows of the group. The list is empty if the group doesn't exist.
    List of(int group) const
    {
        const auto rows = groups_.find(group);
        return rows == groups_.end() ? List() : rows->second;
    }

private:
    std::map<int, List> groups_;
};
