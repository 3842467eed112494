/*
 * Holds the player's purchase event and works out which level unlocks each slot. The level table
 * says how many slots a level adds; initLevelModel() turns this around into one list entry per
 * slot, which the getters read by position.
 */
#include "game/data/PlayerData.h"

#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/model/PlayerModels.h"

std::shared_ptr<PlayerCashEvent> PlayerData::player_cash_event;
const PlayerScoped of_player(PlayerData::player_cash_event);

namespace {

std::vector<int> rune_slots, squad_slots; ///< the level that unlocks each slot
const ServerScoped of_server(rune_slots, squad_slots);

int levelOf(const std::vector<int>& slots, int slot)
{
    return slot >= 1 && slot <= int(slots.size()) ? slots[slot - 1] : -1;
}

} // namespace

void PlayerData::updatePlayerCashEvent(const Element& answer)
{
    const Element event = answer.child("player_cash_event");
    if (!event) return;
    // Later answers update the same object, so whoever holds the pointer sees the new data.
    if (!player_cash_event) player_cash_event = std::make_shared<PlayerCashEvent>();
    player_cash_event->setData(event);
}

void PlayerData::initLevelModel(const Element& answer)
{
    constexpr int most = 100; ///< limit for the slots that one level unlocks

    rune_slots.clear();
    squad_slots.clear();
    const auto rows = answer.child("player_level_model_list").children("player_level_model");
    // Appends the level once for each slot that it adds. If level 1 adds two slots and level 5
    // adds one, the list is 1, 1, 5: slot 3 needs level 5, and slot 4 gives -1. This relies on the
    // map's ascending levels.
    for (const auto& [level, row] : makeMap(rows, &PlayerLevelNumModel::level)) {
        // The lower limit matters as well: a negative number would turn into a huge size.
        rune_slots.insert(rune_slots.end(), std::size_t(std::clamp(row->rune_slot, 0, most)), level);
        squad_slots.insert(squad_slots.end(), std::size_t(std::clamp(row->squad_slot, 0, most)), level);
    }
}

int PlayerData::getRuneSlotUnlockLevel(int slot)
{
    return levelOf(rune_slots, slot);
}
int PlayerData::getSquadSlotUnlockLevel(int slot)
{
    return levelOf(squad_slots, slot);
}
