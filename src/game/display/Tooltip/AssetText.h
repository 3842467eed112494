#pragma once

#include <string>

struct ItemModel;
struct RewardObject;

/// What the asset tooltip says about a thing; empty when its model is unknown.
namespace AssetText {

/// In the storage, where items can be sold, their price is told, too.
std::string of(const RewardObject& thing, bool in_storage);
std::string of(const ItemModel& item, bool in_storage);

} // namespace AssetText
