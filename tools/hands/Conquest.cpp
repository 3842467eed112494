/*
 * Joins a conquest, shifts the war's times on the local server so that it began the given number
 * of seconds ago, and then opens the page. Each request is awaited before the next step, so the
 * page opens after the server has answered all changes.
 */
#include "Conquest.h"

#include <string>

#include "game/common/net/Comm.h"
#include "game/data/Conquest.h"
#include "game/display/page/pop/CQPage.h"
#include "game/main/Settings.h"
#include "platform/Http.h"
#include "platform/TimeUtil.h"

void openConquest(double seconds, int land)
{
    constexpr int gathering = 60;
    // Takes the flag by reference, so the loop notices when a callback sets it during Http::wait.
    const auto wait = [](const bool& is_answered) {
        while (!is_answered) Http::wait(10);
    };
    bool has_joined = false;
    CQComm::requestCQ("pre3/doJoin", [&](const Element&) { has_joined = true; },
                      {{"type", std::to_string(Conquest::OfPlayers)}, {"gcq_id", "3"}});
    wait(has_joined);
    std::string address = *Settings::property.login_url;
    // Cuts the URL at its last "/login/" to get the server's base address; the URL has to contain
    // that part.
    address.resize(address.rfind("/login/"));
    // currTime is divided by 1000 because the times sent below are in seconds.
    const double begins = TimeUtil::currTime() / 1000 - seconds;
    for (const std::string& change : {"war.gathers=@" + std::to_string(begins - gathering),
                                      "war.starts=@" + std::to_string(begins), "war.land=" + std::to_string(land)}) {
        bool is_set = false;
        Http::post(address + "/local/common", change, [&](const HttpAnswer&) { is_set = true; });
        wait(is_set);
    }
    Page::open<CQPage>(Conquest::OfPlayers);
}
