#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "lib/Xml.h"
#include "platform/Clock.h"

namespace cq {

/// The connection to the server during a war. Asks for changes once a second and sends orders immediately. Requests may
/// get lost or arrive late, so each order has a number and is sent again until it is answered or 20 seconds old.
class WarChannel {
public:
    struct Hears {
        std::function<void(const Element&war)> begins, goes_on;
        std::function<void(const std::string& code)> refused; ///< `code`: the reason, or "none" if there is no war
    };

    explicit WarChannel(Hears hears) : hears_(std::move(hears)) {}

    void open(int kind);
    void close()
    {
        visit_ = std::make_shared<char>();
        kind_ = 0;
        orders_.clear();
    }
    void keepUp(); ///< called each frame; sends the requests that are due

    /// Sends an order. Each order gets a higher number than the last one, so that the server can ignore orders that
    /// arrive late. The number is based on `war_seconds`, the time since the war began: it grows even if the client is
    /// restarted.
    void order(const std::string& words, double war_seconds);

    bool isSilent() const;                          ///< whether the server hasn't answered for some seconds
    bool waits() const { return !orders_.empty(); } ///< whether an order is unanswered

private:
    struct Order {
        std::string words;
        int number;
        double sent, first;
    };

    void ask(const std::string& order = "", int number = 0);
    void hear(const Element& answer, int order, bool is_first);
    void lose(int order);
    void send(Order& order);

    Hears hears_;
    std::vector<Order> orders_;
    int kind_ = 0, war_ = 0, version_ = 0, last_number_ = 0;
    double asked_ = 0, heard_ = 0, pause_ = 0;
    std::shared_ptr<char> visit_; ///< answers to requests of an earlier visit are ignored
};

} // namespace cq
