#pragma once

#include "Reply.h"
#include "Turn.h"

/// What the battles of the campaign are made of.
namespace Campaign {

/// Who comes when, for the defence engine: "strength,toll|frame,enemy,route,more,gap+...".
std::string script(const Record& stage, const World& world);

/// Who has lost a battle some times in a row finds it easier, until he wins.
void remember(World& world, const Record& stage, bool is_won);

/// The heroes who hold the section's towers, as the engine reads them. False when there are none.
bool addHeroes(Reply::Element answer, const World& world, int section_id);

/// Takes action points for the battle that begins, or potions, or gold.
void pay(Turn& turn, int points, int potions);

/// A battle costs nothing until it has ended: whoever begins another, or asks for his whole game, has that back.
void leave(const World& world);

/// The cards of the last victory that the player has not turned up yet.
void tellCards(Reply::Element answer, const World& world);

} // namespace Campaign
