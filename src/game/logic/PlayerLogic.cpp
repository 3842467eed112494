#include "game/logic/PlayerLogic.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/Value.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/logic/LoginServer.h"
#include "game/logic/QuestLogic.h"
#include "lib/Log.h"
#include "platform/Animation.h"
#include "platform/Http.h"

std::string PlayerLogic::agreement1, PlayerLogic::agreement2;

namespace {

void fetchTerms(const std::string& address, std::string& text)
{
    Http::get(address, [&text](const HttpAnswer& answer) {
        if (!answer.ok) return Log::e("[terms]", answer.reason);
        text = answer.body;
        const bool both = !PlayerLogic::agreement1.empty() && !PlayerLogic::agreement2.empty();
        if (both && !GameView::chkPopupDup("agree")) GameView::loadPopup("agree");
    });
}

/// Phones of one store may not show the platform's currency.
bool hidesVelloc()
{
    return Setting::IS_IOS && Value::getInt("ValueVellocView") <= 0;
}

std::string vellocText(const char* occasion, int count)
{
    return std::string(occasion) + "보상으로 벨록 " + std::to_string(count) + "개를 획득하였습니다.";
}

} // namespace

void PlayerLogic::reqPlayerInfo()
{
    Action("player/PlayerInfo").quietly().unchecked().send([](const Answer& answer) {
        GameData::updatePlayer(answer);
    });
}

void PlayerLogic::reqDailyUpdate()
{
    QuestLogic::loadQuestList(false);
    reqPlayerInfo();
}

void PlayerLogic::reqTimerReset()
{
    Action("player/TimerReset").quietly().unchecked().send([](const Answer& answer) { GameData::update(answer); });
}

void PlayerLogic::reqAgreement()
{
    fetchTerms(LoginServer::term_url1, agreement1);
    fetchTerms(LoginServer::term_url2, agreement2);
}

void PlayerLogic::doGameLeave()
{
    Action("auth/GameLeave").send([](const Answer& answer) {
        constexpr int farewell = 120; // frames
        GameData::updatePlayer(answer);
        LoginServer::resetTerm();
        (Setting::IS_OSTREL ? InterDevice::call_ostrel_unregister : InterDevice::call_mirrin_unregister).update();
        GameView::addLoading();
        afterFrames(farewell, [] {
            GameView::removeLoading();
            SimplePopup::load("게임탈퇴를 완료하였습니다.\n게임을 종료합니다.",
                              [] { InterDevice::goto_shutdown.update(); });
        });
    });
}

void PlayerLogic::reqVellNew()
{
    Action("ostrel/doVellocIns").send([](const Answer& answer) {
        if (hidesVelloc()) {
            if (GameServer::chkOstrelGuest()) reqVellIng();
            return;
        }
        const int velloc = answer.integer("velloc");
        if (velloc > 0) GameView::loadPopup("vell", vellocText("설치", velloc), reqVellIng);
    });
}

void PlayerLogic::reqVellIng()
{
    Action("ostrel/doVellocExe").send([](const Answer& answer) {
        const int velloc = answer.integer("velloc");
        if (!hidesVelloc() && velloc > 0) GameView::loadPopup("vell", vellocText("접속", velloc));
    });
}
