#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "lib/Xml.h"
#include "platform/Clock.h"

namespace cq {

/// The talk with the server about one war: a question a second, and orders, which wait for nothing. Any of them may get
/// lost, or come late: an order has a number, and is sent until it has been answered.
class Line {
public:
    struct Hears {
        std::function<void(const Element&war)> begins, goes_on;
        std::function<void(const std::string& code)> refused; ///< an order; or "none": there is no such war
    };

    explicit Line(Hears hears) : hears_(std::move(hears)) {}

    void open(int kind);
    void close() { ++visit_, kind_ = 0, orders_.clear(); }
    void keepUp(); ///< each frame

    /// Numbers grow with the war: they go on when the game was started anew.
    void order(const std::string& words, double war_seconds);

    bool isSilent() const;                          ///< for longer than it should be
    bool waits() const { return !orders_.empty(); } ///< for an order's answer

private:
    struct Order {
        std::string words;
        int number;
        double sent, first;
    };

    void ask(const std::string& order = "", int number = 0);
    void hear(const Element& answer, int order, bool is_first);
    void send(Order& order);

    Hears hears_;
    std::vector<Order> orders_;
    int kind_ = 0, war_ = 0, visit_ = 0, version_ = 0, last_number_ = 0;
    double asked_ = 0, heard_ = 0, pause_ = 0;
    std::shared_ptr<char> life_ = std::make_shared<char>();
};

} // namespace cq
