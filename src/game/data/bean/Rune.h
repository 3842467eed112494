#pragma once

#include <memory>
#include <string>

#include "game/data/bean/RewardObject.h"
#include "lib/Bean.h"

struct RuneModel;

/// A stack of one kind of rune.
struct Rune : Bean<Rune>, RewardObject {
    int rune_id = 0;
    int equiped = 0;              ///< above 0 if a rune of this stack is equipped
    int count = 0, org_count = 0; ///< `org_count`: the old `count`, before the request that updated this record

    static constexpr auto nodes = fields<&Rune::rune_id, &Rune::equiped, &Rune::count, &Rune::org_count>();

    std::pair<int, int> which() const override { return {rune_id, 0}; }
    std::shared_ptr<const RuneModel> model() const;
};

/// A kind of rune.
struct RuneModel : Bean<RuneModel> {
    int id = 0;
    std::string name, desc;
    int level = 0;
    std::string image;
    std::string type; ///< the stat that the rune raises: "Atk", "Spd", ...
    double value = 0; ///< how much the rune raises the stat, as a fraction
    int next_id = 0;  ///< id of the rune that is made by fusing three runes of this kind
    int sell_item_id = 0;

    static constexpr auto nodes =
        fields<&RuneModel::id, &RuneModel::name, &RuneModel::desc, &RuneModel::level, &RuneModel::image,
               &RuneModel::type, &RuneModel::value, &RuneModel::next_id, &RuneModel::sell_item_id>();

    std::string getEffect() const;
    int getBaseRuneCountForNextOne() const; ///< returns 9 for a rune of level 3, made of 9 runes of level 1
    std::shared_ptr<const RuneModel> getBaseModel() const;
};
