#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "game/common/net/Retry.h"
#include "lib/Xml.h"

class Belongings;

/// The parameters of a request. A name may occur more than once.
class Parameters {
public:
    Parameters() = default;
    Parameters(std::initializer_list<std::pair<std::string, std::string>> pairs) : pairs_(pairs) {}

    void add(const std::string& name, const std::string& value) { pairs_.emplace_back(name, value); }
    bool empty() const { return pairs_.empty(); }
    std::string encoded() const; ///< URL-encoded

private:
    std::vector<std::pair<std::string, std::string>> pairs_;
};

/// What has become of a request.
enum class Outcome {
    Answered,
    Dropped, ///< it was no longer wanted when it could be sent
    Done,    ///< the server has carried it out, but the answer was lost
    Lost     ///< nobody knows whether the server has carried it out
};

/// Why a request is sent. While the session is expired, the cause decides whether the request has to wait.
enum class Cause {
    Player, ///< the player waits for the answer
    Client, ///< the client asks by itself, for example at the end of a countdown
    Login
};

/// A request to a server, and what happens with its answer.
struct Request {
    /// A request may have to wait and be sent again: after a login, if its answer is outdated, or if it was lost.
    enum class State {
        New,
        Waiting, ///< in the queue of `XmlUrlLoader`
        Sent,
        Lost, ///< no usable answer has arrived, see `Retry`
        Ended ///< see `Outcome`
    };
    enum class Kind {
        Asks,      ///< several such questions can be in flight at the same time
        AsksAlone, ///< waits for its turn; until the answer arrives, nothing else is sent
        Acts       ///< waits for its turn
    };
    enum class Server { Game, Chat, Conquest };

    // What the caller sets

    Server server = Server::Game;
    Kind kind = Kind::Asks;
    Cause cause = Cause::Player;
    std::string page; ///< the path, such as "hero/doEquip", with the parameters of a GET request
    std::string form; ///< the parameters of a POST request
    bool is_post = false;
    bool is_covered = true;                       ///< whether the loading cover is shown until the answer arrives
    Retry retry = Retry::Never;                   ///< what follows if the answer is lost
    bool compares = false;                        ///< whether to note what the player owns before the request
    std::vector<std::function<bool()>> only_if;   ///< see `Action::onlyIf()`
    std::vector<std::function<void()>> when_sent; ///< see `Action::whenSent()`
    std::function<void(Outcome outcome, const Element& answer)> ended;
    /// Names of elements, separated by spaces. An answer that contains none of them is treated as lost.
    std::string must_hold;
    bool is_required = false; ///< whether a refusal is treated as a lost answer

    /// Returns whether the request may change the player's game.
    bool acts() const { return kind == Kind::Acts && server == Server::Game; }
    /// Returns whether the request waits for its turn: only one such request is in flight at a time.
    bool takesTurn() const { return kind != Kind::Asks; }

    // What the client notes while it sends the request

    int id = 0;
    State state = State::New;
    double send_time = 0; ///< when the request was last sent, in milliseconds since the epoch
    /// Identifies an action that is sent again, so that the server carries it out only once.
    std::string idempotency_key;
    /// Whether an answer was lost, so that the server may have carried out the request. From then on, a change of the
    /// player's game may be the request's own effect.
    bool may_be_done = false;
    bool has_caused_login = false; ///< whether the client has logged in because the server had refused this request
    /// How often the player's game had changed when this request was sent, mostly by an action. If it changes again
    /// before the answer arrives, the answer may be outdated, and the client sends the request again.
    int turns_before = 0;
    /// What the player owned before the server could carry out the request. Set only if `compares` is true.
    std::shared_ptr<const Belongings> owned_before;
    /// Whether the player has gone on with another device since the answer was lost. A server that supports idempotency
    /// keys may only repeat that answer, which is outdated then.
    bool is_outdated = false;

    void setGet(const Parameters& parameters);
    void setPost(const Parameters& parameters);
    std::string address(const std::string& base) const; ///< contains the time, so that no cache answers the request

    /// Returns the page without its parameters, for the log: they can contain logins, passwords and receipts.
    std::string path() const { return page.substr(0, page.find('?')); }
};
