#include "game/display/popup/option/LanguagePopup.h"

#include "game/common/InterDevice.h"
#include "game/control/GameVarControl.h"
#include "game/control/SOManager.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "lib/L.h"

const Announce<LanguagePopup> announced{{.key = "language"}};

namespace {

/// The codes of the languages, in the order of the buttons.
constexpr const char* languages[] = {"en", "ko", "ch_hans", "ch_hant", "ja", "es", "de", "ru",
                                     "fr", "it", "tr",      "pt_br",   "id", "th", "vi", "hi"};

/// Saves the language and ends the game. If saving fails, shows a message instead, and the game continues in the old
/// language.
void speak(const char* language)
{
    GameVarControl::toggleLanguage(language);
    if (SOManager::isSaved()) return InterDevice::goto_shutdown.update();
    GameVarControl::toggleLanguage(L::l);
    SimplePopup::load(L::g("UI_CONST_MESSAGE_TEXT_MSG_game_not_kept"));
}

} // namespace

void LanguagePopup::onCreated()
{
    DisplayObject& current = part("instCurrent");
    for (int i = 0; i < int(std::size(languages)); ++i) {
        Button& button = part(("btn_" + std::to_string(i + 1)).c_str());
        if (L::l == languages[i]) {
            current.x = button.x;
            current.y = button.y;
        }
        onTap(button, "btn_click2", [language = languages[i]] {
            DecidePopup::load(L::g("UI_LANGUAGE_POPUP_TEXT_IMG_TEXT_INFO"), [language] { speak(language); });
        });
    }
}
