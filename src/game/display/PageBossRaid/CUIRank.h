#pragma once

#include "game/display/Simple/Tabs.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The first five of the raid: by the best battle of the day, by the damage of the month, or by guild. Also shows the
/// player's own rank.
class CUIRank : public Clip {
public:
    explicit CUIRank(const ArtNode& art);

    void Build();

private:
    void showRow(const std::string& row, std::int64_t rank, const std::string& name, std::int64_t damage);

    Tabs& tabs = part("tabs");
    DisplayObject& instBgState = part("instBgState");
};
