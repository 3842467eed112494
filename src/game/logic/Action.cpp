#include "game/logic/Action.h"

#include <map>

#include "game/Ui.h"
#include "game/common/net/Comm.h"
#include "game/common/net/Session.h"
#include "game/control/MessageControl.h"
#include "game/data/Changes.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/QuestData.h"
#include "game/data/Refresh.h"
#include "game/logic/GameServer.h"
#include "lib/L.h"

namespace {

bool is_player_outdated = false; ///< whether the player's record is older than the last action
const PlayerScoped of_player(is_player_outdated);

/// Reloads the player's record before an action is sent. If the action's answer is lost, the client compares this
/// record with a newer one to find out whether the server has carried out the action.
void reloadPlayer()
{
    Question question("player/PlayerInfo");
    question.beforeActions().withoutCover().onlyIf([] { return is_player_outdated; });
    question.send([](const Answer& answer) {
        if (answer.child("player")) return;
        // The server doesn't answer this question yet. The login always contains the player.
        const auto actions = Comm::takeWaiting();
        GameServer::reloadBeforeActions([] {});
        for (const auto& action : actions) Comm::send(action);
    });
}

} // namespace

Action::Action(const std::string& path, Request::Server server)
{
    request_->page = path;
    request_->server = server;
    request_->kind = Request::Kind::Acts;
    if (server != Request::Server::Game) ifLost([] { ui().tell(L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO")); });
}

Action& Action::with(const std::string& name, const std::string& value)
{
    parameters_.add(name, value);
    return *this;
}

Action& Action::with(const std::string& name, const std::vector<int>& values)
{
    for (const int value : values) with(name, value);
    return *this;
}

Action& Action::with(const std::string& name, const PaidItems& items)
{
    if (items.count > 0) atPrice(items.price);
    return with(name, items.count);
}

Action& Action::atPrice(int price)
{
    return with("price", price);
}

Action& Action::quest(const std::string& code, const std::string& second_code)
{
    return with("quest", QuestData::progress(code, second_code));
}

Action& Action::withoutCover()
{
    request_->is_covered = false;
    return *this;
}

Action& Action::hidingRefusals()
{
    way_.shows_refusal = false;
    return *this;
}

Action& Action::unchecked()
{
    way_.checked = false;
    return *this;
}

Action& Action::unlessAsked()
{
    way_.unless_asked = true;
    return *this;
}

Action& Action::onlyIf(std::function<bool()> condition)
{
    request_->is_wanted = [condition = std::move(condition), others = request_->is_wanted] {
        return condition() && (!others || others());
    };
    return *this;
}

Action& Action::asReport()
{
    way_.is_report = true;
    return *this;
}

Action& Action::storing(UpdateOptions options)
{
    options_ = std::move(options);
    return *this;
}

Action& Action::mustHold(const std::string& elements)
{
    request_->must_hold = elements;
    return *this;
}

Action& Action::ifLost(IfLost follows)
{
    request_->if_lost = std::move(follows);
    return *this;
}

Action& Action::ifLost(std::function<void()> follows)
{
    return ifLost(IfLost{.follows = [follows = std::move(follows)](const auto&) { follows(); }});
}

Action& Action::whenRefused(std::function<void()> closed)
{
    refused_ = std::move(closed);
    return *this;
}

Action& Action::whenSent(std::function<void()> sent)
{
    request_->when_sent = [first = Then<>(request_->when_sent), sent = std::move(sent)] {
        first();
        sent();
    };
    return *this;
}

Action& Action::whenAnswered(std::function<void()> answered)
{
    answered_ = std::move(answered);
    return *this;
}

/// Returns whether an identical request is still unanswered. If there is none, remembers this request for the next
/// call. A weak pointer is enough, because the queue, the retry popup or the retry timer owns each unanswered request.
bool Action::isAsked() const
{
    static std::map<std::string, std::weak_ptr<Request>> asked;
    static const PlayerScoped of_player(asked);

    std::erase_if(asked, [](const auto& entry) { return entry.second.expired(); });
    auto& same = asked[request_->page + "?" + parameters_.encoded()];
    const auto known = same.lock();
    if (known && known->state != Request::State::Ok) return true;
    same = request_;
    return false;
}

void Action::send(Then<> stored)
{
    // By default, also call `stored` if the answer was lost, but the server has carried out the action.
    if (stored && !refused_ && !request_->if_lost.follows && request_->acts())
        ifLost(Retry::unlessDone([stored](const Belongings&) { stored(); }));
    send([stored = std::move(stored)](const Answer&) { stored(); });
}

void Action::send(std::function<void(const Answer& answer)> stored)
{
    if (way_.unless_asked && isAsked()) return;
    if (!request_->if_lost.follows) ifLost(request_->acts() ? Retry::unlessDone() : Retry::always());
    // If the session has expired, the player may have chosen the action on an outdated screen. Actions that cost or
    // bring something have a policy that compares what the player owns.
    if (request_->if_lost.compares && !way_.is_report) onlyIfSame(timesContinuedElsewhere);
    request_->end = [answered = answered_, refused = refused_](bool calls_refused) {
        Changes::mark();
        answered();
        if (calls_refused) refused();
    };
    request_->callback = [way = way_, options = std::move(options_), acts = request_->acts(),
                          is_of_game = request_->server == Request::Server::Game, answered = std::move(answered_),
                          refused = std::move(refused_), stored = std::move(stored)](const Element& answer) {
        answered();
        if (way.checked && !MessageControl::checkMessage(answer, !way.shows_refusal, refused)) {
            if (answer.child("message").text() == "price_changed") refresh(Refresh::Prices);
            return;
        }
        // Refusals and the other servers' answers contain no records of the player. The login stores the first ones.
        if (!is_of_game || !GameData::player || MessageControl::refuses(answer)) return stored({answer, {}});
        const bool holds_player = bool(answer.child("player"));
        is_player_outdated = !holds_player && (acts || is_player_outdated);
        const Gains gains = GameData::update(answer, options);
        // Update the quests only after the reward is stored, because the reward may already fulfil their next steps.
        if (acts) QuestData::progressUpdate(answer);
        stored({answer, gains});
        // The action may have changed the player's record, but the answer doesn't contain it.
        if (acts && !holds_player) refresh(Refresh::Player);
    };
    // Other actions that are sent first may outdate the player's record, too.
    const bool may_be_outdated =
        is_player_outdated || Comm::channel(Request::Server::Game).isActing() || ui().waitsForRetry();
    if (may_be_outdated && request_->if_lost.compares) reloadPlayer();
    Comm::request(std::move(request_), std::move(parameters_));
}

Question& Question::alone()
{
    request_->kind = Request::Kind::AsksAlone;
    return *this;
}

Question& Question::beforeActions()
{
    request_->is_required = true;
    return alone();
}

Question& Question::causedBy(Cause cause)
{
    request_->cause = cause;
    return *this;
}

Question& Question::asPost()
{
    request_->is_post = true;
    return *this;
}

Question& Question::inBackground()
{
    constexpr double pause = 5000;

    causedBy(Cause::Client)
        .withoutCover()
        .hidingRefusals()
        .unlessAsked()
        .ifLost({.follows = [](const std::shared_ptr<Request>& request) {
            PlayerScoped::later([request] { Comm::send(request); }, pause);
        }});
    return *this;
}
