#pragma once

#include <map>
#include <vector>

#include "Playing.h"
#include "Stages.h"
#include "Traveller.h"

// Battles of the campaign, fought with the heroes that a player has at that point.

constexpr int event_places = 100; ///< event places have ids from this one on
int lastPlace();                  ///< the id of the campaign's last place

/// Copies of one player's game: one for each part of a place, made when the player reached it.
using Journey = std::map<int, World>;

Journey travel(int last_place); ///< plays until the player has reached all parts of `last_place`, at most 90 days
const World& gameAt(const Journey& journey, double place);
Records stagesOf(int section_id, int type, int from, int to);
defence::Battle::Documents documentsOf(const Record& stage, const Journey& journey);

// The modes of build/balance, as balance.cpp describes them

bool isPlayer(const std::string& name);
const Traveller::Habits& habitsOf(const std::string& name);

/// Prints the figures of one player, or of all if `name` is empty. Returns false if one is clearly outside its limits.
bool printPlayers(const std::string& name);

void measureMonsters(const defence::Models& models, const Journey& journey);
void measureTowers(const defence::Models& models, const std::vector<defence::Battle::Documents>& places);
void measureSkills(const defence::Models& models, const std::vector<defence::Battle::Documents>& places);
void measureRise(const defence::Models& models, const Traveller::Habits& habits);
void measureSquads();
void measureArena(const Journey& journey);
void measureConquest();
