/*
 * Asks a new player for a name, registers it and leads into the first battle. The button and the
 * Enter key both call `create()`, which checks the name and asks for confirmation. Only when the
 * registration reports back does `firstBattle()` replace this page with the battle. Meanwhile,
 * images for the battle and the town are requested ahead of their use.
 */
#include "game/display/page/top/CreateIDPage.h"

#include "game/Config.h"
#include "game/Setting.h"
#include "game/common/data/ImageResource.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Server.h"
#include "game/data/constant/ConstDefence3.h"
#include "game/display/page/pop/DefencePage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/GameServer.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/Stage.h"

const Announce<CreateIDPage> announced{{.key = "create_id", .level = 1, .disposable = true, .always_open = true}};

namespace {

/// Returns the size of a name in the Korean encoding EUC-KR: one byte for an ASCII character, two for any other.
int eucKrLength(const std::string& text)
{
    // Decides by the first byte of each letter, which is below 0x80 only for ASCII. "Ab" with two
    // Korean syllables counts 2 + 4 = 6.
    return StringUtil::countLetters(text, [](unsigned char first) { return first < 0x80 ? 1 : 2; });
}

} // namespace

void CreateIDPage::onCreated()
{
    btn_create.onClick([this] { create(); });
    text_input_name.on(On::Entered, [this] {
        Stage::focus(nullptr); // otherwise, holding the Enter key would ask for confirmation again and again
        create();
    });
    text_input_name.on(On::FocusIn, [this] { lbl_text_name.visible = false; });
    text_input_name.on(On::FocusOut, [this] { showHint(); });
    // Moves the whole page up while the keyboard is on the screen, and back to 0 afterwards.
    text_input_name.on(On::KeyboardShown, [this] { y = -Config::Y_POS_INPUT_TEXT_0; });
    text_input_name.on(On::KeyboardHidden, [this] { y = 0; });
    text_input_name.focusWhenTyping();
}

void CreateIDPage::onActivated()
{
    text_view2.setText(L::g(Setting::IS_OSTREL ? "UI_IDCREATE_TEXT_NOTICE_OSTREL_ID_LENGTH"
                                               : "UI_GUILD_PAGE_TEXT_IMG_TEXT_NAME_INFO"));
    text_desc3.setText(GameData::myServer ? GameData::myServer->name : "");
    // `IS_MIRRIN` is tested first and takes precedence. An empty account also hides `text_desc2`.
    const std::string account = Setting::IS_MIRRIN   ? ""
                                : Setting::IS_OSTREL ? GameServer::getOstrelName()
                                                     : GameData::prop.uid2;
    text_desc2.visible = !account.empty();
    text_desc4.setText(account);
    text_input_name.setText(Setting::IS_OSTREL ? GameServer::getOstrelName() : "");
    showHint();
    ImageResource::request("images", ConstDefence3::TUTORIAL_MAP.read().text("image")); // loads the first battle's map
}

void CreateIDPage::create()
{
    constexpr int longest_ostrel_name = 12;
    const std::string name = text_input_name.text();
    if (name.empty()) return SimplePopup::load(L::g("UI_IDCREATE_TEXT_SIMPLE_POPUP_ID_BLANK_ERROR"));
    // Twelve allows twelve ASCII letters or six Korean syllables. Other settings have no limit
    // here.
    if (Setting::IS_OSTREL && eucKrLength(name) > longest_ostrel_name)
        return SimplePopup::load(L::g("UI_IDCREATE_TEXT_SIMPLE_POPUP_ID_LENGTH_ERROR_OSTREL"));
    // Only the question shows the escaped name, where markup characters would otherwise change the
    // text. The registration gets the name as typed, in a copy that later edits of the field don't
    // affect.
    DecidePopup::load(
        L::g("UI_IDCREATE_TEXT_SIMPLE_POPUP_ID_CONFIRM", StringUtil::escapeMarkup(name)),
        [name, registered = whileAlive([this] { firstBattle(); })] { GameServer::registerName(name, registered); });
}

void CreateIDPage::firstBattle()
{
    // The section's model can be missing. The image is then not requested in advance, and the
    // battle opens all the same.
    const auto home = AttackData::getSectionModel(GameData::player->last_section);
    if (home) ImageResource::request("images", home->image); // the town, which follows the battle
    close();
    Page::open<DefencePage>(Battle{Battle::First});
}
