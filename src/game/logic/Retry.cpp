#include "game/logic/Retry.h"

#include "game/Door.h"
#include "game/common/net/Comm.h"
#include "game/control/MessageControl.h"
#include "game/data/Belongings.h"
#include "game/data/GameData.h"
#include "game/data/OfPlayer.h"
#include "game/logic/GameServer.h"
#include "game/logic/QuestLogic.h"
#include "lib/L.h"

namespace {

void endWithoutAnswer(Request& request)
{
    const Belongings had = *request.had;
    request.state = Request::State::Ok;
    request.callback(MessageControl::noAnswer());
    if (request.unheard) return request.unheard(had);
    if (Belongings::now().wereTradedSince(had)) tellDone(L::g("UI_CONNECT_POPUP_TEXT_MSG_DONE"), had);
}

void takeRefusalAsDone(Request& request)
{
    request.callback = [first = request.callback, unheard = std::exchange(request.unheard, {}),
                        had = *request.had](const Element& answer) {
        const bool is_done = MessageControl::refuses(answer) && !MessageControl::endsSession(answer);
        first(is_done ? MessageControl::noAnswer() : answer);
        if (is_done && unheard) unheard(had);
    };
}

/// An action whose answer was lost may have been done, and cost the player twice if it were sent again. A server that
/// looks at names knows; with others, what he has now tells. The action waits behind this question.
void askWhetherDone(const std::shared_ptr<Request>& request)
{
    if (!request->had || !GameData::player || Comm::knowsNames()) return;
    GameServer::takeStock([request] {
        if (Comm::knowsNames()) return;
        if (request->is_refused_again) return takeRefusalAsDone(*request);
        if (Belongings::now().haveChangedSince(*request->had)) endWithoutAnswer(*request);
    });
}

void sendAgain(const std::shared_ptr<Request>& request)
{
    if (request->is_covered) door().addLoading();
    Comm::requestAgain(request);
}

} // namespace

void askForRetry(const std::shared_ptr<Request>& request)
{
    if (request->is_covered) door().removeLoading();
    if (request->had && request->leaves_no_trace && !Comm::knowsNames())
        return door().ask(L::g("UI_CONNECT_POPUP_TEXT_MSG_AGAIN"), [request] { sendAgain(request); });
    door().askForRetry(L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO"), [request] {
        askWhetherDone(request);
        sendAgain(request);
    });
}

bool enterAgain(const std::shared_ptr<Request>& request)
{
    using Requests = std::vector<std::shared_ptr<Request>>;
    static std::weak_ptr<Requests> refused; // while he is on his way in
    static const OfPlayer kept(refused);

    if (!GameServer::isIn()) return false;
    if (std::exchange(request->has_entered, true)) return GameServer::leadOut(), false;
    if (request->is_covered) door().removeLoading(); // the way in has its own cover, which lets him read what is wrong
    if (const auto others = refused.lock()) return others->push_back(request), true;
    const auto all = std::make_shared<Requests>(1, request);
    refused = all;
    GameServer::enterAgain([all] {
        for (const auto& each : *all) sendAgain(each);
    });
    return true;
}

void tellDone(const std::string& words, const Belongings& had)
{
    const Gains gains = Belongings::now().gainsSince(had);
    door().tell(words, *gains.all(), QuestLogic::showQuestPop);
    door().levelUp(gains);
}
