/*
 * Disturbs the server's answers on demand, to test how clients cope. `order()` and `behave()`
 * store what shall go wrong. For each request, `answer()` picks a fault, and either writes the
 * whole answer itself or leaves the kind of fault in `spoils`. In the second case the request is
 * carried out as usual, and `spoil()` then damages the real answer on the same thread.
 */
#include "Spoiler.h"

#include <httplib.h>

#include <atomic>
#include <chrono>
#include <cstdlib>
#include <cstring>
#include <thread>
#include <utility>

namespace {

constexpr const char* xml = "application/x-xml";

// Kept per thread, so that requests served at the same time don't mix up their faults, and `is()`
// can be called without a lock.
thread_local std::string spoils, ///< the fault that `spoil()` will apply: "lost", "late", "held", "changed" or empty
    habits;                      ///< the test modes, such as "slow", that were set when this thread's request arrived

std::atomic<bool> holds = false; ///< whether answers with the fault "held" have to wait

/// Waits for up to 60 ms. The time is different at each call, so that answers overtake each other.
void dawdle()
{
    static std::atomic<unsigned> number = 0;
    // As 37 and 60 have no common divisor, the times run through all values from 0 to 59 before
    // they repeat: 37, 14, 51, 28 and so on.
    std::this_thread::sleep_for(std::chrono::milliseconds(++number * 37 % 60));
}

/// Sends the headers of an answer, but its text only when `holds` is false. Ends early if the client has disconnected.
void hold(httplib::Response& response)
{
    const std::string body = std::exchange(response.body, {});
    response.set_content_provider(body.size(), xml, [body](std::size_t at, std::size_t size, httplib::DataSink& sink) {
        if (!holds) return sink.write(body.data() + at, size);
        // Nothing is written, so the library asks again for the same position. The pause keeps
        // this loop from using up a processor.
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return true;
    });
}

// Builds an answer of roughly 10 MB.
std::string longList()
{
    std::string list = "<response><mail_list>";
    for (int id = 0; id < 100'000; ++id)
        list += "<mail><id>" + std::to_string(id) +
                "</id><title>A long letter from home</title><sender>Your cousin in the hills</sender></mail>";
    return list + "</mail_list></response>";
}

std::string crowd()
{
    // The ids also exceed 32 bits. The last of the 10,000 lines has a text of a million
    // characters.
    constexpr std::int64_t first = 9'100'000'000; // higher than the ids of all real chat messages

    std::string list = "<response><chat_log_list>";
    for (int line = 1; line < 10'000; ++line)
        list += "<chat_log><id>" + std::to_string(first + line) + "</id><name>Wren</name><msg>line " +
                std::to_string(line) + "</msg></chat_log>";
    return list + "<chat_log><id>" + std::to_string(first + 10'000) + "</id><name>Wren</name><msg>" +
           std::string(1'000'000, 'm') + "</msg></chat_log></chat_log_list></response>";
}

/// Damages an answer in up to five places: parts are replaced, repeated or deleted.
std::string changed(std::string body)
{
    static const std::string values[] = {"",    "0",  "-1",    "2147483647", "-2147483648", "99999999999999999999",
                                         "nan", "7x", "1e300", "<a><a/></a>"};
    static std::atomic<unsigned> number = 0;
    // The seed is the number of the call, so a test that repeats the same answers in the same
    // order gets the same damage.
    std::mt19937 random(++number);
    const auto below = [&](std::size_t end) { return std::uniform_int_distribution<std::size_t>(0, end - 1)(random); };
    for (std::size_t changes = 1 + below(5); changes > 0 && !body.empty(); --changes) {
        // Picks the text between a random tag and the next one. In `<id>7</id>`, `open` is 3,
        // `close` is 5 and `end` is 9: case 2 repeats `7</id>`, case 3 deletes it, and the default
        // replaces only the 7. If no '>' is found, the search for '<' fails too, and this change
        // is skipped.
        const std::size_t open = body.find('>', below(body.size())), close = body.find('<', open);
        if (close == std::string::npos) continue;
        const std::size_t end = body.find('>', close);
        switch (below(8)) {
        case 0:
            body[below(body.size())] = char(below(256));
            break;
        case 1:
            body.resize(below(body.size()));
            break;
        case 2:
            body.insert(open + 1, body.substr(open + 1, end - open));
            break;
        case 3:
            body.erase(open + 1, end - open);
            break;
        default:
            body.replace(open + 1, close - open - 1, values[below(std::size(values))]);
        }
    }
    return body;
}

} // namespace

bool Spoiler::is(const char* habit)
{
    // Finds parts of words as well, so no mode's name may be contained in another's.
    return habits.find(habit) != std::string::npos;
}

int Spoiler::number(const char* habit)
{
    const std::size_t word = habits.find(habit);
    // Reads the digits behind the word: "faulty7" gives 7. The result is 0 both without digits and
    // without the word.
    return word == std::string::npos ? 0 : std::atoi(habits.c_str() + word + std::strlen(habit));
}

void Spoiler::order(const std::string& path, const Order& order)
{
    orders_[path] = order;
    // Each order sets this anew, whatever its path. So any order other than a "held" one releases
    // the answers that are waiting.
    holds = order.kind == "held" && order.times > 0;
}

void Spoiler::behave(const std::string& habits)
{
    ::habits = habits_ = habits;
    // `number()` reads the thread's copy, which therefore has to be set first. The same number
    // brings the same series of faults.
    faults_.seed(unsigned(number("faulty") + number("patchy")));
}

std::optional<Spoiler::Order> Spoiler::orderFor(const std::string& path)
{
    static const Order faults[] = {{"lost"},
                                   {"status"},
                                   {"cut"},
                                   {"nothing"},
                                   {"answer", "Service temporarily unavailable"},
                                   {"answer", "<html><body>Please sign in.</body></html>"},
                                   {"answer", "<response><message type='2'>invalid_access</message></response>"}};
    constexpr unsigned one_of = 4, one_of_patchy = 5;

    auto ordered = orders_.find(path);
    // Without an order for the exact path, one for its first part counts: "game/" for
    // "game/auth/UserLogin". For a path without a slash, such as "chat", `npos + 1` is 0, and the
    // key is empty.
    if (ordered == orders_.end()) ordered = orders_.find(path.substr(0, path.find('/') + 1));
    // Orders take precedence over the modes, and "patchy" over "faulty".
    if (ordered == orders_.end() && is("patchy")) {
        const bool is_of_game = path.starts_with("game/") || path.starts_with("cq/") || path == "chat";
        if (!is_of_game || faults_() % one_of_patchy > 0) return {};
        return Order{faults_() % 2 == 0 ? "lost" : "late"};
    }
    if (ordered == orders_.end()) {
        if (!is("faulty") || !path.starts_with("game/") || faults_() % one_of > 0) return {};
        return faults[faults_() % std::size(faults)];
    }
    // Copied, because the entry may be erased in the next line. An order with `times` 3 serves
    // three requests; one with 0 is removed at the first match and has no effect.
    const Order order = ordered->second;
    if (--ordered->second.times <= 0) orders_.erase(ordered);
    return order.times > 0 ? std::optional(order) : std::nullopt;
}

bool Spoiler::answer(const std::string& path, httplib::Response& response)
{
    // Has to come before `orderFor()`, which asks `is()` for the modes.
    habits = habits_;
    const auto ordered = orderFor(path);
    if (!ordered) return false;
    const Order& order = *ordered;
    // These kinds need the real answer, so the handler still runs and the game may change. With a
    // body of its own, the order is carried out below instead, and the handler is left out.
    if (order.body.empty() &&
        (order.kind == "lost" || order.kind == "late" || order.kind == "held" || order.kind == "changed")) {
        spoils = order.kind;
        return false;
    }
    std::string body = order.body.empty() ? "<response><player><id>1</id></player></response>" : order.body;
    if (order.kind == "nothing") body.clear();
    if (order.kind == "large") body = longList();
    if (order.kind == "crowd") body = crowd();
    if (order.kind == "changed") body = changed(body);
    if (order.kind == "status") {
        response.status = 500;
    } else if (order.kind == "cut") {
        // Announces the full length but sends only half, such as 24 of the 48 bytes of the
        // standard body. The second call returns false, which makes the library break off.
        response.set_content_provider(body.size(), xml, [body](std::size_t at, std::size_t, httplib::DataSink& sink) {
            return at == 0 && sink.write(body.data(), body.size() / 2);
        });
    } else if (order.kind == "drip") {
        // Sends one byte per call, so the standard body takes at least 240 ms.
        response.set_content_provider(body.size(), xml, [body](std::size_t at, std::size_t, httplib::DataSink& sink) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            return sink.write(body.data() + at, 1);
        });
    } else {
        response.set_content(body, xml);
        // Comes after `set_content()`, because `hold()` takes the text out of the response.
        if (order.kind == "held") hold(response);
    }
    return true;
}

void Spoiler::spoil(httplib::Response& response)
{
    // Emptied at once, so that the fault doesn't strike the thread's next request too. The
    // handlers call this after the server's mutex is released, so the pauses below don't hold up
    // other requests.
    const std::string how = std::exchange(spoils, {});
    if (is("slow")) dawdle();
    // The action has been carried out by now, but the client is told of a timeout.
    if (how == "lost") response.status = 504;
    if (how == "late") std::this_thread::sleep_for(std::chrono::milliseconds(500));
    if (how == "held") hold(response);
    if (how == "changed") response.set_content(changed(response.body), xml);
}
