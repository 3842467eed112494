#include "Wanderer.h"

#include <malloc.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <optional>
#include <sstream>
#include <stdexcept>

#include "Conquest.h"
#include "Hands.h"
#include "StateComparison.h"
#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/ItemModel.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/View.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/PlayerLogic.h"
#include "platform/App.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/InputField.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/TextField.h"
#include "platform/TimeUtil.h"

extern "C" __attribute__((weak)) std::size_t __sanitizer_get_current_allocated_bytes();

namespace {

constexpr double frame = 1.0 / Stage::frames_per_second;

/// Returns the keys of the shown screens without the chat, which is always on top.
std::vector<std::string> shownKeys()
{
    std::vector<std::string> keys;
    for (const View* view : Hands::shownViews())
        if (view->key != "chat") keys.push_back(view->key);
    return keys;
}

std::size_t heldBytes()
{
    return __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes() : ::mallinfo2().uordblks;
}

std::string listed(const std::vector<std::string>& words)
{
    std::string all;
    for (const std::string& word : words) all += (all.empty() ? "" : " ") + word;
    return all;
}

/// Returns the requests to the game server and the store, without those that load tables.
std::string requestsOf(const std::string& seen)
{
    std::string requests;
    std::istringstream lines(seen);
    for (std::string line; std::getline(lines, line);) {
        const bool is_by_player = line.starts_with("game/") || line.starts_with("store/");
        if (is_by_player && !line.starts_with("game/model/")) requests += "  " + line + "\n";
    }
    return requests;
}

} // namespace

Wanderer::Wanderer(const Options& options) : options_(options), random_(options.seed), screen_(Screen::memory(0.25)) {}

Wanderer::~Wanderer() = default;

void Wanderer::play()
{
    const std::string ends = std::to_string(options_.sessions), seed = std::to_string(options_.seed);
    if (options_.sessions > 0)
        ask("habits", "strict single brief" + ends + " patchy" + seed);
    else
        ask("habits", options_.seed % 2 == 0 ? "" : "strict slow"); // a lenient server, or a strict and slow one
    order("", 0); // ends the connection faults that the server may still simulate for an earlier client
    const double end = Clock::now() + options_.minutes * 60'000, pause = options_.comes_home * 60'000;
    const auto actUntil = [&](double moment) {
        while (Clock::now() < std::min(moment, end) && !has_left) act();
    };
    if (options_.nonsense && chance(30)) return scrambleAnswers(), actUntil(end);
    actUntil(chance(50) && go("btn_connect") ? 0 : Clock::now() + pause);
    while (Clock::now() < end && !has_left) {
        if (GameData::player && !GameData::tutorialIsOver())
            learn();
        else {
            comeHome();
            goOut();
        }
        if (options_.nonsense) scrambleAnswers();
        actUntil(options_.nonsense ? end : Clock::now() + pause);
    }
}

void Wanderer::print(const std::string& what)
{
    std::printf("%7.1f  %s\n", Clock::now() / 1000, what.c_str());
    std::fflush(stdout);
}

void Wanderer::wait(double seconds)
{
    constexpr unsigned patience = 100;

    for (; seconds > 0; seconds -= frame) {
        ::alarm(patience); // ends the client if a frame takes longer
        const double next = TimeUtil::upTime() + (options_.sessions > 0 ? frame * 1000 : 1);
        do Http::wait(std::max(0.0, next - TimeUtil::upTime()));
        while (options_.sessions > 0 && TimeUtil::upTime() < next);
        Clock::step(frame * 1000);
    }
}

void Wanderer::act()
{
    if (options_.bad_line && !options_.nonsense && chance(6)) spoilSomething();
    if (GameData::player && options_.sessions == 0 && chance(2)) changeTheWorld();
    const int what = below(100);
    if (what < 72)
        tapSomething();
    else if (what < 80)
        tap(anywhere(), "");
    else if (what < 88)
        drag();
    else if (what < 91)
        typeSomething();
    else if (what < 95)
        back();
    else if (what < 96)
        leaveForAWhile();
    else
        Stage::wheel(below(7) - 3);
    screen_->draw(Stage::root());
    listen();
    wait(chance(25) ? 0 : chance(80) ? 0.1 * below(10) : below(30));
}

void Wanderer::tap(Point at, const std::string& what)
{
    std::ostringstream place;
    place << "tap " << at.x << "," << at.y << " " << what;
    print(place.str());
    Hands::tap(at);
}

