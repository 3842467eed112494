#pragma once

#include "game/data/bean/Item.h"
#include "game/data/model/ItemModel.h"

/// The player's item stacks, and what items there are. Answers patch the stacks; one that is used up stays, with
/// nothing in it.
class ItemData {
public:
    static void initModel(const Element& answer);
    static std::shared_ptr<const ItemModel> getModel(int item_id);
    static std::shared_ptr<const ItemModel> getItemModelByKey(const std::string& key);
    static std::vector<std::shared_ptr<const ItemModel>>
    getShopList(int list);                       ///< lists count from 1; empty when it sells nothing
    static int getPrice(const ItemModel& model); ///< of one, in gold, as the player's VIP level pays it

    static void initList(const Element& answer);
    static void renewList(const Element& answer); ///< the answer lacks what the player has no more
    static std::shared_ptr<Item> updateOne(const Element& item);
    static std::vector<std::shared_ptr<Item>> updateList(const Element& answer);
    static std::shared_ptr<Item> getItem(int item_id);
    static std::shared_ptr<Item> getItemByKey(const std::string& key);
    static int getItemCountByKey(const std::string& key);
    static std::vector<std::shared_ptr<Item>> getItemList(); ///< those that hold something
};
