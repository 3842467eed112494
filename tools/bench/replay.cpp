// Measures how fast the local server calculates a battle of two squads, and how fast the client draws its replay.

#include "Files.h"
#include "Hands.h"
#include "Session.h"
#include "Tables.h"
#include "bench.h"
#include "game/common/BattleEngine.h"
#include "game/control/GameVarControl.h"
#include "game/display/GameView.h"
#include "platform/Classes.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Stage.h"
#include "squads/Fight.h"

namespace {

constexpr const char* battle_button = "instSlot_1.instBtnBattle.btn";
constexpr double frame = 1000.0 / Stage::frames_per_second;

Squad squadOf(std::initializer_list<int> heroes)
{
    Squad squad{.name = "Ardent"};
    for (const int hero : heroes) {
        squad.fighters.push_back(Squads::fighter(hero, 20, 0));
        squad.fighters.back().place = int(squad.fighters.size());
    }
    return squad;
}

/// Returns the events of three skills, each of which strikes all eight opponents.
std::string threeSkills()
{
    std::string events;
    for (const char* who : {"a1", "a2", "b3"}) events += std::string("60 ") + who + " casts 2\n";
    for (const char* who : {"a1", "a2", "b3"})
        for (int place = 1; place <= 8; ++place)
            events +=
                std::string("74 ") + who + " strikes " + (*who == 'a' ? "b" : "a") + std::to_string(place) + " 9 900\n";
    return events;
}

/// Measures the time from the tap on the arena's battle button to the first blow.
void benchWay(Session& session)
{
    GameVarControl::save("arena_welcome", true);
    GameView::loadPage("battle_arena");
    session.runUntil([] { return !Http::active() && Hands::find(battle_button); });
    const auto isHurt = [](const char* life) {
        const DisplayObject* bar = Hands::find(life);
        return bar && bar->scale_x < 1;
    };
    Hands::tap(Hands::middleOf(*Hands::find(battle_button)));
    const double waits =
        milliseconds([&] { session.runUntil([&] { return isHurt("own.life") || isHurt("other.life"); }); }, 1);
    report("milliseconds-from-the-arena-to-the-first-blow", waits, 1500);
    // The first tap doubles the speed. The second tap ends the replay.
    for (int tap = 0; tap < 2; ++tap) Hands::tap({640, 400});
    Hands::tap(Hands::middleOf(*Hands::find("btn_ok")));
}

} // namespace

void benchReplay(Session& session)
{
    Screen& screen = session.screen();
    benchWay(session);
    constexpr int begins = 64, watched = 24;
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const Squad own = squadOf({111, 311, 309, 207, 107, 404, 308, 410}),
                other = squadOf({112, 310, 412, 206, 108, 203, 409, 212});
    report("milliseconds-to-decide-a-battle-of-squads", milliseconds([&] { Fight(own, other, 1); }), 5);

    Reply reply("en");
    Fight(own, other, 1).write(reply.root(), "arena-3");
    std::string answer = reply.text();
    const std::string mark = "<events>";
    const std::size_t from = answer.find(mark) + mark.size(), to = answer.find("</events>");
    answer.replace(from, to - from, threeSkills());

    const auto engine = std::dynamic_pointer_cast<BattleEngine>(Classes::make("game.battle.BattleBase"));
    Stage::root().add(engine);
    engine->prepare(Element::parse(answer).root, [engine] { engine->start(); });
    while (Http::active()) Http::wait(frame); // waits for the fighters' pictures
    for (int i = 0; i < begins; ++i) Clock::step(frame);
    report("frame-of-a-replay-over-its-draw-calls", overDrawCalls(screen, watched), 1.5);
    Stage::root().remove(*engine);
}
