// The way into the game on loopback, against plain transfers and plain parsing.

#include <curl/curl.h>
#include <malloc.h>
#include <sched.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <pugixml.hpp>
#include <vector>

#include "bench.h"
#include "game/common/data/ImageResource.h"
#include "game/data/AttackData.h"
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
#include "game/data/bean/Player.h"
#include "game/data/constant/ConstDefence3.h"
#include "game/display/GameView.h"
#include "game/display/page/top/TitlePage.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/main/Settings.h"
#include "game/main/sub/GooglePlay.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/Storage.h"
#include "timing.h"

namespace {

using Time = std::chrono::steady_clock;

double since(Time::time_point start)
{
    return std::chrono::duration<double, std::milli>(Time::now() - start).count();
}

/// Client and server get their own halves of the machine: on a shared core one waits for the other, now and then.
void useHalf(int half)
{
    const int cores = int(::sysconf(_SC_NPROCESSORS_ONLN));
    cpu_set_t set;
    CPU_ZERO(&set);
    for (int core = half * cores / 2; core < (half + 1) * cores / 2; ++core) CPU_SET(core, &set);
    ::sched_setaffinity(0, sizeof set, &set);
}

/// The local server, for as long as it is needed.
class ServerProcess {
public:
    explicit ServerProcess(const std::filesystem::path& folder) : settings(folder / "bench-settings.json")
    {
        std::filesystem::remove(settings);
        child_ = ::fork();
        if (child_ == 0) {
            const std::string server = folder / "local-server", modules = folder / "modules";
            ::prctl(PR_SET_PDEATHSIG, SIGTERM);
            ::close(STDOUT_FILENO);
            useHalf(1);
            ::execl(server.c_str(), server.c_str(), "--modules", modules.c_str(), "--settings", settings.c_str(),
                    static_cast<char*>(nullptr));
            ::_exit(127);
        }
        useHalf(0);
        while (!std::filesystem::exists(settings) || std::filesystem::file_size(settings) == 0) ::usleep(10'000);
    }
    ~ServerProcess()
    {
        ::kill(child_, SIGTERM);
        ::waitpid(child_, nullptr, 0);
    }

    std::string settings;

private:
    pid_t child_;
};

std::size_t append(char* data, std::size_t size, std::size_t count, void* body)
{
    static_cast<std::string*>(body)->append(data, size * count);
    return size * count;
}

/// Fetches and parses the pages one after another; answers the bytes that came.
std::size_t fetchPlainly(const std::string& base, const std::vector<std::string>& pages)
{
    CURL* curl = curl_easy_init();
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, append);
    curl_easy_setopt(curl, CURLOPT_COOKIEFILE, "");
    std::size_t bytes = 0;
    for (const std::string& page : pages) {
        std::string body;
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, &body);
        curl_easy_setopt(curl, CURLOPT_URL, (base + page).c_str());
        curl_easy_perform(curl);
        pugi::xml_document answer;
        answer.load_buffer(body.data(), body.size());
        bytes += body.size();
    }
    curl_easy_cleanup(curl);
    return bytes;
}

/// The game's loop, with its drawing, until it is true. Answers by how many frames one came late at most.
template <class Condition>
double runUntil(Screen& screen, Condition condition)
{
    constexpr double frame = 1000.0 / Stage::frames_per_second;
    const auto start = Time::now();
    const double begun = Clock::now();
    double latest = 0;
    while (!condition()) {
        const double turn = since(start);
        Http::poll();
        Clock::turn(begun + since(start));
        screen.draw(Stage::root());
        latest = std::max(latest, since(start) - turn - frame);
        Http::wait(std::min(frame, std::max(0.0, Clock::nextDue() - begun - since(start))));
    }
    return latest / frame;
}

void loadModels()
{
    bool complete = false;
    GameServer::loadModels([&] { complete = true; });
    while (!complete) Http::wait(10);
}

bool canConnect()
{
    return Page::get<TitlePage>("title")->findPart("btn_connect")->visible;
}

/// Empties the stores; answers how many bytes that sets free.
std::size_t releaseStores()
{
    const std::size_t held = mallinfo2().uordblks;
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

void benchNet(const char* program)
{
    const ServerProcess server(std::filesystem::absolute(program).parent_path());
    Settings::load(server.settings);
    const auto storage = std::filesystem::temp_directory_path() / ("korvanth-bench-net-" + std::to_string(::getpid()));
    Storage::open(storage);
    Stage::reset();
    Stage::start();
    const auto device = std::make_unique<GooglePlay>();
    const auto screen = Screen::memory(1);
    runUntil(*screen, canConnect);

    std::string base = *Settings::property.login_url;
    base.replace(base.rfind("login/"), std::string::npos, "game/");
    const std::vector<std::string> pages = GameServer::modelPages();
    Page::get<TitlePage>("title")->loginSelectServer(1);
    double late = runUntil(*screen, [] { return GameData::player != nullptr; });
    // In turns, so that both meet the same machine
    std::size_t bytes = 0;
    double plain = 1e9, own = 1e9;
    for (int round = 0; round < 40; ++round) {
        plain = std::min(plain, milliseconds([&] { bytes = fetchPlainly(base, pages); }, 1));
        releaseStores(); // a start finds them empty
        own = std::min(own, milliseconds(loadModels, 1));
    }
    report("31-lists-over-plain-transfers", own / plain, 1.5);

    int waiting = 0;
    for (const auto& hero : HeroData::getHeroModelList()) {
        ++waiting;
        ImageResource::request(
            "images", hero->image, [&](const auto&, const auto&) { --waiting; }, "", "png");
    }
    late = std::max(late, runUntil(*screen, [&] { return waiting == 0; }));
    report("frames-that-a-frame-comes-late", late, 1);

    benchLists(*screen);

    constexpr int requests = 300;
    const double transfers =
        milliseconds([&] { fetchPlainly(base, std::vector<std::string>(requests, "player/PlayerInfo")); }, 3);
    const double actions = milliseconds(
        [&] {
            for (int i = 0; i < requests; ++i) {
                bool answered = false;
                Action("player/PlayerInfo").quietly().send([&](const Answer&) { answered = true; });
                while (!answered) Http::wait(10);
            }
        },
        3);
    report("own-milliseconds-of-a-request", (actions - transfers) / requests, 0.2);
    report("held-by-the-stores-over-answers", double(releaseStores()) / double(bytes), 3);
    benchHeroPage(*screen);
    std::filesystem::remove_all(storage);
}
