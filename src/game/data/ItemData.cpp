/*
 * Joins the table of item models with the player's stacks through the item id. initModel() loads
 * the table and derives the indexes by key and by shop tab from it, so all three change together.
 * A lookup by key first finds the model, then the stack with that model's id. Server answers reach
 * the stacks through the init, renew and update methods.
 */
#include "game/data/ItemData.h"

#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/model/PlayerModels.h"

namespace {

constexpr int friend_shop_list = 5;

Records<&Item::item_id> stacks;
std::map<int, std::shared_ptr<ItemModel>> models;
std::map<std::string, std::shared_ptr<ItemModel>> models_by_key;
std::map<int, std::vector<std::shared_ptr<const ItemModel>>> shop_lists;
const PlayerScoped of_player(stacks);
const ServerScoped of_server(models, models_by_key, shop_lists);

} // namespace

std::shared_ptr<const ItemModel> Item::model() const
{
    return ItemData::getModel(item_id);
}

std::shared_ptr<const EquipModel> Item::getEquipModel() const
{
    const auto own = model();
    // Other items, and ids that the table doesn't contain, have no equipment and give null.
    return own && own->type == "EquipPiece" && own->piece_id > 0 ? EquipData::getModel(own->piece_id) : nullptr;
}

void ItemData::initModel(const Element& answer)
{
    models = makeMap(answer.child("item_model_list").children("item_model"), &ItemModel::id);
    models_by_key.clear();
    shop_lists.clear();
    // The map runs by ascending id, so each tab lists its items in that order, and if two items
    // share a key, the one with the higher id wins. An item can be in its own tab and in the
    // friend shop.
    for (const auto& [id, model] : models) {
        if (!model->key.empty()) models_by_key[model->key] = model;
        if (model->shop_type > 0) shop_lists[model->shop_type].push_back(model);
        if (model->friend_shop > 0) shop_lists[friend_shop_list].push_back(model);
    }
}

std::shared_ptr<const ItemModel> ItemData::getModel(int item_id)
{
    return findRecord(models, item_id);
}
std::shared_ptr<const ItemModel> ItemData::getItemModelByKey(const std::string& key)
{
    return findRecord(models_by_key, key);
}

std::vector<std::shared_ptr<const ItemModel>> ItemData::getShopList(int list)
{
    const auto found = shop_lists.find(list);
    return found == shop_lists.end() ? std::vector<std::shared_ptr<const ItemModel>>() : found->second;
}

/// Returns the price of one item with the player's VIP discount, rounded down. To get the price of several items,
/// callers multiply the result.
int ItemData::getPrice(const ItemModel& model)
{
    const auto vip = GameData::getVip();
    // At a rate of 0.1, an item of 95 costs 85, so three cost 255, although a discount on the
    // total would give 256.
    return int(model.sell_value * (1 - (vip ? vip->getSaleRate() : 0)));
}

void ItemData::initList(const Element& answer)
{
    stacks.replace(answer.child("item_list").children("item"));
}

void ItemData::renewList(const Element& answer)
{
    stacks.renew(answer.child("item_list").children("item"));
}

std::shared_ptr<Item> ItemData::updateOne(const Element& element)
{
    return stacks.patch(element);
}

void ItemData::updateList(const Element& answer)
{
    for (const Element& item : answer.child("item_list").children("item")) updateOne(item);
}

std::shared_ptr<Item> ItemData::getItem(int item_id)
{
    return stacks.find(item_id);
}

std::shared_ptr<Item> ItemData::getItemByKey(const std::string& key)
{
    const auto model = getItemModelByKey(key);
    return model ? getItem(model->id) : nullptr;
}

int ItemData::getItemCountByKey(const std::string& key)
{
    const auto stack = getItemByKey(key);
    return stack ? stack->count : 0;
}

std::vector<std::shared_ptr<Item>> ItemData::getItemList()
{
    auto list = stacks.all();
    // Erases only from the copied list; the used-up stacks stay in the store.
    std::erase_if(list, [](const auto& stack) { return stack->count == 0; });
    return list;
}
