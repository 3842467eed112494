#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "lib/Xml.h"

class Belongings;

/// The parameters of a request. A name may stand more than once.
class Parameters {
public:
    Parameters() = default;
    Parameters(std::initializer_list<std::pair<std::string, std::string>> pairs) : pairs_(pairs) {}

    void add(const std::string& name, const std::string& value) { pairs_.emplace_back(name, value); }
    bool empty() const { return pairs_.empty(); }
    std::string encoded() const; ///< as a form

private:
    std::vector<std::pair<std::string, std::string>> pairs_;
};

struct Request;

/// What follows when no answer to a request comes. `Retry` has the ways.
struct IfLost {
    std::function<void(const std::shared_ptr<Request>& request)> follows;
    bool compares = false; ///< what the player had when it was sent will tell whether it was done
};

/// One exchange with a server.
struct Request {
    enum class State { None, Wait, Send, Ok, Error };
    enum class Kind { Asks, AsksInTurn, Acts };

    int id = 0;
    Kind kind = Kind::Asks;

    /// Of one that takes its turn; the same when it is sent again: the server does it once.
    std::string idempotency_key;

    std::string page; ///< below the channel's address; of a GET with its parameters
    std::string form; ///< of a POST
    bool is_post = false;
    bool is_covered = true; ///< the loading cover is up until its answer comes
    std::function<void(const Element& answer)> callback;
    IfLost if_lost;
    std::string must_hold;    ///< elements; an answer without any of them counts as a failure; empty: any will do
    bool must_tell = false;   ///< a refusal counts as a failure, too
    bool enters = false;      ///< it belongs to a login
    bool has_entered = false; ///< it was sent again after one: another wouldn't help

    bool acts() const { return kind == Kind::Acts; }
    bool takesTurn() const { return kind != Kind::Asks; } ///< one goes after the other

    State state = State::None;
    double send_time = 0;                  ///< 0 until it leaves
    int turns_before = 0;                  ///< that were over when it was sent
    std::shared_ptr<const Belongings> had; ///< of the player, when it was sent, if that will tell something

    void setGet(const Parameters& parameters);
    void setPost(const Parameters& parameters);
    std::string address(const std::string& base) const; ///< ends in the time, which keeps caches away

    /// The path alone: parameters hold logins, passwords and receipts, which no log may see.
    std::string path() const { return page.substr(0, page.find('?')); }
};
