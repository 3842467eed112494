#include "game/logic/Retry.h"

#include "game/Door.h"
#include "game/common/net/Comm.h"
#include "game/control/MessageControl.h"
#include "game/data/Belongings.h"
#include "game/data/GameData.h"
#include "game/logic/GameServer.h"
#include "game/logic/QuestLogic.h"
#include "lib/L.h"

namespace {

/// The player reads what the action has brought, which its own answer would have told.
void endWithoutAnswer(Request& request)
{
    const Belongings had = *request.had, has = Belongings::now();
    request.state = Request::State::Ok;
    request.callback(MessageControl::noAnswer());
    if (!has.wereTradedSince(had)) return;
    const bool is_worth_nothing = !request.must_hold.empty();
    door().tell(L::g(is_worth_nothing ? "UI_CONNECT_POPUP_TEXT_MSG_SPENT" : "UI_CONNECT_POPUP_TEXT_MSG_DONE"),
                has.gainsSince(had), QuestLogic::showQuestPop);
}

/// An action whose answer was lost may have been done, and cost the player twice if it were sent again. A server that
/// looks at names knows; with others, what he has now tells. The action waits behind this question.
void askWhetherDone(const std::shared_ptr<Request>& request)
{
    if (!request->had || !GameData::player || Comm::knowsNames()) return;
    GameServer::takeStock([request] {
        if (!Comm::knowsNames() && Belongings::now().haveChangedSince(*request->had)) endWithoutAnswer(*request);
    });
}

} // namespace

void askForRetry(const std::shared_ptr<Request>& request)
{
    if (request->is_covered) door().removeLoading();
    door().askForRetry(L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO"), [request] {
        if (request->is_covered) door().addLoading();
        askWhetherDone(request);
        Comm::requestAgain(request);
    });
}
