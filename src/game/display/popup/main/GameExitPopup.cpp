/*
 * Asks the player to type a set phrase before the account is deleted. onActivated puts the
 * instruction into the input field itself and shows which account is meant. confirm then compares
 * the typed text with the phrase.
 */
#include "game/display/popup/main/GameExitPopup.h"

#include "game/Setting.h"
#include "game/common/SoundControl.h"
#include "game/data/GameData.h"
#include "game/data/MirrinPlayer.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Server.h"
#include "game/display/makeRoomFor.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GameServer.h"
#include "game/logic/PlayerLogic.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"

const Announce<GameExitPopup> announced{{.key = "exit"}};

void GameExitPopup::onCreated()
{
    // Removes the instruction when the player enters the field, so that it doesn't become part of
    // the typed text.
    text_input.on(On::FocusIn, [this] { text_input.setText(""); });
    // Uses onClick without a sound, because confirm plays the sound itself, and only if something
    // was typed.
    btn_ok.onClick([this] { confirm(); });
    makeRoomFor(text_input);
}

void GameExitPopup::onActivated()
{
    const std::string server = GameData::myServer ? GameData::myServer->name : "";
    text_input.setText(
        L::g("UI_POPUP_GAME_EXIT_TEXT_MSG_INPUT_EXIT_TEXT", L::g("UI_POPUP_GAME_EXIT_TEXT_MSG_EXIT_GAME")));
    text_server.setText(server);
    text_id.setText(GameData::player ? GameData::player->name : "");
    text_cur_info.setText(
        Setting::IS_OSTREL   ? L::g("UI_POPUP_GAME_EXIT_TEXT_MSG_CURRENT_ACCOUNT_1", GameServer::getOstrelId())
        : Setting::IS_MIRRIN ? L::g("UI_POPUP_GAME_EXIT_TEXT_MSG_CURRENT_ACCOUNT_1", MirrinPlayer::user_id)
                             : L::g("UI_POPUP_GAME_EXIT_TEXT_MSG_CURRENT_ACCOUNT_2", GameData::prop.uid2, server));
    text_last.setText(Value::getString("ValueExitMsg"));
}

void GameExitPopup::confirm()
{
    const std::string typed = text_input.text();
    if (typed.empty()) return;
    SoundControl::play("btn_click1");
    // The text must match the translated phrase exactly; an extra space is enough to get the
    // message instead.
    if (typed == L::g("UI_POPUP_GAME_EXIT_TEXT_MSG_EXIT_GAME"))
        PlayerLogic::doGameLeave();
    else
        SimplePopup::load(L::g("UI_POPUP_GAME_EXIT_TEXT_SIMPLE_POPUP_RE_INPUT"));
}
