#include "game/display/page/top/FramePage.h"

#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/page/BgPage.h"
#include "lib/NumUtil.h"

const Announce<FramePage> announced;

void FramePage::onCreated()
{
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

    const auto section = AttackData::getSectionModel(player->last_section);
    if (const auto land = Page::get<BgPage>("bg"); land && section) land->setMap(section->image);
}
