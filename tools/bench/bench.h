#pragma once

#include <string>

class Screen;
class Session;

/// Prints one line: the name, the value, the word "limit" and the limit.
void report(const std::string& name, double value, double limit);

/// Repeats the run, because the first runs can be slower. Returns the time of the fastest run in milliseconds.
template <class F>
double milliseconds(F run, int runs = 9);

/// Draws some frames. Returns the whole drawing time, divided by the time of the draw calls alone.
double overDrawCalls(Screen& screen, int frames);

double megabytes();       ///< returns the memory that this process uses
double cpuMilliseconds(); ///< returns the CPU time that this process has used

void benchStart(const char* program);
void benchWindow(); ///< needs a display
void benchDrawing();

/// These functions run in a new process: `benchStart()` starts this program again and measures how long that takes.
int runBareWindow();
int runClient();

void benchBattle(const std::string& folder); ///< `folder` is the build folder, here and below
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
