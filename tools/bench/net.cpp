// Measures how long the client takes to load all tables and many pictures. For comparison, also fetches and parses the
// tables without the client's code.

#include <curl/curl.h>
#include <malloc.h>

#include <pugixml.hpp>
#include <vector>

#include "Session.h"
#include "bench.h"
#include "game/common/data/ImageResource.h"
#include "game/data/AttackData.h"
#include "game/data/Conquest.h"
#include "game/data/DungeonData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/GcqData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PlayerData.h"
#include "game/data/PvpData.h"
#include "game/data/QuestData.h"
#include "game/data/RaidData.h"
#include "game/data/constant/ConstDefence3.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/main/Settings.h"
#include "platform/Http.h"

namespace {

// Compares the client's loading of its tables with a plain loop that fetches the same pages with
// curl and parses them with pugixml. `benchNet()` logs in first, then alternates `fetchPlainly()`,
// `releaseStores()` and `loadModels()` and keeps the best time of each side. The tables from the
// last round stay loaded for the pictures and the equipment list that follow. Releasing them at
// the very end shows how much memory they held.
std::size_t append(char* data, std::size_t size, std::size_t count, void* body)
{
    static_cast<std::string*>(body)->append(data, size * count);
    // Curl treats any other number as a failed write and aborts the transfer.
    return size * count;
}

/// Fetches and parses the pages one after another. Returns the number of bytes received.
std::size_t fetchPlainly(const std::string& base, const std::vector<std::string>& pages)
{
    // One handle serves all pages, so curl can reuse the connection and plain transfers don't pay
    // for a new one each time.
    CURL* curl = curl_easy_init();
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, append);
    curl_easy_setopt(curl, CURLOPT_COOKIEFILE, "");
    std::size_t bytes = 0;
    for (const std::string& page : pages) {
        std::string body;
        // `body` is a new string for each page, so curl needs its address again before each
        // transfer.
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, &body);
        curl_easy_setopt(curl, CURLOPT_URL, (base + page).c_str());
        curl_easy_perform(curl);
        pugi::xml_document answer;
        // The document is dropped at once. It is parsed just so that the plain time includes
        // parsing.
        answer.load_buffer(body.data(), body.size());
        bytes += body.size();
    }
    curl_easy_cleanup(curl);
    return bytes;
}

void loadModels()
{
    bool complete = false;
    // The callback writes to a local variable, so this function must not return before the
    // callback has run. The loop below ensures that.
    GameServer::loadModels([&] { complete = true; });
    while (!complete) Http::wait(10);
}

/// Deletes the tables that the client has loaded. Returns the number of bytes freed.
std::size_t releaseStores()
{
    // `uordblks` counts the bytes that the program has allocated and not yet freed, so the
    // difference at the end is what emptying the tables gave back.
    const std::size_t held = mallinfo2().uordblks;
    // These functions share one signature, so a single loop can hand each of them an empty
    // element. The tables below are reset directly.
    for (const auto empty : {HeroData::initModel,
                             HeroData::initTrain,
                             HeroData::initLevelModel,
                             HeroData::initUpgrade,
                             HeroData::initList,
                             ItemData::initModel,
                             ItemData::initList,
                             EquipData::initModel,
                             EquipData::initLevelModel,
                             EquipData::initImbueModel,
                             EquipData::initEquipSetModel,
                             EquipData::initList,
                             AttackData::initSectionModel,
                             AttackData::initStageModel,
                             AttackData::initMonsterModel,
                             AttackData::initModel,
                             AttackData::initSection,
                             PvpData::initRune,
                             PvpData::initMarketPvp,
                             PvpData::initModel,
                             PvpData::initRuneList,
                             DungeonData::initModel,
                             RaidData::initModel,
                             PlayerData::initLevelModel,
                             GameData::initVip,
                             GameData::initNpcModel,
                             GameData::initTipModel,
                             GcqData::initModel,
                             GuildData::initModel,
                             QuestData::reload})
        empty(Element());
    AttackData::tower_init_map.clear();
    for (StoredElement* table :
         {&ConstDefence3::TOWER_MODEL_XML, &ConstDefence3::SHOT_MODEL_XML, &ConstDefence3::BULLET_MODEL_XML,
          &ConstDefence3::SKILL_MODEL_XML, &ConstDefence3::ENEMY_MODEL_XML})
        *table = StoredElement();
    return held - mallinfo2().uordblks;
}

} // namespace

void benchNet(const std::string& folder)
{
    Session session(folder);
    std::string base = *Settings::property.login_url;
    // Everything from the last "login/" on is replaced, so an address ending in "login/start"
    // would end in "game/". The address must contain "login/", because `replace()` throws if
    // `rfind()` finds nothing.
    base.replace(base.rfind("login/"), std::string::npos, "game/");
    const std::vector<std::string> pages = GameServer::modelPages();
    double late = session.login();
    // The two measurements alternate, so that other processes disturb both equally.
    std::size_t bytes = 0;
    // These are larger than any real time, so the first round replaces them. Keeping the smallest
    // of 40 rounds drops those that other processes slowed down.
    double plain = 1e9, own = 1e9;
    for (int round = 0; round < 40; ++round) {
        plain = std::min(plain, milliseconds([&] { bytes = fetchPlainly(base, pages); }, 1));
        releaseStores(); // start without tables, as the game does
        own = std::min(own, milliseconds(loadModels, 1));
    }
    report("31-lists-over-plain-transfers", own / plain, 1.5);

    int waiting = 0;
    for (const auto& hero : HeroData::getHeroModelList()) {
        // Counting before the request keeps the number right even if the callback runs at once.
        ++waiting;
        ImageResource::request(
            "images", hero->image, [&](const auto&, const auto&) { --waiting; }, "", "png");
    }
    // `waiting` is captured by reference, so all callbacks have to be done before it goes away.
    // `late` keeps the worse of this value and the one from the login.
    late = std::max(late, session.runUntil([&] { return waiting == 0; }));
    report("frames-that-a-frame-comes-late", late, 1);

    // This looks up equipment models, so it has to run while the tables of the last round are
    // still loaded.
    benchLists(session.screen());

    constexpr int requests = 300;
    const std::vector<std::string> asked(requests, "player/PlayerInfo");
    const auto ask = [] {
        // The next request starts after the previous answer, just as in `fetchPlainly()`, so the
        // difference between the two is the client's own work.
        for (int i = 0; i < requests; ++i) {
            bool answered = false;
            Question("player/PlayerInfo").withoutCover().send([&](const Answer&) { answered = true; });
            while (!answered) Http::wait(10);
        }
    };
    double transfers = 1e9, actions = 1e9;
    for (int round = 0; round < 8; ++round) {
        transfers = std::min(transfers, milliseconds([&] { fetchPlainly(base, asked); }, 1));
        actions = std::min(actions, milliseconds(ask, 1));
    }
    // If the actions took 90 ms and the transfers 60 ms, each of the 300 requests would cost 0.1
    // ms.
    report("own-milliseconds-of-a-request", (actions - transfers) / requests, 0.2);
    // `bytes` still holds the size of the tables' answers, because the later transfers don't store
    // their result. This empties the tables, so nothing that needs them may follow.
    report("held-by-the-stores-over-answers", double(releaseStores()) / double(bytes), 3);
}
