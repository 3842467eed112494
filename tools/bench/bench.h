#pragma once

#include <string>

class Screen;
class Session;

/// Prints one line: the name, the value, the word "limit" and the limit.
void report(const std::string& name, double value, double limit);

/// Returns the time of the fastest run in milliseconds. The first runs warm up.
template <class F>
double milliseconds(F run, int runs = 9);

/// Draws some frames and returns their time, divided by the time of their bare draw calls.
double overDrawCalls(Screen& screen, int frames);

double megabytes();       ///< memory of this process
double cpuMilliseconds(); ///< CPU time of this process

void benchStart(const char* program);
void benchWindow(); ///< needs a display
void benchDrawing();

/// Modes in which `benchStart` starts this program again.
int runBareWindow();
int runClient();

void benchBattle(const std::string& folder); ///< `folder` is always the build folder
void benchData();
void benchNet(const std::string& folder);
void benchLists(Screen& screen); ///< needs a login and all tables
void benchPages(const std::string& folder);
void benchReplay(Session& session);  ///< needs a login
void benchConquest(Screen& screen);  ///< needs a login
void benchDungeon(Screen& screen);   ///< needs a login; also measures the boss raid
void benchHeroPage(Screen& screen);  ///< needs a login; replaces the player's heroes
void benchStorage(Screen& screen);   ///< needs a login; replaces the player's equipment and items
void benchThousands(Screen& screen); ///< needs a login; replaces the player's quests and letters
void benchBuilding(const std::string& folder);

#include "timing.h"
