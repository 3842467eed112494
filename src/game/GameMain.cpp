/*
 * Starts the client and connects the device's events with the game. `init` sets up the view and
 * resources, registers the handlers of the back key, activation and deactivation, chooses the
 * language, and then opens the title page. `initLocal` hands the chosen language to the text,
 * font, network and art code, which take it from `GameVarControl::language_status`.
 */
#include "game/GameMain.h"

#include <map>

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
#include "lib/tagOf.h"
#include "platform/App.h"
#include "platform/ArtBuilder.h"
#include "platform/Embedded.h"
#include "platform/Http.h"
#include "platform/Stage.h"

namespace {

/// In the streaming platform's edition, replaces "VIP" by "NOBLE". A "VIP" after an underscore isn't replaced, because
/// it belongs to the key of a text.
std::string inOwnWords(std::string texts)
{
    constexpr std::string_view word = "VIP", own = "NOBLE";
    if (!Setting::IS_OSTREL) return texts;
    // Starts at index 1, so that `texts[at - 1]` is always a valid character. In "UI_VIP=VIP 3",
    // the match at 3 follows an underscore and stays, while the match at 7 is replaced, which
    // gives "UI_VIP=NOBLE 3".
    for (std::size_t at = 1; (at = texts.find(word, at)) != std::string::npos; at += word.size())
        if (texts[at - 1] != '_') texts.replace(at, word.size(), own);
    return texts;
}

/// Returns the game's code for the device's language, or the code for English if the game doesn't support the language.
std::string languageOfDevice()
{
    static const std::map<std::string, std::string> by_language = {
        {"ko", "ko"}, {"zh-CN", "ch_hans"}, {"zh-TW", "ch_hant"}, {"ja", "ja"}, {"es", "es"},   {"de", "de"},
        {"ru", "ru"}, {"fr", "fr"},         {"it", "it"},         {"tr", "tr"}, {"pt", "pt_br"}};
    static const std::map<std::string, std::string> by_locale = {
        {"in-ID", "id"}, {"th-TH", "th"}, {"vi-VN", "vi"}, {"hi-IN", "hi"}};

    // The two tables have different sources: only a language that is missing from the first one is
    // looked up by the locale in `not_in_capabilities_language`. "pt" gives "pt_br" at once.
    if (const auto known = by_language.find(App::language()); known != by_language.end()) return known->second;
    const auto known = by_locale.find(GameVarControl::not_in_capabilities_language);
    return known == by_locale.end() ? "en" : known->second;
}

} // namespace

void GameMain::init(const ClientProperty& property)
{
    GameData::prop = property;
    GameView::init(*this);
    ImageResource::init(property.base_res_url.value_or(""));
    // The hooks keep a pointer to this object, so it has to outlive their callbacks.
    InterDevice::on_back_button.register_({this, &GameMain::onBackButton});
    InterDevice::on_activate.register_({this, &GameMain::onActivate});
    InterDevice::on_deactivate.register_({this, &GameMain::onDeactivate});
    InterDevice::lib_init.update();
    // Has to run before the title page opens, so that the page finds its texts in the player's
    // language.
    initLocal();
    Page::open<TitlePage>();
}

void GameMain::onBackButton()
{
    // The view handles the key first. Only if it returns false does the player get the question
    // whether to quit.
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
    // Null if no language is stored or if the stored value isn't a string. Both cases, and a code
    // that `isLanguage` rejects, lead to the device's language.
    const auto* code = chosen == stored.end() ? nullptr : std::get_if<std::string>(&chosen->second);
    GameVarControl::toggleLanguage(code && GameVarControl::isLanguage(*code) ? *code : languageOfDevice());

    const std::string& language = GameVarControl::language_status;
    // The replacement covers the whole file, keys included, before `L` receives it. A language
    // without an embedded file gives an empty text.
    L::setL(language, inOwnWords(std::string(Embedded::find("language/" + language + ".txt").value_or(""))));
    ArtBuilder::edition = [] {
        return std::string(Setting::IS_OSTREL ? "ostrel" : Setting::IS_MIRRIN ? "mirrin" : "usual");
    };
    L::setFormat(language);
    TextField::setLanguage(tagOf(language)); // selects the regional forms of Chinese characters
    Http::setLanguage(tagOf(language));
    ArtBuilder::text_of = [](const std::string& key) { return L::g(key); };
    // Stores the current result, so this must follow `L::setFormat`. `InterSwf::inter_format`
    // below receives the function itself instead.
    ArtBuilder::format = L::getFormat();
    InterSwf::inter_g = L::filled;
    InterSwf::inter_format = L::getFormat;
    InterSwf::inter_allign = L::allign_text;
    InterSwf::inter_allign_three = L::allign_text_three;
}
