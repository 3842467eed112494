#pragma once

#include <string>

#include "lib/Bean.h"

/// A kind of item.
struct ItemModel : Bean<ItemModel> {
    int id = 0;
    std::string image, name, desc;
    std::string key;  ///< name by which the client finds certain items; empty for most items
    std::string type; ///< "Item", "Package", "Rune", "EquipPiece" or "HeroPiece"
    int grade = 0, req_level = 0;
    int sell_value = 0; ///< price in the shop, in gold coins; also what the player gets for selling it, in silver
    int stack = 0, compose_cnt = 0;
    int shop_type = 0; ///< number of the shop list that contains the item
    int use_type = 0;  ///< 2: a package; the player can open only one at a time
    int piece_id = 0;  ///< for "EquipPiece" and "HeroPiece": id of the equipment or hero that is made from such pieces
    int friend_shop = 0, friend_price = 0;

    static constexpr auto nodes =
        fields<&ItemModel::id, &ItemModel::image, &ItemModel::name, &ItemModel::desc, &ItemModel::key, &ItemModel::type,
               &ItemModel::grade, &ItemModel::req_level, &ItemModel::sell_value, &ItemModel::stack,
               &ItemModel::compose_cnt, &ItemModel::shop_type, &ItemModel::use_type, &ItemModel::piece_id,
               &ItemModel::friend_shop, &ItemModel::friend_price>();
};