/// Prints the game's message if it has changed.
void Wanderer::listen()
{
    const auto* message = dynamic_cast<const TextField*>(Hands::find("text_message"));
    const std::string text = message ? message->text() : "";
    if (std::exchange(heard_, text) != text && !text.empty()) print("message: " + text);
}

/// Taps a random target, most often one of the topmost.
void Wanderer::tapSomething()
{
    auto targets = Hands::targets();
    if (!chance(5)) std::erase_if(targets, [](const auto* target) { return Hands::nameOf(target) == "quit.btn_ok"; });
    if (targets.empty()) return tap(anywhere(), "");
    const auto& target = targets[chance(50) ? below(int(targets.size()))
                                            : int(targets.size()) - 1 - below(std::min(int(targets.size()), 8))];
    tap(Hands::middleOf(*target), Hands::nameOf(target));
    if (Stage::focus()) typeSomething();
    if (!chance(5)) return;
    print("tap again immediately");
    const Point there = Stage::pointer();
    Stage::press(there);
    Stage::release(there);
}

void Wanderer::drag()
{
    const Point from = anywhere(), to = anywhere();
    std::ostringstream way;
    way << "drag " << from.x << "," << from.y << " to " << to.x << "," << to.y;
    print(way.str());
    Stage::press(from);
    constexpr int steps = 5;
    for (int i = 1; i <= steps; ++i) {
        wait(frame);
        Stage::move({from.x + (to.x - from.x) * i / steps, from.y + (to.y - from.y) * i / steps});
    }
    Stage::release(to);
}

void Wanderer::typeSomething()
{
    if (!Stage::focus()) return;
    static const std::string words[] = {"5",    "-1",          "Rowan", "용사",
                                        "<b>&", "99999999999", "'; --", std::string(3000, 'W')};
    const std::string& word = words[below(int(std::size(words)))];
    print("type " + word.substr(0, 20));
    Stage::focus()->typed(word);
    if (chance(50) && Stage::focus()) Stage::focus()->key(chance(50) ? Key::Backspace : Key::Enter);
}

void Wanderer::back()
{
    print("back");
    App::events.back();
}

void Wanderer::leaveForAWhile()
{
    print("leave the app for a while");
    if (App::events.deactivate) App::events.deactivate();
    wait(below(100));
    if (App::events.activate) App::events.activate();
}

/// Lets an event begin or end on the server while the client runs.
void Wanderer::changeTheWorld()
{
    static const char* turns[] = {"raid.phase=boss",           "raid.phase=won",        "raid.phase=lost",
                                  "raid.phase=rest",           "player.daily_remain=0", "conquest.phase=open",
                                  "conquest.phase=reward",     "conquest.phase=closed", "event_player.event_remain=0",
                                  "event_player.next_remain=0"};
    const std::string turn = turns[below(int(std::size(turns)))];
    print("change on the server: " + turn);
    ask("set", turn);
}

// Simulating a bad connection and wrong answers

void Wanderer::spoilSomething()
{
    static const char* kinds[] = {"lost", "late", "status", "cut", "invalid_session", "invalid_access"};
    // During the tutorial, "invalid_access" is left out, because the server never refuses the tutorial's actions.
    const bool is_over = GameData::tutorialIsOver();
    const std::string kind = kinds[below(int(std::size(kinds)) - !is_over)];
    print("the next answer is spoilt: " + kind);
    if (kind.starts_with("invalid"))
        order("answer", 1,
              "<response><message type='" + std::string(kind == "invalid_session" ? "4" : "2") + "'>" + kind +
                  "</message></response>");
    else
        order(kind, 1);
}

/// Tells the server to change all further answers at random.
void Wanderer::scrambleAnswers()
{
    const std::string seen = "\n" + ask("seen");
    int answers = 0;
    for (std::size_t at = 0; (at = seen.find("\ngame/", at)) != std::string::npos; ++at) ++answers;
    print(std::to_string(answers) + " answers received; the next ones are changed at random");
    order("changed", 1'000'000);
}

void Wanderer::order(const std::string& kind, int times, const std::string& body)
{
    for (const std::string path : {"game/", "cq/"})
        ask("next?path=" + path + "&kind=" + kind + "&times=" + std::to_string(times), body);
}

std::string Wanderer::ask(const std::string& question, const std::string& body)
{
    std::optional<std::string> told;
    Http::post(options_.server + "/local/" + question, body, [&](const HttpAnswer& answer) { told = answer.body; });
    while (!told) Http::wait(10);
    return *told;
}

// Finding the way between the town and other screens

