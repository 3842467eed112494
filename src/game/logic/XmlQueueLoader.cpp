#include "game/logic/XmlQueueLoader.h"

#include "game/common/InterDevice.h"
#include "game/control/MessageControl.h"
#include "lib/Log.h"

namespace {

constexpr int tables_in_flight = 4;

/// Logs an error if a table has no rows. For example, the rows of `hero_model_list` must be called `hero_model`.
void checkRows(const Element& table, const std::string& page)
{
    const std::string name(table.name()), row = name.substr(0, name.rfind("_list"));
    if (table.children(row.c_str()).empty()) Log::e("[table]", page, "no " + row + " in " + name);
}

} // namespace

Question XmlQueueLoader::fetch(const std::string& page, const std::string& holds)
{
    Question question(page);
    question.withoutCover().mustHold(holds);
    return question;
}

void XmlQueueLoader::startLoading(std::function<void()> callback, Refused refused, Progress progressed)
{
    complete_callback = std::move(callback);
    refused_callback = std::move(refused);
    progressed_ = std::move(progressed);
    total_item = int(items.size()) + 1;
    InterDevice::call_google_analytics_send_eventTracker.update("타이틀 화면", "서버 데이타 로딩 시작");
    progress();
    // Request several tables at the same time, so that the next tables arrive while the client reads the first one.
    for (int i = 0; i < tables_in_flight; ++i) next();
    read();
}

void XmlQueueLoader::next()
{
    if (items.empty()) return;
    const auto list = std::make_shared<Item>(items.front());
    items.pop_front();
    awaited.push_back(list);
    fetch(list->page, list->holds)
        .causedBy(Cause::Login)
        .unchecked()
        .send([queue = shared_from_this(), list](const Answer& answer) {
            if (MessageControl::refuses(answer)) return queue->refused_callback(answer);
            list->answer = answer;
            queue->read();
        });
}

/// Reads the tables in their order, no matter in which order the answers arrive.
void XmlQueueLoader::read()
{
    while (!awaited.empty() && awaited.front()->answer) {
        const auto list = awaited.front();
        awaited.pop_front();
        next();
        progress();
        if (!list->holds.empty()) checkRows(list->answer->child(list->holds.c_str()), list->page);
        list->reader(*list->answer);
    }
    if (awaited.empty()) finish();
}

void XmlQueueLoader::progress()
{
    progressed_(++num_item, total_item);
}

void XmlQueueLoader::finish()
{
    InterDevice::call_google_analytics_send_eventTracker.update("타이틀 화면", "서버 데이타 로딩 끝");
    complete_callback();
}
