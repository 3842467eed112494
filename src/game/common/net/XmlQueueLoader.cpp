/*
 * Loads the queued tables one request at a time. Each answer first makes `next()` send the
 * following request, and only then goes to its own reader. Once `next()` finds the queue empty, it
 * returns false, and `finish()` reports the end.
 */
#include "game/common/net/XmlQueueLoader.h"

#include "game/common/InterDevice.h"
#include "game/display/page/top/TitlePage.h"

Action XmlQueueLoader::fetch(const std::string& page, const std::string& holds)
{
    return std::move(Action(page).quietly().mustHold(holds));
}

void XmlQueueLoader::startLoading(std::function<void()> callback, std::function<void()> refused)
{
    complete_callback = std::move(callback);
    refused_callback = std::move(refused);
    // `next()` also counts the call that finds the queue empty. With three items, the progress
    // goes from 1 of 4 to 4 of 4.
    total_item = int(items.size()) + 1;
    InterDevice::call_google_analytics_send_eventTracker.update("타이틀 화면", "서버 데이타 로딩 시작");
    if (!next()) finish();
}

bool XmlQueueLoader::next()
{
    ++num_item;
    if (const auto title = Page::find<TitlePage>()) title->loadingProgress(num_item, total_item);
    if (items.empty()) return false;

    const Item item = items.front();
    items.pop_front();
    fetch(item.page, item.holds)
        .whenRefused(refused_callback)
        .send([queue = shared_from_this(), item](const Answer& answer) {
            const bool more = queue->next(); // it is on its way while this answer is read
            item.reader(answer);
            if (!more) queue->finish();
        });
    return true;
}

void XmlQueueLoader::finish()
{
    InterDevice::call_google_analytics_send_eventTracker.update("타이틀 화면", "서버 데이타 로딩 끝");
    complete_callback();
}
