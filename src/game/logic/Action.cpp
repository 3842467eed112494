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
#include "game/logic/QuestLogic.h"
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
    if (server == Request::Server::Game)
        ifLost(Retry::UnlessDone);
    else
        ifLost([] { ui().tell(L::g("UI_CONNECT_POPUP_TEXT_MSG_INFO")); });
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
    ending_.shows_refusal = false;
    return *this;
}

Action& Action::unchecked()
{
    ending_.is_checked = false;
    return *this;
}

Action& Action::unlessAsked()
{
    is_unless_asked_ = true;
    return *this;
}

Action& Action::onlyIf(std::function<bool()> condition)
{
    request_->only_if.push_back(std::move(condition));
    return *this;
}

Action& Action::asReport()
{
    is_report_ = true;
    return *this;
}

Action& Action::storing(UpdateOptions options)
{
    ending_.options = std::move(options);
    return *this;
}

Action& Action::mustHold(const std::string& elements)
{
    request_->must_hold = elements;
    return *this;
}

Action& Action::ifLost(Retry retry)
{
    request_->retry = retry;
    return *this;
}

Action& Action::ifLost(std::function<void()> follows)
{
    ending_.lost = std::move(follows);
    return ifLost(Retry::Never);
}

Action& Action::whenDoneUnheard(std::function<void(const Belongings& owned_before)> done)
{
    ending_.done = std::move(done);
    return *this;
}

Action& Action::whenRefused(std::function<void()> closed)
{
    ending_.refused = std::move(closed);
    return *this;
}

Action& Action::whenSent(std::function<void()> sent)
{
    request_->when_sent.push_back(std::move(sent));
    return *this;
}

Action& Action::whenAnswered(std::function<void()> answered)
{
    ending_.answered = std::move(answered);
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
    if (known && known->state != Request::State::Ended) return true;
    same = request_;
    return false;
}

void Action::send(Then<> stored)
{
    // This callback doesn't need the answer. So by default, also call it if only the answer was lost.
    if (stored && request_->retry == Retry::UnlessDone && !ending_.done && !ending_.refused)
        ending_.done = [stored](const Belongings&) { stored(); };
    send([stored = std::move(stored)](const Answer&) { stored(); });
}

void Action::send(std::function<void(const Answer& answer)> stored)
{
    if (is_unless_asked_ && isAsked()) return;
    const Retry retry = request_->retry;
    request_->compares = retry == Retry::UnlessDone || retry == Retry::UnlessWon || ending_.done;
    if (request_->compares) {
        // If the session has expired, the player may have chosen the action on an outdated screen. Actions that cost or
        // bring something have a policy that compares what the player owns.
        if (!is_report_) onlyIfSame(timesContinuedElsewhere);
        // Other actions that are sent first may outdate the player's record, too.
        if (is_player_outdated || Comm::channel(Request::Server::Game).isActing() || ui().waitsForRetry())
            reloadPlayer();
    }
    ending_.stored = std::move(stored);
    // The request owns this function, so a plain pointer to the request is safe.
    request_->ended = [request = request_.get(), ending = std::move(ending_)](Outcome outcome, const Element& answer) {
        ending.receive(*request, outcome, answer);
    };
    Comm::request(std::move(request_), std::move(parameters_));
}

void Action::Ending::receive(const Request& request, Outcome outcome, const Element& answer) const
{
    if (outcome == Outcome::Lost) return lost();
    Changes::mark(); // first, because a screen that a callback opens needs no update
    answered();
    if (outcome == Outcome::Answered) {
        store(request, answer);
        if (request.is_outdated) GameServer::renewGame();
        return;
    }
    if (outcome == Outcome::Done && done) return done(*request.owned_before);
    refused();
    if (outcome == Outcome::Done && request.compares && Belongings::now().wereTradedSince(*request.owned_before))
        tellDone(L::g("UI_CONNECT_POPUP_TEXT_MSG_DONE"), *request.owned_before);
}

void Action::Ending::store(const Request& request, const Element& answer) const
{
    if (is_checked && !MessageControl::checkMessage(answer, !shows_refusal, refused)) {
        if (answer.child("message").text() == "price_changed") refresh(Refresh::Prices);
        return;
    }
    // Refusals and the other servers' answers contain no records of the player. The login stores the first ones.
    if (request.server != Request::Server::Game || !GameData::player || MessageControl::refuses(answer))
        return stored({answer, {}});
    const bool acts = request.acts(), holds_player = bool(answer.child("player"));
    is_player_outdated = !holds_player && (acts || is_player_outdated);
    const Gains gains = GameData::update(answer, options);
    // Update the quests only after the reward is stored, because the reward may already fulfil their next steps.
    if (acts) QuestData::progressUpdate(answer);
    stored({answer, gains});
    // The action may have changed the player's record, but the answer doesn't contain it.
    if (acts && !holds_player) refresh(Refresh::Player);
}

void tellDone(const std::string& words, const Belongings& owned_before)
{
    const Gains gains = Belongings::now().gainsSince(owned_before);
    ui().tell(words, *gains.all(), QuestLogic::showQuestPop);
    ui().levelUp(gains);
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
    causedBy(Cause::Client).withoutCover().hidingRefusals().unlessAsked().ifLost(Retry::Later);
    return *this;
}
