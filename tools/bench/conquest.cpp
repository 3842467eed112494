// Measures a war of nine players: the server's time, the network traffic, and the time to draw the land while all
// heroes move.

#include "Conquest.h"

#include "Files.h"
#include "Hands.h"
#include "Tables.h"
#include "Wars.h"
#include "bench.h"
#include "game/display/GameView.h"
#include "lib/Xml.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Screen.h"
#include "platform/Stage.h"

namespace {

void passTo(double seconds)
{
    const Record war = World::common().the("war");
    war["gathers"].countDown(-seconds - 20);
    war["starts"].countDown(-seconds);
}

void benchServer()
{
    constexpr int begins = 60, watched = 120;
    constexpr int headers = 300; ///< estimated size of the HTTP headers of a request and its answer, in bytes

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    std::vector<std::unique_ptr<World>> players;
    for (int id = 1; id <= Wars::players; ++id) {
        players.push_back(std::make_unique<World>("returning"));
        players.back()->the("player")["id"] = id;
        Wars::gather(*players.back(), Wars::OfPlayers);
    }
    passTo(begins);
    for (const auto& player : players) Wars::settle(*player, [](const Record&, const Wars::Outcome&) {});
    const std::string war = Wars::of(*players.front(), Wars::OfPlayers)["id"].text();
    double spent = 0;
    std::size_t bytes = 0;
    // The number of the last change that each player knows. The server sends only later changes.
    std::vector<std::string> versions(players.size());
    for (int second = -1; second < watched; ++second) {
        passTo(begins + second);
        std::vector<std::string> answers;
        const double took = milliseconds(
            [&] {
                for (std::size_t i = 0; i < players.size(); ++i)
                    answers.push_back(Wars::answer(*players[i], {{"war", war}, {"since", versions[i]}}));
            },
            1);
        for (std::size_t i = 0; i < players.size(); ++i) {
            versions[i] = Element::parse(answers[i]).root.child("war").text("version");
            if (second >= 0) bytes += answers[i].size();
        }
        if (second >= 0) spent += took;
    }
    report("milliseconds-of-the-server-for-a-second-of-war", spent / watched, 1);
    report("bytes-on-the-line-for-a-second-of-war", double(bytes) / watched / Wars::players + headers, 1000);
    World::common() = World("common");
}

} // namespace

void benchConquest(Screen& screen)
{
    constexpr int watched = 24;
    benchServer();
    openConquest(3);
    while (Http::active() || !Hands::find("card_0.text_name")) {
        Http::wait(10);
        Clock::step(1000.0 / Stage::frames_per_second);
    }
    report("milliseconds-to-draw-a-land", milliseconds([&] { screen.draw(Stage::root()); }, 1), 250);
    report("frame-of-a-war-over-its-draw-calls", overDrawCalls(screen, watched), 1.5);
    GameView::removePageLevel(6);
}
