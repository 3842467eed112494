/*
 * Routes requests to one of three channels: game, chat or conquest. Requests built by the caller
 * enter through request(), which fills in the parameters and may divert them to the retry popup.
 * Chat and conquest questions are built by makeGet() and report a lost answer to their own failure
 * callback. Both paths end in send(), which picks the channel from the request's server.
 */
#include "game/common/net/Comm.h"

#include "game/Ui.h"
#include "game/data/Changes.h"
#include "lib/L.h"
#include "lib/Log.h"

namespace {

XmlUrlLoader base, chat, conquest;

std::shared_ptr<Request> makeGet(Request::Server server, const std::string& page, Then<const Element&> callback,
                                 const Parameters& parameters, Then<> failed, Request::Kind kind)
{
    auto request = std::make_shared<Request>();
    request->server = server;
    request->kind = kind;
    request->is_covered = false;
    if (!request->takesTurn()) request->cause = Cause::Client;
    request->page = page;
    request->ended = [=](Outcome outcome, const Element& answer) {
        // Outcomes other than Lost reach the callback with the answer. For the conquest, the
        // change is marked first, so the mark is already set when the callback runs.
        if (outcome == Outcome::Lost) return failed();
        if (server == Request::Server::Conquest) Changes::mark();
        callback(answer);
    };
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
}
bool Comm::isIdempotent()
{
    return base.isIdempotent();
}
bool Comm::hasChat()
{
    return chat.hasAddress();
}
void CQComm::initCQ(const std::string& url)
{
    conquest.init("cq", url);
}
bool CQComm::hasCQ()
{
    return conquest.hasAddress();
}

XmlUrlLoader& Comm::channel(Request::Server server)
{
    if (server == Request::Server::Game) return base;
    // Any server other than Game and Chat ends up at the conquest channel, so a new
    // Request::Server value needs its own case here.
    return server == Request::Server::Chat ? chat : conquest;
}

void Comm::request(std::shared_ptr<Request> request, Parameters parameters)
{
    const bool is_of_game = request->server == Request::Server::Game;
    if (is_of_game) parameters.add("locale", L::l);
    // Filled in before the retry check, so that a request held back there is already complete and
    // includes the locale.
    if (request->is_post)
        request->setPost(parameters);
    else
        request->setGet(parameters);
    // The retry popup opens when an answer was lost. While it is open, send no requests that wait for their turn,
    // mostly actions. Before the client retries an action, it compares what the player owns with what they owned
    // before, to see whether the server has already carried out the action. Other actions would change the result.
    if (is_of_game && request->takesTurn() && ui().waitsForRetry()) return retryOrEnd(request);
    send(request);
}

void Comm::send(const std::shared_ptr<Request>& request)
{
    channel(request->server).request(request);
}

void Comm::outdateAnswers()
{
    // Affects the game channel alone; chat and conquest answers still count when they arrive.
    base.outdateAnswers();
}

void Comm::requestChat(const std::string& page, Callback callback, const Parameters& parameters, Failed failed,
                       Request::Kind kind)
{
    // Without an address no request is created, and failed runs before this function returns, so
    // callers must be ready for an immediate call.
    if (!hasChat()) {
        Log::w("[chat]", "auth/DeviceLogin has sent no chat_url");
        if (failed) failed();
        return;
    }
    send(makeGet(Request::Server::Chat, page, std::move(callback), parameters, std::move(failed), kind));
}

std::vector<std::shared_ptr<Request>> Comm::takeWaiting()
{
    return base.takeWaiting();
}

void Comm::reset()
{
    ui().dropRetries();
    for (XmlUrlLoader* channel : {&base, &chat, &conquest}) channel->reset();
}

void CQComm::requestCQ(const std::string& page, Comm::Callback callback, const Parameters& parameters,
                       Comm::Failed failed, Request::Kind kind)
{
    Comm::send(makeGet(Request::Server::Conquest, page, std::move(callback), parameters, std::move(failed), kind));
}
