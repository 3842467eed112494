#include "game/common/net/Comm.h"

#include <algorithm>

#include "game/Config.h"
#include "game/Door.h"
#include "game/control/MessageControl.h"
#include "game/data/Belongings.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/logic/ChatLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/QuestLogic.h"
#include "lib/CryptUtil.h"
#include "lib/L.h"

namespace {

XmlUrlLoader base, chat, conquest;
bool has_chat = false;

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
    if (!request->had || !GameData::player || base.knowsNames()) return;
    GameServer::takeStock([request] {
        if (!base.knowsNames() && Belongings::now().haveChangedSince(*request->had)) endWithoutAnswer(*request);
    });
}

void askForRetry(const std::shared_ptr<Request>& request)
{
    if (request->is_covered) door().removeLoading();
    door().askForRetry(L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO"), [request] {
        if (request->is_covered) door().addLoading();
        askWhetherDone(request);
        Comm::requestAgain(request);
    });
}

std::shared_ptr<Request> makeGet(const std::string& page, Comm::Callback callback, const Parameters& parameters,
                                 Comm::Failed failed, Request::Kind kind)
{
    auto request = std::make_shared<Request>();
    request->kind = kind;
    request->page = page;
    request->callback = std::move(callback);
    request->error_callback = std::move(failed);
    request->setGet(parameters);
    return request;
}

} // namespace

void Comm::initBase(const std::string& url)
{
    base.init("base", url);
}
void Comm::initChat(const std::string& url)
{
    chat.init("chat", url);
    has_chat = !url.empty();
}
bool Comm::hasChat()
{
    return has_chat;
}
void CQComm::initCQ(const std::string& url)
{
    conquest.init("cq", url);
}

void Comm::request(std::shared_ptr<Request> request, Parameters parameters)
{
    parameters.add("locale", L::l);
    request->is_post ? request->setPost(parameters) : request->setGet(parameters);
    if (!request->error_callback)
        request->error_callback = [failed = std::weak_ptr(request)] {
            if (const auto request = failed.lock()) askForRetry(request);
        };
    base.request(std::move(request));
}

void Comm::requestAgain(std::shared_ptr<Request> request)
{
    base.request(std::move(request));
}

void Comm::requestChat(const std::string& page, Callback callback, Parameters parameters, Failed failed,
                       Request::Kind kind)
{
    parameters.add("pan", CryptUtil::encrypt(identity(), Config::CHAT_KEY));
    chat.request(makeGet(page, std::move(callback), parameters, std::move(failed), kind));
}

std::string Comm::identity()
{
    const auto idOf = [](int id) { return std::to_string(std::max(0, id)); };
    const std::string name = GameData::player ? GameData::player->name : "";
    const int guild = GameData::player ? GameData::player->guild_id : 0;
    const int clan = ClanData::guildClan ? ClanData::guildClan->id : 0;
    return name + "|" + std::to_string(guild) + "|" + idOf(ChatLogic::cq_id) + "|" + std::to_string(clan) + "|" +
           idOf(ChatLogic::cq3_id);
}

bool Comm::waits()
{
    return base.waits() || chat.waits() || conquest.waits();
}

void Comm::reset()
{
    for (XmlUrlLoader* channel : {&base, &chat, &conquest}) channel->reset();
    has_chat = false;
}

void CQComm::requestCQ(const std::string& page, Comm::Callback callback, const Parameters& parameters,
                       Comm::Failed failed, Request::Kind kind)
{
    conquest.request(makeGet(page, std::move(callback), parameters, std::move(failed), kind));
}
