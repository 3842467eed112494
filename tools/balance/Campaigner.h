#pragma once

#include <map>
#include <vector>

#include "Playing.h"
#include "Stages.h"
#include "Traveller.h"

// Finds battles of the campaign, and the heroes that a typical player has when reaching them.

constexpr int first_event_section = 100; ///< sections with this id or a higher one belong to events
int lastSection();                       ///< returns the id of the campaign's last section

/// Saved games of one simulated player, from the whole campaign. Each section of the campaign has four parts with five
/// battles, and the game is saved when the player reaches a part. The key is the section's id times four, plus the part
/// from 0 to 3.
using Journey = std::map<int, World>;

/// Does only what the game advises, and casts skills late.
inline const Traveller::Habits newcomer{.caster = castLate, .is_new = true};

Journey travel(int last_section); ///< simulates a player until the last part of `last_section`, but at most 90 days

Records stagesOf(int section_id, int type, int from, int to);
defence::Battle::Documents documentsOf(const Record& stage, const Journey& journey);

// The functions below are called by `main()` in balance.cpp.

bool isPlayer(const std::string& name);

/// Prints the results of one simulated player, or of all players if `name` is empty. Returns false if a result is
/// clearly outside its limits.
bool printPlayers(const std::string& name);

void measureMonsters(const defence::Models& models, const Journey& journey);
void measureSkills(const defence::Models& models, const Journey& journey);
void measureRise(const defence::Models& models);
