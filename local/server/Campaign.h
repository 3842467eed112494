#pragma once

#include "Reply.h"
#include "World.h"

/// What the battles of the campaign are made of.
namespace Campaign {

/// Who comes when, for the defence engine: "strength,toll|frame,enemy,route,more,gap+...".
std::string script(const Record& stage);

/// "atk", "hp", "speed" or "range" of a hero as its card shows it, alone and with what it wears.
double statOf(const Record& hero, const char* stat);
double statOf(const World& world, const Record& hero, const char* stat);

/// The heroes who hold the section's towers, as the engine reads them.
void addHeroes(Reply::Element answer, const World& world, int section_id);

/// The cards of the last victory that the player has not turned up yet.
void tellCards(Reply::Element answer, const World& world);

} // namespace Campaign
