#include "game/display/page/top/TitlePage.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/display/popup/main/SimplePopup.h"
#include "lib/L.h"

const Announce<TitlePage> announced("game.display.page.top.TitlePage");

void TitlePage::onActivated(const Arguments&)
{
    if (!Setting::IS_SERVICE_ENDED) return;
    SimplePopup::load(L::l == "ko" ? "KORVANTH\n서비스가 종료되었습니다.\n\n확인 버튼 입력 시 앱이 종료됩니다."
                                   : "KORVANTH's\nservice has been over.\n\nTouch the Confirm button to close the app.",
                      [] { InterDevice::goto_shutdown.update(); });
}
