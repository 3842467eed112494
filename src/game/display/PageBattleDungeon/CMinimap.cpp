/*
 * Draws the dungeon as a horizontal road, with marks for the first, the elite and the last floor
 * and a pointer at the current one. Build removes the old road and draws it anew from the player's
 * progress, so it can run as often as needed. placeOf sets every position, which keeps the road,
 * marks and pointer in line.
 */
#include "game/display/PageBattleDungeon/CMinimap.h"

#include "game/Config.h"
#include "game/data/DungeonData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"

const Announce<CMinimap> announced;

namespace {

double placeOf(int floor, int floors)
{
    // Floor 1 lies at 0 and the last floor at the full distance; floor 3 of 5 lies halfway. A
    // single floor would divide by zero, so it gets 0.
    return floors > 1 ? Config::MINIMAP_DISTANCE / (floors - 1) * (floor - 1) : 0;
}

} // namespace

void CMinimap::Build(int floors)
{
    instRoad.removeAll();
    const int cleared = GameData::player->dungeon_last_level, now = DungeonData::getCurDungeonLevel();
    instMe.visible = now > 0;
    instMe.x = placeOf(now, floors);
    part<TextField>("instMe.text_number").setText(std::to_string(now));
    if (floors < 1) return;

    std::vector<int> marks{1};
    // Takes only floors strictly between the ends, because the first and the last floor get marks
    // of their own.
    for (const auto& elite : DungeonData::getDungeonCheckList())
        if (elite->level > 1 && elite->level < floors) marks.push_back(elite->level);
    if (floors > 1) marks.push_back(floors);

    constexpr double road = 12;
    const auto draw = [&](const char* look, int to) {
        instRoad.make<Panel>(look, placeOf(to, floors), road).y = -road / 2;
    };
    int reached = 0;
    // The last match wins, so the marks have to be in ascending order. With marks 1, 10, 20 and 15
    // floors cleared, the finished road ends at 10.
    for (const int floor : marks)
        if (floor <= cleared) reached = floor;
    draw("way", floors);
    // Made after the whole road, which it covers from the start. If only floor 1 is reached, its
    // length would be 0.
    if (reached > 1) draw("way-gone", reached);
    for (const int floor : marks) {
        const std::string face = floor == 1 ? "way-mark" : floor == floors ? "way-end" : "way-special";
        mark(face + (floor <= cleared ? "-done" : "-ahead"), floor, floors);
    }
}

void CMinimap::mark(const std::string& look, int floor, int floors)
{
    constexpr double size = 30;
    auto& mark = instRoad.make<Panel>(look, size, size);
    // Moves the mark back by half its size, so that its centre lies on the floor's position.
    mark.x = placeOf(floor, floors) - size / 2;
    mark.y = -size / 2;
}
