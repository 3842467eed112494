/*
 * Shows the products that one currency can buy, spread over sliding pages. The chosen tab is an
 * index into `currencies`, and that entry determines the product type, the icon and the amount
 * with its cap. onActivated() also runs on a change of tab and resets the pages before it redraws.
 */
#include "game/display/page/sub/BattleStorePage.h"

#include <algorithm>

#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "lib/StringUtil.h"

const Announce<BattleStorePage> announced{
    {.key = "battle_store", .level = 5, .tracked_as = "배틀-공훈상점 화면", .tracked_twice = true}};

namespace {

// `key` names the item that is counted, `cap` the entry in Value that holds its limit.
struct Currency {
    const char *key, *cap;
    int type; ///< type of the products that this currency buys
};

/// The currencies, in the order of the tabs.
constexpr Currency currencies[] = {
    {"GoldMedal", "MaxGoldLeagueItem", 3},     {"SilverMedal", "MaxSilverLeagueItem", 2},
    {"BronzeMedal", "MaxBronzeLeagueItem", 1}, {"PlatMedal", "MaxPlatLeagueItem", 4},
    {"SoulStone", "MaxSoulStone", 5},
};

} // namespace

// The callback reads products_ whenever a cell is drawn, so the list must be replaced before
// pages_.Build(). Cells past its end get null: with 13 products, the second page has 3 filled
// cells and 7 null ones.
BattleStorePage::BattleStorePage(const ArtNode& art)
    : Page(art), pages_(part("list"), [this](std::size_t cell, std::size_t product) {
          cells_[cell]->Build(product < products_.size() ? products_[product] : nullptr);
      })
{
}

void BattleStorePage::onCreated()
{
    for (CSlotStore* cell : cells_) tips.addTo(cell->instSlot);
    tabs.onChosen([this] { onActivated(); });
}

void BattleStorePage::onActivated()
{
    pages_.CleanPage();
    onChanged();
}

void BattleStorePage::onChanged()
{
    const Currency& currency = currencies[tabs.chosen()];
    products_ = PvpData::getMarketPvpModelList(currency.type);
    // Products without goods are removed before counting, so they leave no gaps in the pages.
    std::erase_if(products_, [](const auto& product) { return !product->goods(); });
    pages_.Build(products_.size());
    instOwnMedals.visible =
        std::ranges::any_of(products_, [](const auto& product) { return product->takesOwnMedals(); });
    instIconBattleMedal.setLook("medal-" + std::to_string(currency.type));
    text_medal_count.setText(StringUtil::outOf(ItemData::getItemCountByKey(currency.key), Value::getInt(currency.cap)));
    text_own_medals.setText(StringUtil::commaInt(GameData::player->medal));
}
