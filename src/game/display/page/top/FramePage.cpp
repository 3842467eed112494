#include "game/display/page/top/FramePage.h"

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "lib/NumUtil.h"

const Announce<FramePage> announced;

void FramePage::onCreated()
{
    instTowerLayer.Create(*this);
    player_changes = GameData::player_updater.watch([this] { onActivated(); });
}

void FramePage::onActivated()
{
    const auto& player = GameData::player;
    if (!player) return;
    text_name.setText(player->name);
    text_level.setText(std::to_string(player->level));
    text_silver.setText(NumUtil::commaInt(player->gold));
    text_gold.setText(NumUtil::commaInt(player->cash));
    instTowerLayer.Build();
}
