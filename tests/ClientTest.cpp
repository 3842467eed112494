#include "ClientTest.h"

#include <unistd.h>

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/net/Comm.h"
#include "game/control/GameVarControl.h"
#include "game/control/SOControl.h"
#include "game/control/SOManager.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Server.h"
#include "game/display/View.h"
#include "lib/Log.h"
#include "lib/TickGenerator.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Storage.h"

namespace {

/// All screens below the object that a player can see, from the bottom up.
void collect(DisplayObject& object, std::vector<View*>& views)
{
    if (!object.visible) return;
    if (auto* view = dynamic_cast<View*>(&object)) views.push_back(view);
    if (auto* container = dynamic_cast<Container*>(&object))
        for (const auto& child : container->children()) collect(*child, views);
}

std::vector<View*> shownViews()
{
    std::vector<View*> views;
    collect(Stage::root(), views);
    return views;
}

/// The named object inside this one, however deep; "slot_2.btn" is the btn inside slot_2.
DisplayObject* findInside(const Container& container, const std::string& name)
{
    const std::size_t dot = name.find('.');
    const std::string first = name.substr(0, dot);
    for (const auto& child : container.children()) {
        if (!child->visible) continue;
        const auto* inner = dynamic_cast<const Container*>(child.get());
        if (child->name == first)
            return dot == std::string::npos ? child.get() : findInside(*inner, name.substr(dot + 1));
        if (!inner || dynamic_cast<const View*>(inner)) continue;
        if (DisplayObject* found = findInside(*inner, name)) return found;
    }
    return nullptr;
}

/// The part of the topmost screen that shows one of that name, or null.
DisplayObject* findShown(const std::string& part)
{
    const auto views = shownViews();
    for (auto view = views.rbegin(); view != views.rend(); ++view)
        if (DisplayObject* found = findInside(**view, part)) return found;
    return nullptr;
}

Point middleOf(const DisplayObject& object)
{
    const Rect place = object.bounds();
    return object.toStage({place.x + place.width / 2, place.y + place.height / 2});
}

std::string describe(const DisplayObject* object)
{
    std::string way;
    for (; object; object = object->parent()) {
        const auto* view = dynamic_cast<const View*>(object);
        const std::string& name = view ? view->key : object->name;
        if (!name.empty()) way = name + (way.empty() ? "" : ".") + way;
    }
    return way.empty() ? "something without a name" : way;
}

} // namespace

ClientTest::ClientTest()
    : storage(std::filesystem::temp_directory_path() / ("korvanth-test-" + std::to_string(::getpid())))
{
    std::filesystem::remove_all(storage);
    Log::output = [this](const std::string& line) { log_.push_back(line); };
    Setting::IS_SERVICE_ENDED = false;
    start();
}

ClientTest::~ClientTest()
{
    Log::output = {};
    std::filesystem::remove_all(storage);
}

void ClientTest::start()
{
    Comm::reset();
    Http::reset();
    Clock::reset();
    TickGenerator::reset();
    Stage::reset();
    Stage::start();
    const auto clear = [](auto&... lists) { (lists.unregisterAll(), ...); };
    using Device = InterDevice;
    clear(Device::on_back_button, Device::on_activate, Device::on_deactivate, Device::goto_shutdown,
          Device::call_purchase, Device::call_google_check, Device::call_google_consume,
          Device::call_android_item_details, Device::inter_call_googlegames_signin,
          Device::inter_call_back_googlegames_signin, Device::inter_call_googlegames_signout,
          Device::inter_call_googlegames_unlock_achievement, Device::inter_call_googlegames_show_achieve,
          Device::call_google_analytics_send_tracker, Device::call_google_analytics_send_tracker_tessaly,
          Device::call_google_analytics_send_eventTracker, Device::call_google_analytics_set_userId,
          Device::call_google_analytics_set_objectIap, Device::call_google_analytics_send_commerceActionTracker);
    GameData::player.reset();
    GameData::myServer.reset();
    SOControl::reset();
    Storage::open(storage);
    SOManager::init("td");
    if (language_of_tests && !GameVarControl::has("language")) GameVarControl::toggleLanguage("en");
    device_ = std::make_unique<GooglePlay>();
    InterDevice::goto_shutdown.unregisterAll();
    InterDevice::goto_shutdown.register_([this] { ++exits; });
}

void ClientTest::tap(Point at)
{
    Stage::press(at);
    Stage::release(at);
}

bool ClientTest::canTap(const std::string& part)
{
    return findShown(part) != nullptr;
}

void ClientTest::tap(const std::string& part)
{
    waitForCover();
    DisplayObject* found = findShown(part);
    if (!found) {
        ADD_FAILURE() << "no shown screen has the part " << part;
        return;
    }
    const Point middle = middleOf(*found);
    const DisplayObject* taker = Stage::root().at(middle);
    const auto isWithin = [](const DisplayObject* inner, const DisplayObject* outer) {
        while (inner && inner != outer) inner = inner->parent();
        return inner != nullptr;
    };
    const bool is_label = found->isDrawing() && found->parent() == taker;
    if (!isWithin(taker, found) && !is_label) {
        ADD_FAILURE() << "a tap on " << part << " goes to " << describe(taker);
        return;
    }
    tap(middle);
}

void ClientTest::tapWhere(const std::string& part)
{
    if (const DisplayObject* found = findShown(part)) tap(middleOf(*found));
}

std::string ClientTest::text(const std::string& part)
{
    const DisplayObject* found = findShown(part);
    if (const auto* button = dynamic_cast<const Button*>(found)) found = button->find("label");
    const auto* field = dynamic_cast<const TextField*>(found);
    if (!field) ADD_FAILURE() << "no shown screen has the text " << part;
    return field ? field->text() : "";
}

void ClientTest::backKey()
{
    InterDevice::on_back_button.update();
}
void ClientTest::seconds(double count)
{
    Clock::step(count * 1000);
}

std::vector<std::string> ClientTest::shown()
{
    std::vector<std::string> keys;
    for (const View* view : shownViews()) keys.push_back(view->key);
    return keys;
}

bool ClientTest::hasLogged(const std::string& text) const
{
    return std::any_of(log_.begin(), log_.end(),
                       [&](const auto& line) { return line.find(text) != std::string::npos; });
}
