#include "game/logic/ClanLogic.h"

#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/Action.h"

void ClanLogic::reqClanInfoOnly()
{
    Action("ostrel/ClanData").quietly().send([](const Answer& answer) {
        ClanData::updateClanInfo(answer);
        GuildData::updatGuildOnly(answer);
    });
}

void ClanLogic::reqClanInfo()
{
    Action("ostrel/ClanData").send([](const Answer& answer) {
        ClanData::updateClanInfo(answer);
        if (GameData::player->guild_id <= 0) return SimplePopup::load("길드가 있어야 진입 가능합니다.");
        GameView::loadPage("clan_main");
    });
}

void ClanLogic::doBuf(int buff)
{
    Action("ostrel/doBuf").with("buf_id", buff).send(GuildData::updatGuildOnly);
}
