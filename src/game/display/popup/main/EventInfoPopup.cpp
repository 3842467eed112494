/*
 * Writes the titles of the current events into four fixed lines. A tap on the background closes
 * this popup and opens the banners.
 */
#include "game/display/popup/main/EventInfoPopup.h"

#include "game/display/popup/main/EventBannerPopup.h"
#include "game/display/popup/main/EventNews.h"

const Announce<EventInfoPopup> announced{{.key = "event_info"}};

void EventInfoPopup::onCreated()
{
    part<Button>("bg").onClick([this] {
        close();
        Popup::open<EventBannerPopup>();
    });
}

void EventInfoPopup::onActivated()
{
    const auto news = EventNews::current();
    // The second event becomes "2. " and its title. Lines without an event are emptied, and events
    // after the fourth are left out.
    for (std::size_t i = 0; i < lines.size(); ++i)
        lines[i]->setMarkup(i < news.size() ? std::to_string(i + 1) + ". " + news[i].title : "");
}
