#pragma once

#include <string>

class Screen;
class Session;

/// Prints one line: the figure's name, its value, the word limit and the limit.
void report(const std::string& name, double value, double limit);

/// The best of several runs, in milliseconds; the first ones warm up.
template <class F>
double milliseconds(F run, int runs = 9);

/// How long so many frames take to be drawn, over the bare draw calls that they are made of.
double overDrawCalls(Screen& screen, int frames);

double megabytes();       ///< that this process holds
double cpuMilliseconds(); ///< that it has worked

void benchStart(const char* program);
void benchWindow(); ///< needs a display
void benchDrawing();

/// What the program does when `benchStart` starts it again.
int runBareWindow();
int runClient();

void benchBattle(const std::string& folder); ///< where the modules were built
void benchData();
void benchNet(const std::string& folder);
void benchLists(Screen& screen); ///< in the town, when all tables are there
void benchPages(const std::string& folder);
void benchReplay(Session& session);            ///< when somebody is logged in
void benchConquest(Screen& screen);            ///< the same
void benchDungeon(Screen& screen);             ///< the same, and the boss raid
void benchHeroPage(Screen& screen);            ///< fills the stores with heroes of its own
void benchStorage(Screen& screen);             ///< the same, with things
void benchThousands(Screen& screen);           ///< the same, with rows of long lists
void benchBuilding(const std::string& folder); ///< where this program was built

#include "timing.h"
