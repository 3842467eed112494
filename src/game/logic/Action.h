#pragma once

#include <functional>
#include <memory>

#include "game/common/net/Request.h"
#include "game/data/PaidItems.h"
#include "game/logic/Retry.h"
#include "lib/Then.h"

using Answer = Element;

/// A request that changes the player's game. It raises the loading cover, lowers it when the answer comes, tells the
/// player when the server refuses, and applies the quests that the action has advanced; the handler says only what is
/// its own:
///
///     Action("equip/doSell").with("equip_id", equip_id).send([] { door().toast(L::g("...")); });
///
/// One goes after the other, and each is sent once: when its answer is lost, only the player has it sent again. What
/// just asks how things are is a `Question`.
class Action {
public:
    explicit Action(const std::string& path) : Action(path, Request::Kind::Acts) {}

    Action& with(const std::string& name, const std::string& value);
    Action& with(const std::string& name, const char* value) { return with(name, std::string(value)); }
    Action& with(const std::string& name, int value) { return with(name, std::to_string(value)); }
    Action& with(const std::string& name, const std::vector<int>& values); ///< the name once for each
    Action& with(const std::string& name, const PaidItems& items);         ///< how many, and their price

    /// What the player pays, as he has seen it. The server refuses to take more; then the client learns its prices.
    Action& atPrice(int price);

    /// The name of a quest condition that the action may advance, or two of them.
    Action& quest(const std::string& code, const std::string& second_code = "");

    Action& quietly();     ///< without the loading cover
    Action& silently();    ///< a refusal is not shown
    Action& unchecked();   ///< the answer is applied whatever it says
    Action& unlessAsked(); ///< not while the same request waits for its answer, or to be sent again

    /// An answer without any of these elements is none. A refusal is one, too.
    Action& mustHold(const std::string& elements);

    /// What follows when no answer comes: one of `Retry`, or this function in place of the question whether to try
    /// again. Where nothing is said, an action has `Retry::unlessDone()`, a question `Retry::always()`.
    Action& ifLost(IfLost follows);
    Action& ifLost(std::function<void()> follows);

    Action& whenRefused(std::function<void()> closed);    ///< once the player has read why not
    Action& whenAnswered(std::function<void()> answered); ///< before anything else, whatever the server says

    /// The answer is news: it goes into the stores, and this follows, heard or not. Beside `whenRefused` it follows
    /// only what was heard: an action that was done unheard calls that, unless `ifLost` says what follows then.
    void send(Then<> stored = {});
    void send(std::function<void(const Answer& answer)> loaded); ///< this reads the answer

protected:
    Action(const std::string& path, Request::Kind kind);

    std::shared_ptr<Request> request_ = std::make_shared<Request>();

private:
    bool isAsked() const;

    Parameters parameters_;
    std::function<void()> refused_, answered_;

    struct {
        bool shows_refusal = true, checked = true, advances_quests = false, unless_asked = false;
    } way_;
};

/// A request that changes nothing: many may be on their way, and one that an action has overtaken is asked anew.
class Question : public Action {
public:
    explicit Question(const std::string& path) : Action(path, Request::Kind::Asks) {}

    Question& inTurn();        ///< between the actions: those behind it wait for its answer
    Question& beforeActions(); ///< the same, and they need what it tells: one that is refused is lost
    Question& entersTheGame(); ///< a login
    Question& asPost();

    /// Nobody waits for it, and who plays may be in a battle: without cover and messages. What fails is asked again
    /// after a while.
    Question& inBackground();
};
