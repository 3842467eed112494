#pragma once

#include "Reply.h"
#include "World.h"

/// What the battles of the campaign are made of.
namespace Campaign {

/// Who comes when, for the defence engine: "strength,toll|frame,enemy,route,more,gap+...".
std::string script(const Record& stage);

/// The heroes who hold the section's towers, as the engine reads them.
void addHeroes(Reply::Element answer, const World& world, int section_id);

/// The cards of the last victory that the player has not turned up yet.
void tellCards(Reply::Element answer, const World& world);

} // namespace Campaign
