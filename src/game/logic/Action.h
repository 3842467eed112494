#pragma once

#include <functional>
#include <memory>

#include "game/common/net/Request.h"
#include "game/data/Belongings.h"
#include "game/data/Gains.h"
#include "game/data/PaidItems.h"
#include "lib/Then.h"

/// The answer to a request. Its records are already stored when a callback receives it.
struct Answer : Element {
    Gains gains; ///< what the action has brought to the player
};

/// Tells the player that an action was carried out although its answer was lost, and shows what it has brought.
void tellDone(const std::string& words, const Belongings& owned_before);

/// A request that changes the player's game. Shows the loading cover until the answer arrives, tells the player about a
/// refusal, stores the answer's records, and updates the quests that the action has advanced. The callback contains
/// only what is specific to the action:
///
///     Action("equip/doSell").with("equip_id", equip_id).send([] { ui().toast(L::g("...")); });
///
/// Actions are sent one after another. If an answer is lost, the server may have carried out the action already.
/// Therefore the client never sends an action again without asking the player. For requests that only read data, use
/// `Question`.
///
/// Both can also address another server, such as that of the conquests. If its answer is lost, the client tells the
/// player, who can go on without it.
class Action {
public:
    explicit Action(const std::string& path, Request::Server server = Request::Server::Game);

    Action& with(const std::string& name, const std::string& value);
    Action& with(const std::string& name, const char* value) { return with(name, std::string(value)); }
    Action& with(const std::string& name, int value) { return with(name, std::to_string(value)); }
    Action& with(const std::string& name, const std::vector<int>& values); ///< adds a parameter `name` for each value
    /// Adds the number and the price of items that the player buys together with the action, such as a missing book for
    /// a training.
    Action& with(const std::string& name, const PaidItems& items);

    /// Sends the price that the player has seen. If the price has risen, the server refuses and the client reloads all
    /// prices.
    Action& atPrice(int price);

    /// Names one or two quest conditions that the action may advance.
    Action& quest(const std::string& code, const std::string& second_code = "");

    Action& withoutCover();   ///< doesn't show the loading cover
    Action& hidingRefusals(); ///< except two kinds, see `MessageControl::checkMessage()`
    Action& unchecked();      ///< handles a refusal like any other answer
    Action& unlessAsked();    ///< sends nothing while an identical request waits for its answer or retry

    /// Sets how the answer's records are stored, for example if the answer contains a complete list.
    Action& storing(UpdateOptions options);

    /// Sets what the answer must contain. For example, "player hero_list" requires the element `player` or the element
    /// `hero_list`. An answer without them is treated as lost. Refusals aren't checked.
    Action& mustHold(const std::string& elements);

    /// Sets what happens if the answer is lost. The default is `Retry::UnlessDone` for actions and `Retry::Always` for
    /// questions to the game server.
    ///
    /// If the answer to an action is lost, the client doesn't send the actions that are queued behind it. Their
    /// answers count as lost, too.
    Action& ifLost(Retry retry);
    Action& ifLost(std::function<void()> follows); ///< a function to call instead of asking the player to retry

    /// Sets a function to call if the client finds out that the server has carried out the action although the answer
    /// was lost. `owned_before` is what the player owned before the action, and `Belongings::now()` is up to date. By
    /// default, the client tells the player what the action has brought.
    Action& whenDoneUnheard(std::function<void(const Belongings& owned_before)> done);

    /// Sets a function to call after the player has read a refusal, for example to reload an outdated list. It is also
    /// called for a request that was dropped, see `onlyIf()`, and for an action that was carried out unheard, unless
    /// `whenDoneUnheard()` has set a function for this case.
    Action& whenRefused(std::function<void()> closed);
    /// Adds a function to call right before the request is sent: it may have to wait for an earlier action or for a
    /// login. A retry doesn't call the function again if the server may have carried out the request already.
    Action& whenSent(std::function<void()> sent);
    /// Sets a function to call when the request ends, even with a refusal, but not with `Outcome::Lost`. It is called
    /// before the client stores the answer's records.
    Action& whenAnswered(std::function<void()> answered);

    /// Returns a pointer to what `state` returns right before the request is sent, for callbacks that tell what the
    /// action has changed. When this function is called, an earlier action may still be about to change the same.
    template <class State>
    auto stateBefore(State state)
    {
        const auto before = std::make_shared<decltype(state())>(state());
        whenSent([=] { *before = state(); });
        return before;
    }

    /// Drops the request if the condition doesn't hold right before the request is sent: it may have to wait for an
    /// earlier action or for a login. If an action is dropped, the client tells the player that their game has changed
    /// meanwhile.
    Action& onlyIf(std::function<bool()> condition);

    /// Drops the request if `state` returns something else than now right before the request is sent.
    ///
    /// If the player has paid or won anything on another device meanwhile, they have chosen the action on an outdated
    /// screen. The client drops actions with the policy `Retry::UnlessDone` then, without a call of this function.
    /// But some changes cost nothing, and after a lost answer, the client can't tell who has paid. So if the action
    /// would destroy something, such as a piece that is sold or the towers of a section, pass a function that returns
    /// its current state.
    template <class State>
    Action& onlyIfSame(State state)
    {
        return onlyIf([state, before = state()] { return state() == before; });
    }

    /// Sends the action in any case, because it doesn't depend on what the player sees: it reports a battle, for
    /// example, or the client has created it by itself.
    Action& asReport();

    /// Sends the request. When the answer arrives, stores the answer's records and calls `stored`.
    ///
    /// With the policy `Retry::UnlessDone`, a `stored` without a parameter is also called for an action that was
    /// carried out unheard. Then the client doesn't tell what the action has brought. If `whenDoneUnheard()` or
    /// `whenRefused()` has set a function, that function is called instead.
    void send(Then<> stored = {});
    void send(std::function<void(const Answer& answer)> stored);

protected:
    std::shared_ptr<Request> request_ = std::make_shared<Request>();

private:
    /// What follows when the request has ended.
    struct Ending {
        bool shows_refusal = true, is_checked = true;
        UpdateOptions options;
        Then<> answered, refused, lost;
        std::function<void(const Belongings& owned_before)> done;
        std::function<void(const Answer& answer)> stored;

        void receive(const Request& request, Outcome outcome, const Element& answer) const;
        void store(const Request& request, const Element& answer) const;
    };

    bool isAsked() const;

    Parameters parameters_;
    bool is_unless_asked_ = false, is_report_ = false;
    Ending ending_;
};

/// A request that only reads data. Several questions can be in flight at the same time. If an action completes before
/// the question's answer arrives, the client sends the question again, because the answer may be outdated.
class Question : public Action {
public:
    explicit Question(const std::string& path, Request::Server server = Request::Server::Game) : Action(path, server)
    {
        request_->kind = Request::Kind::Asks;
        if (server == Request::Server::Game) ifLost(Retry::Always);
    }

    Question& alone(); ///< queues the question with the actions; until the answer arrives, nothing else is sent
    /// Like `alone()`, for data that later actions need. If the data can't be loaded, the client doesn't send these
    /// actions.
    Question& beforeActions();
    Question& asPost();
    Question& causedBy(Cause cause); ///< for questions without which the player can go on, and for the login

    /// Asks without disturbing the player: no loading cover, no messages. If the answer is lost, the question is sent
    /// again after a few seconds. If the session has expired, the question may wait for the next tap. Use this function
    /// for all questions that the client asks by itself, for example at the end of a countdown.
    Question& inBackground();
};
