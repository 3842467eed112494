#pragma once

#include "Reply.h"
#include "Turn.h"

/// The battles of the campaign: the enemies, the heroes on the towers, and the price.
namespace Campaign {

/// Returns the enemies of a battle as a text for the defence engine. `defence::Script` describes the format.
std::string script(const Record& stage, const World& world);

/// Counts the defeats in this battle since the last victory. After several defeats, the battle gets easier.
void countDefeats(World& world, const Record& stage, bool is_won);

/// Adds the heroes on the section's towers, in the format of the defence engine. Returns false if no tower has a hero.
bool addHeroes(Reply::Element answer, const World& world, int section_id);

/// Takes the action points that a battle costs. A player with too few points pays with potions, or with gold if there
/// are too few potions. The protocol calls this gold `cash`.
void pay(Turn& turn, int points, int potions);

/// Refunds the price of a battle that hasn't ended. Called when the player begins another battle or loads the game.
void refund(World& world);

/// Adds the three reward cards of a victory.
void writeCards(Reply::Element answer, const World& world);

} // namespace Campaign
