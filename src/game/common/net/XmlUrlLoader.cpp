#include "game/common/net/XmlUrlLoader.h"

#include <algorithm>

#include "game/Ui.h"
#include "game/control/MessageControl.h"
#include "game/data/Belongings.h"
#include "lib/Counter.h"
#include "lib/L.h"
#include "lib/Log.h"
#include "lib/StringUtil.h"
#include "platform/Http.h"
#include "platform/TimeUtil.h"
#include "platform/Uid.h"

namespace {

/// Returns whether the answer lacks data that the request needs. Such an answer is treated as lost.
bool lacks(const Element& answer, const Request& request)
{
    if (request.is_required && MessageControl::refuses(answer)) return true;
    if (request.must_hold.empty() || MessageControl::refuses(answer) || answer.child("ban_until")) return false;
    const auto elements = StringUtil::split(request.must_hold, " ");
    const auto holds = [&](const std::string& name) { return bool(answer.child(name.c_str())); };
    return std::ranges::none_of(elements, holds);
}

/// Detects answers that don't come from the game's server: the login page of a public Wi-Fi, or a gateway's error text.
bool isFromElsewhere(const std::string& body, const Element& answer)
{
    return body.find('<') == std::string::npos || answer.name() == "html" || answer.name() == "HTML";
}

/// Returns a line for the log if the server refuses the request, or if the answer looks like a server's mistake.
std::string remarkOn(const Element& answer, const Request& request)
{
    const Element message = answer.child("message");
    if (MessageControl::refuses(answer)) return "refused: " + message.text();
    if (message && message.attribute("type").empty()) return "a message without type is no refusal: " + message.text();
    return request.acts() && answer.children().empty() ? "the answer contains no elements" : "";
}

} // namespace

std::string XmlUrlLoader::tag(const Request& request, const char* event) const
{
    return "[Comm #" + std::to_string(request.id) + " " + event + ": " + key + "]";
}

void XmlUrlLoader::init(const std::string& channel, const std::string& address)
{
    key = channel;
    url = address;
    is_idempotent = false; // the new server may not support idempotency keys
    Log::i("[Comm init: " + key + "]", Http::withoutSecrets(url));
}

std::shared_ptr<Request> XmlUrlLoader::request(std::shared_ptr<Request> request)
{
    request->state = Request::State::Waiting;
    request->id = Counter::next("comm_" + key);
    Log::i(tag(*request, "request"), request->path());
    // A war goes on asking for news while the session is expired. One question is enough.
    const auto isSame = [&](const auto& other) { return other->page == request->page; };
    const bool is_news = request->server != Request::Server::Game && request->cause == Cause::Client;
    if (is_news && !maySend(*request) && std::ranges::any_of(queue, isSame)) return request;
    queue.push_back(request);
    serve();
    return request;
}

void XmlUrlLoader::reset()
{
    queue.clear();
    setSession(Session::Valid);
}

void XmlUrlLoader::setSession(Session session)
{
    session_ = session;
    serve();
}

bool XmlUrlLoader::maySend(const Request& request) const
{
    if (session_ == Session::Waiting) return request.cause != Cause::Client;
    if (session_ == Session::Renewing) return request.cause == Cause::Login;
    return session_ == Session::Valid;
}

/// Returns whether the request is in flight, or about to be sent, perhaps after a login that is under way.
bool XmlUrlLoader::isAwaited(const Request& request) const
{
    const auto isLogin = [](const auto& other) { return other->cause == Cause::Login; };
    return request.state == Request::State::Sent ||
           (request.state == Request::State::Waiting && (maySend(request) || std::ranges::any_of(queue, isLogin)));
}

void XmlUrlLoader::updateCover()
{
    const int covers = std::ranges::count_if(
        queue, [this](const auto& request) { return request->is_covered && isAwaited(*request); });
    for (; covers_ < covers; ++covers_) ui().addLoading();
    for (; covers_ > covers; --covers_) ui().removeLoading();
}

void XmlUrlLoader::serve()
{
    std::erase_if(queue, [](const auto& request) {
        return request->state == Request::State::Ended || request->state == Request::State::Lost;
    });
    int in_flight = 0;
    // Send one action at a time. The next action has to wait until the answer to the last one is stored.
    bool is_acting = is_reading_turn, is_alone = false;
    const auto count = [&](const Request& request) {
        ++in_flight;
        is_acting |= request.takesTurn();
        is_alone |= request.kind == Request::Kind::AsksAlone;
    };
    for (const auto& request : queue)
        if (request->state == Request::State::Sent) count(*request);
    const auto all = queue;
    std::vector<std::shared_ptr<Request>> unwanted;
    for (const auto& request : all) {
        if (is_alone || in_flight > MAX_REQ) break;
        if (request->state != Request::State::Waiting || !maySend(*request) || (is_acting && request->takesTurn()))
            continue;
        if (std::ranges::all_of(request->only_if, [](const auto& holds) { return holds(); })) {
            send(request);
            count(*request);
        } else {
            request->state = Request::State::Ended;
            unwanted.push_back(request);
        }
    }
    updateCover();
    for (const auto& request : unwanted) {
        request->ended(Outcome::Dropped, {});
        if (request->acts()) ui().tell(L::g("UI_CONST_MESSAGE_TEXT_MSG_continued_elsewhere"));
    }
}

