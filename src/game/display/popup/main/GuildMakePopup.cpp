/*
 * Collects the data for a new guild and requests its founding. make checks the money and asks for
 * confirmation; send then checks the name and sends the request. The price is read once in make
 * and passed along, so the amount in the question is also the amount sent.
 */
#include "game/display/popup/main/GuildMakePopup.h"

#include "game/Setting.h"
#include "game/data/GameData.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/display/makeRoomFor.h"
#include "game/display/page/sub/GuildLobbyPage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GuildLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<GuildMakePopup> announced{{.key = "guild_make"}};

namespace {

int price()
{
    return Value::getInt("ValueGuildMake");
}

/// Returns the length in 16-bit units: characters above U+FFFF, such as emoji, count twice.
int lettersOf(const std::string& text)
{
    // The first byte of a UTF-8 character is 0xf0 or higher if the character takes four bytes,
    // which is the case above U+FFFF.
    return StringUtil::countLetters(text, [](unsigned char first) { return first < 0xf0 ? 1 : 2; });
}

} // namespace

void GuildMakePopup::onCreated()
{
    onTap(btn_make, "btn_click1", [this] { make(); });
    makeRoomFor(text_input_password);
    makeRoomFor(text_input_guild_desc);
}

void GuildMakePopup::onActivated()
{
    for (InputField* field : {&text_input_guild_name, &text_input_password, &text_input_guild_desc}) field->setText("");
    onChanged();
}

void GuildMakePopup::onChanged()
{
    part<TextField>("text_price").setText(StringUtil::commaInt(price()));
}

void GuildMakePopup::make()
{
    const int now = price();
    // Having exactly the price is enough.
    if (GameData::player->gold < now)
        return SimplePopup::load(L::g("UI_POPUP_GUILD_MAKE_TEXT_SIMPLE_POPUP_NOT_ENOUGH_MONEY"));
    std::string question = L::g("UI_POPUP_GUILD_MAKE_TEXT_DECIDE_POPUP_DO_MAKE_GUILD", now);
    if (Setting::IS_OSTREL) question += "\n" + L::g("UI_POPUP_GUILD_MAKE_TEXT_DECIDE_POPUP_CONQUEST_LEVEL");
    DecidePopup::load(question, [this, now] { send(now); });
}

void GuildMakePopup::send(int price)
{
    constexpr int shortest = 2;

    const std::string name = text_input_guild_name.text();
    // "A" has length 1 and is refused, while a single emoji has length 2 and passes. The name is
    // read only now, after the confirmation.
    if (lettersOf(name) < shortest)
        return SimplePopup::load(L::g("UI_POPUP_GUILD_MAKE_TEXT_SIMPLE_POPUP_INPUT_CORRECT_NAME"));
    GuildLogic::makeGuild(name, text_input_password.text(), text_input_guild_desc.text(), price, GuildLobbyPage::enter);
}
