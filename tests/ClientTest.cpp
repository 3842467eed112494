/*
 * Runs the client inside a test, with a storage folder of its own and a clock that moves only when
 * told. start() brings the global parts of the program into their initial state. Tests then tap or
 * drag parts by name, feed in server records and let time pass. A part that can't be found or
 * reached is recorded as a test failure, which doesn't end the test.
 */
#include "ClientTest.h"

#include <unistd.h>

#include "Hands.h"
#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/net/Comm.h"
#include "game/control/GameVarControl.h"
#include "game/control/SOManager.h"
#include "game/data/Changes.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/bean/Server.h"
#include "game/display/TutorialLogic.h"
#include "game/display/View.h"
#include "lib/Log.h"
#include "lib/TickGenerator.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Storage.h"

ClientTest::ClientTest()
    : storage(std::filesystem::temp_directory_path() / ("korvanth-test-" + std::to_string(::getpid())))
{
    // A process number can be used again, so an earlier run that was broken off may have left a
    // folder of this name.
    std::filesystem::remove_all(storage);
    Log::output = [](const std::string& line) { log_.push_back(line); };
    Setting::IS_SERVICE_ENDED = false;
    start();
}

ClientTest::~ClientTest()
{
    Log::output = {};
    std::filesystem::remove_all(storage);
}

// Resets what is in memory but leaves the storage folder alone. A second call therefore acts like
// a restart of the program with its saved data.
void ClientTest::start()
{
    Comm::reset();
    Http::reset();
    Clock::reset();
    TickGenerator::reset();
    Stage::reset();
    Stage::start();
    InterDevice::on_restart.update();
    PlayerScoped::forget();
    GameData::myServer.reset();
    Storage::open(storage);
    SOManager::init("td");
    // Applies only if no language is stored, so one chosen before a restart is kept.
    if (language_of_tests && !GameVarControl::has("language")) GameVarControl::toggleLanguage("en");
    device_ = std::make_unique<GooglePlay>();
    // Without this, a second start() would register another function, and one shutdown would count
    // twice.
    InterDevice::goto_shutdown.unregisterAll();
    InterDevice::goto_shutdown.register_([this] { ++exits; });
}

void ClientTest::tap(Point at)
{
    Hands::tap(at);
}

bool ClientTest::canTap(const std::string& part)
{
    return Hands::canTap(part);
}

bool ClientTest::isPointedAt(const std::string& part)
{
    Clock::step(1000.0 / Stage::frames_per_second); // one frame, in which the tutorial places its arrow
    const auto& arrow = *TutorialLogic::checker;
    const DisplayObject* found = Hands::find(part);
    return arrow.visible && found && found->hits({arrow.x, arrow.y});
}

// Checks what a tap at the middle of the part would hit, and reports the object in the way instead
// of tapping it.
void ClientTest::tap(const std::string& part)
{
    waitForCover();
    // Looked up after the wait, since the screens may change while time passes.
    const DisplayObject* found = Hands::find(part);
    if (!found) {
        ADD_FAILURE() << "no shown screen has the part " << part;
    } else if (const std::string blocker = Hands::blockerOf(*found); !blocker.empty()) {
        ADD_FAILURE() << "a tap on " << part << " goes to " << blocker;
    } else {
        tap(Hands::middleOf(*found));
    }
}

void ClientTest::drag(const std::string& part, Point way)
{
    waitForCover();
    const DisplayObject* found = Hands::find(part);
    if (!found) return void(ADD_FAILURE() << "no shown screen has the part " << part);
    const Point from = Hands::middleOf(*found), to{from.x + way.x, from.y + way.y};
    Stage::press(from);
    Stage::move(to);
    seconds(0.2);
    Stage::release(to);
}

// Does nothing if the part isn't shown, and taps even if something covers it.
void ClientTest::tapUnchecked(const std::string& part)
{
    if (const DisplayObject* found = Hands::find(part)) tap(Hands::middleOf(*found));
}

std::string ClientTest::text(const std::string& part)
{
    const DisplayObject* found = Hands::find(part);
    // For a button, the text is that of its label. A missing label gives null and is reported
    // below like a missing part.
    if (const auto* button = dynamic_cast<const Button*>(found)) found = button->find("label");
    const auto* field = dynamic_cast<const TextField*>(found);
    if (!field) ADD_FAILURE() << "no shown screen has the text " << part;
    return field ? field->text() : "";
}

void ClientTest::receive(const std::string& records, const UpdateOptions& options)
{
    // The parser needs a single root, so the records are wrapped in one.
    GameData::update(Element::parse("<response>" + records + "</response>").root, options);
    Changes::mark();
}

void ClientTest::backKey()
{
    InterDevice::on_back_button.update();
}
void ClientTest::seconds(double count)
{
    constexpr double rounding = 1e-3; // milliseconds added so that a rounding error doesn't drop the last frame

    Clock::step(count * 1000 + rounding);
}

std::vector<std::string> ClientTest::shown()
{
    std::vector<std::string> keys;
    for (const View* view : Hands::shownViews()) keys.push_back(view->key);
    return keys;
}

std::string ClientTest::situation()
{
    constexpr std::size_t told = 25;

    std::string lines = "shown: " + testing::PrintToString(shown()) + "\n";
    // Lists the last 25 lines: of 100, those from index 75. The minimum keeps the unsigned
    // subtraction from wrapping if there are fewer.
    for (std::size_t i = log_.size() - std::min(log_.size(), told); i < log_.size(); ++i) lines += log_[i] + "\n";
    return lines;
}

bool ClientTest::hasLogged(const std::string& text) const
{
    return std::any_of(log_.begin(), log_.end(),
                       [&](const auto& line) { return line.find(text) != std::string::npos; });
}