void XmlUrlLoader::send(const std::shared_ptr<Request>& request)
{
    request->state = Request::State::Sent;
    request->send_time = TimeUtil::currTime();
    for (const auto& call : request->when_sent) call();
    if (request->compares && request->may_be_done)
        request->is_outdated |= is_idempotent && Belongings::now().haveChangedSince(*request->owned_before);
    else if (request->compares)
        request->owned_before = std::make_shared<Belongings>(Belongings::now());
    // An action keeps its key, so that it is carried out only once. Other requests need a new answer each time.
    if (request->takesTurn() && (!request->acts() || request->idempotency_key.empty()))
        request->idempotency_key = Uid::createUID();
    if (request->kind == Request::Kind::AsksAlone) ++turns; // a login ends the session of all questions in flight
    request->turns_before = turns;
    Log::i(tag(*request, "send"));
    const auto answered = [this, request](const HttpAnswer& answer) {
        if (std::ranges::find(queue, request) == queue.end()) return; // dropped by `reset()`
        is_idempotent |= answer.is_idempotent;
        if (answer.ok)
            complete(request, answer.body);
        else
            fail(request, answer.reason, answer.was_sent);
    };
    const std::string address = request->address(url);
    if (request->is_post)
        Http::post(address, request->form, answered);
    else if (request->takesTurn())
        Http::act(address, request->idempotency_key, answered);
    else
        Http::get(address, answered);
}

void XmlUrlLoader::complete(const std::shared_ptr<Request>& request, const std::string& body)
{
    const Element::Parsed answer = Element::parse(body);
    if (!answer) return fail(request, "unreadable, " + std::to_string(body.size()) + " bytes: " + answer.reason);
    if (isFromElsewhere(body, answer.root)) return fail(request, "no answer of the game");
    if (const std::string remark = remarkOn(answer.root, *request); !remark.empty())
        Log::w(tag(*request, "remark"), request->path(), remark);

    if (!request->takesTurn() && request->turns_before != turns) {
        // An action or a login has changed the game or the session since this request was sent. Ask again.
        request->state = Request::State::Waiting;
        return serve();
    }
    if (MessageControl::endsSession(answer.root) && request->cause != Cause::Login) {
        if (!repeatAfterLogin(*request)) return fail(request, "refused even after a login", false);
        request->state = Request::State::Waiting;
        return serve();
    }
    if (lacks(answer.root, *request)) {
        fail(request, "no usable " + request->must_hold);
        // Says why the player has to retry, for example for maintenance.
        if (ui().waitsForRetry()) MessageControl::checkMessage(answer.root);
        return;
    }

    // If an action can succeed only once, the refusal of a retry proves that the server has carried it out before.
    const bool proves_done = request->retry == Retry::UntilRefused && request->may_be_done && !is_idempotent &&
                             MessageControl::refuses(answer.root);
    if (request->takesTurn()) ++turns;
    Log::i(tag(*request, "complete"), std::to_string(int(TimeUtil::currTime() - request->send_time)) + "ms");
    is_reading_turn = request->takesTurn();
    // A login counts as in flight until its answer is stored, so that the loading cover stays between its steps.
    const bool is_login = request->cause == Cause::Login;
    if (!is_login) request->state = Request::State::Ended;
    serve();
    request->ended(proves_done ? Outcome::Done : Outcome::Answered, answer.root);
    if (is_login) request->state = Request::State::Ended;
    if (std::exchange(is_reading_turn, false) || is_login) serve();
}

void XmlUrlLoader::fail(const std::shared_ptr<Request>& request, const std::string& reason, bool may_be_done)
{
    Log::e(tag(*request, "ioError"), request->path(), reason, Http::withoutSecrets(url + request->path()));
    std::vector failed{request};
    request->has_caused_login = false; // allows another login, if the session expires before the retry
    if (may_be_done) {                 // from now on, the request may itself have changed what these functions look at
        request->may_be_done = true;
        request->when_sent.clear();
        if (request->retry != Retry::WhileWanted) request->only_if.clear();
    }
    request->state = Request::State::Lost;
    // Later actions fail, too, so that all can be retried in the same order.
    if (request->takesTurn() && request->cause == Cause::Player)
        std::ranges::copy(takeWaiting(), std::back_inserter(failed));
    serve();
    for (const auto& other : failed) retryOrEnd(other);
}

bool XmlUrlLoader::isActing() const
{
    return std::ranges::any_of(queue, [](const auto& request) {
        return request->takesTurn() &&
               (request->state == Request::State::Sent || request->state == Request::State::Waiting);
    });
}

std::vector<std::shared_ptr<Request>> XmlUrlLoader::takeWaiting()
{
    std::vector<std::shared_ptr<Request>> waiting;
    std::ranges::copy_if(queue, std::back_inserter(waiting), [](const auto& request) {
        return request->takesTurn() && request->state == Request::State::Waiting;
    });
    for (const auto& request : waiting) {
        request->state = Request::State::Lost;
        std::erase(queue, request);
    }
    return waiting;
}
