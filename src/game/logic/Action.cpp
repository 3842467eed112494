#include "game/logic/Action.h"

#include "game/common/net/Comm.h"
#include "game/control/MessageControl.h"
#include "game/data/QuestData.h"
#include "game/display/GameView.h"
#include "game/logic/ItemLogic.h"
#include "platform/Clock.h"

Action::Action(const std::string& path)
{
    request_->page = path;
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
    way_.advances_quests = true;
    return with("quest", QuestData::progress(code, second_code));
}

Action& Action::quietly()
{
    request_->is_covered = false;
    return *this;
}

Action& Action::silently()
{
    way_.shows_refusal = false;
    return *this;
}

Action& Action::unchecked()
{
    way_.checked = false;
    return *this;
}

Action& Action::asPost()
{
    request_->is_post = true;
    return *this;
}

Action& Action::inBackground()
{
    constexpr double pause = 5000;

    request_->error_callback = [failed = std::weak_ptr(request_)] {
        Clock::later([request = failed.lock()] { Comm::requestAgain(request); }, pause);
    };
    return quietly().silently();
}

Action& Action::mustHold(const std::string& element)
{
    request_->must_hold = element;
    return *this;
}

Action& Action::orElse(std::function<void()> failed)
{
    request_->error_callback = std::move(failed);
    return *this;
}

Action& Action::whenRefused(std::function<void()> closed)
{
    refused_ = std::move(closed);
    return *this;
}

Action& Action::whenAnswered(std::function<void()> answered)
{
    answered_ = std::move(answered);
    return *this;
}

void Action::send(std::function<void(const Answer& answer)> loaded)
{
    if (request_->is_covered) GameView::addLoading();
    request_->callback = [way = way_, is_covered = request_->is_covered, refused = std::move(refused_),
                          answered = std::move(answered_), loaded = std::move(loaded)](const Answer& answer) {
        if (is_covered) GameView::removeLoading();
        if (answered) answered();
        if (way.checked && !MessageControl::checkMessage(answer, !way.shows_refusal, refused)) {
            if (answer.child("message").text() == "price_changed") ItemLogic::renewPrices();
            return;
        }
        if (way.advances_quests) QuestData::progressUpdate(answer);
        loaded(answer);
    };
    Comm::request(std::move(request_), std::move(parameters_));
}
