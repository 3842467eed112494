#pragma once

#include "game/data/bean/Item.h"
#include "game/data/model/ItemModel.h"

/// The player's item stacks, and the table of all items. Used-up stacks stay in the list with a count of 0.
class ItemData {
public:
    static void initModel(const Element& answer);
    static std::shared_ptr<const ItemModel> getModel(int item_id);
    static std::shared_ptr<const ItemModel> getItemModelByKey(const std::string& key);
    /// Returns the items of a tab of the shop page. `list` is the number of the tab, from 1.
    static std::vector<std::shared_ptr<const ItemModel>> getShopList(int list);
    static int getPrice(const ItemModel& model); ///< the price of one item in gold, with the player's VIP discount

    static void initList(const Element& answer);
    static void renewList(const Element& answer); ///< replaces the player's stacks with those in the answer
    static std::shared_ptr<Item> updateOne(const Element& item);
    static void updateList(const Element& answer);
    static std::shared_ptr<Item> getItem(int item_id);
    static std::shared_ptr<Item> getItemByKey(const std::string& key);
    static int getItemCountByKey(const std::string& key);
    static std::vector<std::shared_ptr<Item>> getItemList(); ///< without empty stacks
};
