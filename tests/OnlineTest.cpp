/*
 * Drives the client against a local server by alternating network and game time: `until()` takes
 * in answers, steps the clock by one frame and checks its condition again, and most other waits
 * are built on it. Requests made for the test itself go through `ask()`, which blocks until its
 * answer has arrived but doesn't step the clock. `spoil()` and `receiveAnswers()` share the
 * counter `held`, so that a wait doesn't hang on answers which the server keeps back.
 */
#include "OnlineTest.h"

#include <httplib.h>

#include <chrono>
#include <cstdlib>
#include <iostream>
#include <map>
#include <optional>

#include "StateComparison.h"
#include "game/Setting.h"
#include "game/common/net/Comm.h"
#include "game/display/GameView.h"
#include "game/main/ClientProperty.h"
#include "game/main/Settings.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/TimeUtil.h"

namespace {

constexpr double frame = 1000.0 / 24;

// `until()` gives up when both of these time-outs have passed.
constexpr auto patience = std::chrono::seconds(100); ///< real time
constexpr double patience_in_game = 10 * 60 * 1000;  ///< game time, in milliseconds

std::string address; ///< the URL of the local server

int held = 0; ///< how many answers the server holds back; see "held" in Spoiler.h

} // namespace

// The order matters: the address comes from the loaded settings, `ask()` and `behave()` need the
// address, and the client starts last, so that its first requests already meet a server with the
// right players and habits.
OnlineTest::OnlineTest()
{
    Settings::load(std::getenv("KORVANTH_SETTINGS"));
    address = *Settings::property.login_url;
    // Drops everything from the last "/login/" on. The slash goes too, because callers put their
    // own slash after the address.
    address.resize(address.rfind("/login/"));
    if (!std::getenv("KORVANTH_GUEST")) ask("forget"); // deletes the players and simulated faults of the previous test
    behave(std::getenv("HABITS") ? std::getenv("HABITS") : "strict");
    start();
}

OnlineTest::~OnlineTest()
{
    Settings::property = {};
    Setting::PROMOTION_URL.clear();
}

void OnlineTest::TearDown()
{
    Comm::reset(); // drops the callbacks: their objects may no longer exist
    Http::reset();
    EXPECT_EQ(ask("breaches"), "") << "not allowed by the protocol in local/server/world/protocol.xml";
}

bool OnlineTest::until(const std::function<bool()>& condition)
{
    const auto end = std::chrono::steady_clock::now() + patience;
    const double end_in_game = Clock::now() + patience_in_game;
    while (!condition()) {
        // Both limits must have passed. A fast machine runs ten minutes of game time, 14,400
        // frames, long before 100 seconds are over, while a slow one may need 100 seconds for a
        // few frames.
        if (Clock::now() > end_in_game && std::chrono::steady_clock::now() > end) {
            std::cout << "Timed out; " << situation();
            return false;
        }
        receiveAnswers();
        Clock::step(frame);
    }
    return true;
}

// With `held` at 0, the loop goes on until `Http::wait()` returns 0. After `spoil(path, "held",
// 2)`, it already stops at 2.
void OnlineTest::receiveAnswers()
{
    while (Http::wait(10) > held) continue;
}

bool OnlineTest::untilShown(const std::string& key)
{
    return until([&] {
        const auto keys = shown();
        return std::find(keys.begin(), keys.end(), key) != keys.end();
    });
}

void OnlineTest::pass(double minutes)
{
    const double end = Clock::now() + minutes * 60'000;
    until([end] { return Clock::now() >= end; });
}

void OnlineTest::waitForCover()
{
    // A request can run without a cover, so a count of zero alone doesn't prove that everything
    // has arrived.
    EXPECT_TRUE(until([] { return GameView::getLoadingCount() == 0 && !Http::active(); })) << "the loading cover stays";
}

void OnlineTest::login()
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    tap("btn_connect");
    ASSERT_TRUE(untilShown("frame"));
    waitForCover(); // the town sends requests when it opens
}

std::string OnlineTest::downloads()
{
    const std::string list = *Settings::property.dl_list_url;
    return list.substr(0, list.rfind('/') + 1);
}

void OnlineTest::startWithList(const std::string& list)
{
    // Otherwise, the server could send the list to the first start.
    ASSERT_TRUE(until([] { return !Http::active(); }));
    // The fault must be in place before the restart, because the new client asks for the list
    // while it starts.
    spoil("download/list", "answer", 1, list);
    start();
}

void OnlineTest::expectSameAsServer(const std::string& after)
{
    waitForCover();
    // Stays empty until the comparison has called back. This keeps "no answer yet" apart from the
    // empty text, which means that nothing differs.
    std::optional<std::string> differences;
    findDifferences([&](const std::string& told) { differences = told; });
    ASSERT_TRUE(until([&] { return differences.has_value(); }));
    EXPECT_EQ(*differences, "") << "after " << after;
}

// The callback writes to local variables. That works because the function doesn't return before
// the callback has set `answer`.
std::string OnlineTest::ask(const std::string& path, const std::string& body)
{
    std::optional<std::string> answer;
    Http::post(address + "/local/" + path, body, [&](const HttpAnswer& got) {
        EXPECT_TRUE(got.ok) << path << ": " << got.reason;
        answer = got.body;
    });
    while (!answer) Http::wait(10);
    return *answer;
}

std::string OnlineTest::asOther(const std::string& page, const std::string& who)
{
    // The cookies outlive the call, so a later request with the same `who` continues that player's
    // session. Each new name starts without cookies.
    static std::map<std::string, std::string> cookies;
    std::string& cookie = cookies[who];
    httplib::Client other(address);
    other.set_read_timeout(std::chrono::hours(1)); // by default, an answer that takes five seconds counts as lost
    const auto answer = other.Get("/" + page, {{"Cookie", cookie}});
    EXPECT_TRUE(answer && answer->status == 200) << page;
    if (!answer) return "";
    for (auto [header, end] = answer->headers.equal_range("Set-Cookie"); header != end; ++header)
        cookie = header->second + (cookie.empty() ? "" : "; " + cookie); // the server reads the first of each kind
    return answer->body;
}

void OnlineTest::spoil(const std::string& path, const std::string& kind, int times, const std::string& body)
{
    // Any other kind sets the counter back to 0, so that later waits expect all answers again.
    held = kind == "held" ? times : 0;
    ask("next?" + Parameters({{"path", path}, {"kind", kind}, {"times", std::to_string(times)}}).encoded(), body);
}

void OnlineTest::behave(const std::string& habits)
{
    ask("habits", habits);
}

void OnlineTest::set(const std::string& change)
{
    ask("set", change);
}

double OnlineTest::stopClock()
{
    const double now = TimeUtil::currTime() / 1000;
    ask("clock", std::to_string(now));
    return now;
}

std::string OnlineTest::newRequests()
{
    return ask("seen");
}

bool OnlineTest::untilAsked(const std::string& text)
{
    // Each check takes the new requests off the server's list. If two expected requests arrive
    // together, the first wait consumes both, and a second wait for the other one would time out.
    return until([&] { return newRequests().find(text) != std::string::npos; });
}
