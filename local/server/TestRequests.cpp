/*
 * Serves the requests with which tests steer the server, and keeps three logs for them. Each
 * client request passes through `spoil()` first, which may answer it with a fault, and a request
 * to the game server is reported to `note()` afterwards.
 */
#include "TestRequests.h"

#include <httplib.h>

#include <cstdlib>
#include <set>
#include <stdexcept>
#include <utility>

#include "Pictures.h"
#include "Protocol.h"
#include "Tables.h"

std::string TestRequests::answer(const std::string& name, const httplib::Request& request, const std::string& body,
                                 httplib::Response& response)
{
    const auto change = [&](const std::function<void(World&)>& act) {
        return clients_.visit(request, response, [&](World& game) { return act(game), ""; });
    };
    // Reading a log empties it, so each call returns what is new since the last one.
    if (name == "seen") return std::exchange(seen_, {});
    if (name == "done") return std::exchange(done_, {});
    if (name == "breaches") return std::exchange(breaches_, {});
    if (name == "set") return change([&](World& game) { game.set(body); });
    if (name == "begin") return change([&](World& game) { game = World(body); });
    if (name == "next") {
        const std::string times = request.get_param_value("times");
        // Without the parameter, one answer is spoilt; an explicit "0" is passed on and cancels
        // the order.
        spoiler_.order(request.get_param_value("path"),
                       {request.get_param_value("kind"), body, times.empty() ? 1 : std::atoi(times.c_str())});
    } else if (name == "habits") {
        spoiler_.behave(body);
    } else if (name == "common") {
        World::common().set(body);
    } else if (name == "clock") {
        setClock(std::atof(body.c_str()));
    } else if (name == "forget") {
        spoiler_ = {};
        for (std::string* log : {&seen_, &done_, &breaches_}) log->clear();
        clients_.forget();
        chat_ = {};
        setClock(0);
    } else {
        throw std::invalid_argument("there is no request " + name);
    }
    return "";
}

bool TestRequests::spoil(const httplib::Request& request, httplib::Response& response)
{
    const std::string path = request.path.substr(1);
    // Written down before a fault is chosen, so `seen` also contains requests that the server
    // never carries out. The tests' own requests are left out.
    if (!path.starts_with("local/")) seen_ += path + "?" + httplib::detail::params_to_query_str(request.params) + "\n";
    return spoiler_.answer(path, response);
}

void TestRequests::note(const std::string& path, const Query& query, const std::string& answer)
{
    breaches_ += Protocol::breaches(path, query);
    // An answer with such a message is a refusal, so its action doesn't count as done.
    if (answer.find("<message type=") == std::string::npos) done_ += path + "\n";
}

std::string TestRequests::undrawn()
{
    std::string missing;
    std::set<std::string> lands; // to save time, only one map of each land is checked
    for (const std::string& name : Tables::pictures()) try {
            // The land is the part from the first hyphen on: "map/3-forest" and "map/4-forest"
            // share "-forest", so the second one is skipped.
            if (name.starts_with("map/") && Pictures::has(name) && !lands.insert(name.substr(name.find('-'))).second)
                continue;
            if (!Pictures::get(name + "_frame", "png")) missing += name + "\n";
        } catch (const std::exception& error) {
            missing += name + ": " + error.what() + "\n";
        }
    return missing;
}
