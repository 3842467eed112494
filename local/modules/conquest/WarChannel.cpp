#include "WarChannel.h"

#include <algorithm>

#include "game/common/net/Comm.h"

namespace cq {

namespace {

constexpr double second = 1000, patience = 4 * second, longest_pause = 16 * second, order_holds = 20 * second;

} // namespace

void WarChannel::open(int kind)
{
    close();
    kind_ = kind;
    war_ = version_ = 0;
    heard_ = Clock::now();
    pause_ = patience;
    ask();
}

/// Asks for changes and sends an order, if there is one. The first request makes the player join the war.
void WarChannel::ask(const std::string& order, int number)
{
    const bool is_first = version_ == 0;
    if (number == 0) asked_ = Clock::now();
    Parameters parameters{{"type", std::to_string(kind_)}};
    if (!is_first) {
        parameters.add("war", std::to_string(war_)); // another war may have begun since the last answer
        parameters.add("since", std::to_string(version_));
    }
    if (!order.empty()) {
        parameters.add("order", order);
        parameters.add("n", std::to_string(number));
    }
    const auto heard = [this, visit = std::weak_ptr(visit_), number, is_first](const Element& answer) {
        if (!visit.expired()) hear(answer, number, is_first);
    };
    const auto lost = [this, visit = std::weak_ptr(visit_), number] {
        if (!visit.expired()) lose(number);
    };
    CQComm::requestCQ(is_first ? "cq/Enter" : "cq/War", heard, parameters, lost);
}

/// Handles an answer: the complete state of the war, or only the changes. Answers that arrive late are ignored.
void WarChannel::hear(const Element& answer, int order, bool is_first)
{
    heard_ = Clock::now();
    pause_ = patience;
    std::erase_if(orders_, [order](const Order& known) { return known.number == order; });
    const Element war = answer.child("war");
    // The war can go on although an order was refused: the local server refuses orders that it can't save.
    if (!war) return hears_.refused(order > 0 ? "unsaved" : "none");
    const bool is_whole = !war.text("plan").empty(), has_begun = version_ > 0;
    const int version = war.integer("version");
    // The first answer contains the complete state. If the server is restarted, it sends the complete state again.
    if (is_whole ? !has_begun || !is_first : has_begun && version > version_) {
        version_ = version;
        if (is_whole) war_ = war.integer("id");
        (is_whole ? hears_.begins : hears_.goes_on)(war);
    }
    if (const std::string refused = answer.text("refused"); !refused.empty()) hears_.refused(refused);
}

/// Called if an answer is known to be lost. Asks again, and sends the order again, without waiting for the time-out.
void WarChannel::lose(int order)
{
    pause_ = second;
    for (Order& known : orders_)
        if (known.number == order) known.sent = Clock::now() - patience + second;
}

/// Asks for changes every second. If answers are missing, the pauses become longer and longer. Also sends unanswered
/// orders again.
void WarChannel::keepUp()
{
    if (kind_ == 0) return;
    const double now = Clock::now();
    const bool is_answered = heard_ >= asked_;
    if (now - asked_ > (is_answered ? second : pause_)) {
        if (!is_answered) pause_ = std::min(2 * pause_, longest_pause);
        ask();
    }
    std::erase_if(orders_, [now](const Order& order) { return now - order.first > order_holds; });
    for (Order& order : orders_)
        if (now - order.sent > patience) send(order);
}

void WarChannel::send(Order& order)
{
    order.sent = Clock::now();
    ask(order.words, order.number);
}

void WarChannel::order(const std::string& words, double war_seconds)
{
    constexpr double a_second = 10;
    last_number_ = std::max(last_number_ + 1, int(war_seconds * a_second));
    orders_.push_back({words, last_number_, 0, Clock::now()});
    send(orders_.back());
}

bool WarChannel::isSilent() const
{
    return kind_ != 0 && Clock::now() - heard_ > patience + second;
}

} // namespace cq
