#pragma once

#include <map>
#include <vector>

#include "Playing.h"
#include "Stages.h"
#include "Traveller.h"

// Finds battles of the campaign, and the heroes that a typical player has when reaching them.

constexpr int event_places = 100; ///< the lowest id of a place that belongs to an event
int lastPlace();                  ///< returns the id of the campaign's last place

/// Copies of one player's game. Each place has four parts with five battles, and a copy is made when the player reaches
/// a part. The key is the id of the place times four, plus the part from 0 to 3.
using Journey = std::map<int, World>;

Journey travel(int last_place); ///< simulates a player until all parts of `last_place` are reached, at most 90 days
const World& gameAt(const Journey& journey, double place);
Records stagesOf(int section_id, int type, int from, int to);
defence::Battle::Documents documentsOf(const Record& stage, const Journey& journey);

// The modes of build/balance, as balance.cpp describes them

bool isPlayer(const std::string& name);
const Traveller::Habits& habitsOf(const std::string& name);

/// Prints the results of one simulated player, or of all players if `name` is empty. Returns false if a result is
/// clearly outside its limits.
bool printPlayers(const std::string& name);

void measureMonsters(const defence::Models& models, const Journey& journey);
void measureTowers(const defence::Models& models, const std::vector<defence::Battle::Documents>& places);
void measureSkills(const defence::Models& models, const std::vector<defence::Battle::Documents>& places);
void measureRise(const defence::Models& models, const Traveller::Habits& habits);
void measureSquads();
void measureArena(const Journey& journey);
void measureConquest();
