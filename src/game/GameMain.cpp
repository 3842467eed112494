#include "game/GameMain.h"

#include <map>

#include "game/common/ImageResource.h"
#include "game/common/InterDefence.h"
#include "game/common/InterDevice.h"
#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "game/control/GameVarControl.h"
#include "game/data/GameData.h"
#include "game/display/CDrovutil.h"
#include "game/display/DialogPage.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "platform/App.h"
#include "platform/Stage.h"

namespace {

bool fullScreenIs(const char* key)
{
    const auto& page = GameView::level_page_map[6];
    return page && page->key == key;
}

/// The dialog on the tutorial layer, if one is seen there.
DialogPage* openDialog()
{
    const Container& layer = *GameView::tutorial_layer;
    if (!layer.visible) return nullptr;
    for (const char* name : {"page_dialog", "page_levelup_dialog"})
        if (auto* dialog = dynamic_cast<DialogPage*>(layer.find(name))) return dialog;
    return nullptr;
}

/// The language that a device asks for, when the player has chosen none.
std::string languageOfDevice()
{
    static const std::map<std::string, std::string> by_language = {
        {"ko", "ko"}, {"zh-CN", "ch_hans"}, {"zh-TW", "ch_hant"}, {"ja", "ja"}, {"es", "es"}, {"de", "de"},
        {"ru", "ru"}, {"fr", "fr"},         {"it", "it"},         {"tr", "tr"}, {"pt", "pt_br"},
    };
    static const std::map<std::string, std::string> by_locale = {
        {"in-ID", "id"}, {"th-TH", "th"}, {"vi-VN", "vi"}, {"hi-IN", "hi"}};

    if (const auto known = by_language.find(App::language()); known != by_language.end()) return known->second;
    const auto known = by_locale.find(GameVarControl::not_in_capabilities_language);
    return known == by_locale.end() ? "en" : known->second;
}

} // namespace

void GameMain::init(const ClientProperty& property)
{
    GameData::prop = property;
    GameView::init(*this);
    ImageResource::init(property.base_res_url);
    InterDevice::on_back_button.register_({this, &GameMain::onBackButton});
    InterDevice::on_activate.register_({this, &GameMain::onActivate});
    InterDevice::on_deactivate.register_({this, &GameMain::onDeactivate});
    CDrovutil::GetInst().mpGameMain = this;
    InterDevice::lib_init.update();
    initLocal();
    GameView::loadPage("title");
}