/// Waits until no request is in flight. Throws if the loading cover stays.
void Wanderer::settle()
{
    constexpr double patience = 120, ///< the loading cover must be gone after this many seconds without a request
        step = 0.2;                  ///< seconds between two checks
    double idle = 0;
    do {
        wait(step);
        if (!Http::active()) idle += step;
        if (idle > patience) throw std::runtime_error("the loading cover stays, on " + listed(shownKeys()));
    } while (Http::active() || GameView::getLoadingCount() > 0);
}

/// Waits until no request is in flight, and closes all messages, for example about a lost connection.
void Wanderer::confirmAll()
{
    for (settle(); shownKeys().back() != "frame"; settle()) {
        listen();
        const auto views = Hands::shownViews();
        const auto top = std::ranges::find(views, shownKeys().back(), &View::key); // the chat has a btn_ok, too
        const auto* ok = (*top)->findPart("btn_ok");
        if (!ok) return;
        Hands::tap(Hands::middleOf(*ok));
    }
}

/// Returns to the town with the back key, buttons such as "OK", and a few random taps. Throws if the town isn't
/// reached, because players must be able to return from every screen.
void Wanderer::comeHome()
{
    constexpr int most_steps = 80;

    print("go home from " + listed(shownKeys()));
    order("", 0);
    for (int step = 0; step < most_steps; ++step) {
        settle();
        listen();
        const auto keys = shownKeys();
        if (has_left) return;
        if (!keys.empty() && keys.back() == "frame") {
            has_entered_ = true;
            compareWithServer();
            if (options_.sessions > 0 && GameData::tutorialIsOver()) buyPotion(), expectNews();
            return;
        }
        if (options_.sessions > 0 && has_entered_ && std::ranges::find(keys, "title") != keys.end())
            throw std::runtime_error("the player was led back to the title");
        const char* plain[] = {"btn_give_up", "btn_connect", "btn_ok"};
        const auto* way = std::find_if(std::begin(plain), std::end(plain), Hands::canTap);
        // The popup with btn_more_game asks whether to quit, so don't confirm it.
        if (way != std::end(plain) && !Hands::canTap("btn_more_game") && chance(50))
            tap(Hands::middleOf(*Hands::find(*way)), *way);
        else if (step % 4 == 3)
            tapSomething();
        else
            back();
    }
    throw std::runtime_error("the player can't return to the town from " + listed(shownKeys()));
}

/// Follows the tutorial to the end of the current tutorial quest. Throws if the quest doesn't end, because players
/// must be able to complete it whatever they did before.
void Wanderer::learn()
{
    constexpr int most_steps = 100;

    const std::string quest = TutorialLogic::type;
    print("follow the guide, from " + listed(shownKeys()) + " through the tutorial quest " + quest);
    order("", 0);
    for (int step = 0; step < most_steps; ++step) {
        settle();
        wait(3); // until the toasts have faded
        if (has_left || quest != TutorialLogic::type || GameData::tutorialIsOver())
            return print("tutorial quest completed");
        if (auto* name = dynamic_cast<InputField*>(Hands::find("text_input_name"))) name->setText("Rowan");
        const char* first[] = {"btn_connect", "btn_create"};
        const auto* way = std::find_if(std::begin(first), std::end(first), Hands::canTap);
        const bool confirms_name = Hands::find("btn_create") && Hands::canTap("btn_ok");
        if (confirms_name)
            tap(Hands::middleOf(*Hands::find("btn_ok")), "btn_ok");
        else if (way != std::end(first))
            tap(Hands::middleOf(*Hands::find(*way)), *way);
        else
            Hands::followGuide();
    }
    throw std::runtime_error("the tutorial quest " + quest + " doesn't end, on " + listed(shownKeys()));
}

