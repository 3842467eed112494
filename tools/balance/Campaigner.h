#pragma once

#include <map>
#include <vector>

#include "Playing.h"
#include "Stages.h"
#include "Traveller.h"

// Battles of the campaign, with the heroes that a player has by then.

constexpr int event_places = 100; ///< they have numbers from there on
int lastPlace();                  ///< of the campaign

using Journey = std::map<int, World>; ///< the same player's game, as he first came to each part of a place

Journey travel(int last_place); ///< so far and a bit further
const World& gameAt(const Journey& journey, double place);
Records stagesOf(int section_id, int type, int from, int to);
defence::Battle::Documents documentsOf(const Record& stage, const Journey& journey);

// What build/balance prints

bool isPlayer(const std::string& name);
const Traveller::Habits& habitsOf(const std::string& name);

/// Of one player, or of all; true when all is within its limits.
bool printChances(const std::string& name);

/// How much each monster adds to the battles in which it comes, and what makes a place as hard as those around it.
void measureMonsters(const defence::Models& models, const Journey& journey);

/// How strong an enemy eight towers of a kind hold, against eight of all kinds.
void measureTowers(const defence::Models& models, const std::vector<defence::Battle::Documents>& places);

/// How much each skill adds to eight towers.
void measureSkills(const defence::Models& models, const std::vector<defence::Battle::Documents>& places);

/// How strong the enemies are whom somebody meets in his first places, against what he holds by then.
void measureRise(const defence::Models& models, const Traveller::Habits& habits);

void measureSquads(); ///< whether their power tells who wins

/// How somebody fares in the arena who has come so far in the campaign.
void measureArena(const Journey& journey);
void measureConquest();
