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

/// One exchange with a server.
struct Request {
    enum class State { None, Wait, Send, Ok, Error };
    enum class Kind { Asks, Acts };

    int id = 0;
    Kind kind = Kind::Asks;
    std::string name; ///< of one that acts, the same when it is sent again: the server acts on it once
    std::string page; ///< below the channel's address; of a GET with its parameters
    std::string form; ///< of a POST
    bool is_post = false;
    bool is_known_by_content = false; ///< the server does it once, however often it comes
    bool is_covered = true;           ///< the loading cover is up until its answer comes
    std::function<void(const Element& answer)> callback;
    std::function<void()> error_callback;
    std::string must_hold; ///< elements; an answer without any of them counts as a failure; empty: any will do

    /// Of one that acts: follows when it was done and its answer lost, in place of words that tell the player so.
    std::function<void(const Belongings& had)> unheard;
    bool is_refused_again = false; ///< when it was done: that tells, not what the player has
    bool leaves_no_trace = false;  ///< nothing tells whether it was done
    bool has_entered = false;      ///< it is a login, or was sent again after one: another wouldn't help

    bool acts() const { return kind == Kind::Acts; }

    State state = State::None;
    double send_time = 0;
    int actions_before = 0;                ///< that were answered when it was sent
    std::shared_ptr<const Belongings> had; ///< of the player, when an action was sent that he must not have twice

    void setGet(const Parameters& parameters);
    void setPost(const Parameters& parameters);
    std::string address(const std::string& base) const; ///< ends in the time, which keeps caches away

    /// The path alone: parameters hold logins, passwords and receipts, which no log may see.
    std::string path() const { return page.substr(0, page.find('?')); }
};