/// Goes from the town to a screen that random taps seldom reach.
void Wanderer::goOut()
{
    static const std::string battles = "instInf.btn_battle ", to_war = battles + "btn_battle_gcq3";
    static const std::vector<std::string> everywhere = {
        battles + "btn_battle_arena.btn instSlot_0.instBtnBattle.btn",
        battles + "btn_battle_arena.btn btn_battle_exchange",
        battles + "btn_battle_arena.btn btn_battle_rune_upgrade",
        battles + "btn_battle_dungeon.btn",
        battles + "btn_battle_boss.btn btn_detail btn_ok.btn",
        "insWorld instEventSection1.btn btn_ok",
        "insPost.btn_post_be row_0",
        "instInf.btn_guild",
        "btn_rank",
    };
    static const std::vector<std::string> with_mirrin = {"instFriend btn_friend_shop", "instFriend row_0"};
    static const std::vector<std::string> with_ostrel = {
        battles + "btn_battle_guild gate.btn_join",
        battles + "btn_battle_gcq3 gate.btn_join",
        battles + "btn_battle_clan btn_vs",
        "instSoc btn_board",
        to_war,
    };
    const auto& of_edition = Setting::IS_MIRRIN ? with_mirrin : Setting::IS_OSTREL ? with_ostrel : everywhere;
    const auto& ways = chance(50) ? of_edition : everywhere;
    const std::string& way = options_.sessions > 0 && Setting::IS_OSTREL ? to_war : ways[below(int(ways.size()))];
    if (has_left || !go(way) || way != to_war) return;
    if (options_.sessions > 0) return joinWar();
    order("", 0);
    openConquest(below(600), 1 + below(4)); // skips the wait until a war begins
}

/// Joins the queue in the lobby, waits for the war and enters it. Throws if the player isn't called.
void Wanderer::joinWar()
{
    constexpr int patience = 300;

    ask("set", "player_gcq.cq3_join=0"); // players can only join a few wars a day
    for (int second = 0; second < patience; ++second) {
        if (shownKeys().back() == "cq_main") return print("in the war");
        Hands::tap({0, 0}); // an untouched client renews the session only once
        for (const char* way : {"btn_ok", "btn_battle_gcq3", "gate.btn_join", "gate.btn_in"})
            if (Hands::canTap(way)) Hands::tapOn(way);
        wait(1);
    }
    throw std::runtime_error("no war has begun, on " + listed(shownKeys()));
}

/// Taps the buttons named in `way`, one after another. Returns false if a button doesn't appear.
bool Wanderer::go(const std::string& way)
{
    constexpr int patience = 12;

    print("go " + way);
    std::istringstream parts(way);
    for (std::string part; parts >> part;) {
        for (int i = 0; i < patience && !Hands::canTap(part); ++i) {
            // Close what covers the button: the back key closes menus of the town, `followGuide()` closes dialogs and
            // popups.
            const auto keys = shownKeys();
            if (!keys.empty() && keys.back() == "frame")
                back();
            else
                Hands::followGuide();
            wait(1);
            settle();
        }
        if (!Hands::canTap(part)) return print("there is no " + part + " on " + listed(shownKeys())), false;
        if (options_.bad_line && parts.peek() == EOF && chance(30)) spoilSomething();
        // The button may have disappeared during `spoilSomething()`, which waits for the server.
        if (const auto* found = Hands::find(part)) tap(Hands::middleOf(*found), part);
    }
    return true;
}

void Wanderer::compareWithServer()
{
    wait(6); // if an answer in the background was lost, the client asks again after 5 seconds
    std::optional<std::string> differences;
    findDifferences([&](const std::string& told) { differences = told; });
    confirmAll();
    if (!differences) throw std::runtime_error("the server doesn't send the player's data");
    const std::string asked = requestsOf(ask("seen")), unknown = ask("breaches");
    if (!unknown.empty())
        throw std::runtime_error("the client has sent requests that aren't in the protocol:\n" + unknown);
    if (!differences->empty())
        throw std::runtime_error("the client's data differs from the server's:\n" + *differences +
                                 "Its last requests:\n" + asked);
    std::ostringstream memory;
    memory.precision(1);
    memory << "in the town; the client uses " << std::fixed << double(heldBytes()) / (1 << 20) << " MB";
    print(memory.str());
}

/// Throws if the purchase isn't carried out, or more than once.
void Wanderer::buyPotion()
{
    ask("set", "player.gold=100000");
    PlayerLogic::reqPlayerInfo(); // otherwise, the client would take the silver for a change on another device
    confirmAll();
    ask("done");
    ItemLogic::buy(1, 1, ItemData::getModel(1)->sell_value);
    confirmAll();
    const std::string done = ask("done"), path = "item/doBuy";
    const std::size_t first = done.find(path);
    if (first == std::string::npos || done.find(path, first + 1) != std::string::npos)
        throw std::runtime_error("one potion was bought, but the server did this:\n" + done);
}

/// Throws if the client asks for no news, although the player touches the screen now and then.
void Wanderer::expectNews()
{
    constexpr double long_enough = 30;

    ask("seen");
    tap({0, 0}, "");
    wait(long_enough);
    if (ask("seen").find("chat?") == std::string::npos) throw std::runtime_error("the client has fallen silent");
}
