#pragma once

#include "game/display/Simple/Tabs.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The raid's rankings, one on each tab: the best battles of this raid, the damage of the month, and the guilds. Shows
/// the first five ranks and the player's own rank.
class CUIRank : public Clip {
public:
    explicit CUIRank(const ArtNode& art);

    void Build();

private:
    void showRow(const std::string& row, std::int64_t rank, const std::string& name, std::int64_t damage);

    Tabs& tabs = part("tabs");
    Clip& instTitle = part("instTitle"); ///< headings of the columns, with one animation frame for each tab
    DisplayObject& instBgState = part("instBgState");
};
