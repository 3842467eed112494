#include "game/GameMain.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "game/common/data/ImageResource.h"
#include "game/control/GameVarControl.h"
#include "game/data/GameData.h"
#include "game/display/GameView.h"
#include "game/display/page/top/TitlePage.h"
#include "game/display/popup/main/QuitGamePopup.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "lib/languageOf.h"
#include "platform/App.h"
#include "platform/ArtBuilder.h"
#include "platform/Embedded.h"
#include "platform/Stage.h"

namespace {

/// The streaming platform's players are nobles. Keys stay as they are: there, something stands before the word.
std::string inOwnWords(std::string texts)
{
    constexpr std::string_view word = "VIP", own = "NOBLE";
    if (!Setting::IS_OSTREL) return texts;
    for (std::size_t at = 1; (at = texts.find(word, at)) != std::string::npos; at += word.size())
        if (texts[at - 1] != '_') texts.replace(at, word.size(), own);
    return texts;
}

/// Which forms of the Chinese characters the language writes.
std::string scriptOf(const std::string& language)
{
    if (language == "ch_hans") return "zh-cn";
    if (language == "ch_hant") return "zh-tw";
    return language == "pt_br" ? "pt" : language;
}

} // namespace

void GameMain::init(const ClientProperty& property)
{
    GameData::prop = property;
    GameView::init(*this);
    ImageResource::init(property.base_res_url.value_or(""));
    InterDevice::on_back_button.register_({this, &GameMain::onBackButton});
    InterDevice::on_activate.register_({this, &GameMain::onActivate});
    InterDevice::on_deactivate.register_({this, &GameMain::onDeactivate});
    InterDevice::lib_init.update();
    initLocal();
    Page::open<TitlePage>();
}

void GameMain::onBackButton()
{
    if (!GameView::onBackButton())
        Popup::open<QuitGamePopup>(L::g("UI_POP_UP_MESSAGE_TEXT_MSG_QUIT"), &GameView::shutdown);
}

void GameMain::onActivate()
{
    SoundControl::resume();
}

void GameMain::onDeactivate()
{
    SoundControl::pause();
}

void GameMain::initLocal()
{
    const auto& stored = GameVarControl::getSO();
    const auto chosen = stored.find("language");
    const auto* code = chosen == stored.end() ? nullptr : std::get_if<std::string>(&chosen->second);
    GameVarControl::toggleLanguage(code && GameVarControl::isLanguage(*code)
                                       ? *code
                                       : languageOf(App::language(), GameVarControl::not_in_capabilities_language));

    const std::string& language = GameVarControl::language_status;
    L::setL(language, inOwnWords(std::string(Embedded::find("language/" + language + ".txt").value_or(""))));
    ArtBuilder::edition = [] {
        return std::string(Setting::IS_OSTREL ? "ostrel" : Setting::IS_MIRRIN ? "mirrin" : "usual");
    };
    L::setFormat(language);
    TextField::setLanguage(scriptOf(language));
    ArtBuilder::text_of = [](const std::string& key) { return L::g(key); };
    ArtBuilder::format = L::getFormat();
    InterSwf::inter_g = L::filled;
    InterSwf::inter_format = L::getFormat;
    InterSwf::inter_allign = L::allign_text;
    InterSwf::inter_allign_three = L::allign_text_three;
}
