#pragma once

#include <string>

struct ItemModel;
struct RewardObject;

/// Describes items, equipment and other possessions in tooltips.
namespace AssetText {

/// `in_storage` adds the price at which an item can be sold.
std::string of(const RewardObject& thing, bool in_storage);
std::string of(const ItemModel& item, bool in_storage);

} // namespace AssetText
