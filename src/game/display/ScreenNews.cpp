#include "game/display/ScreenNews.h"

#include <string>
#include <utility>

#include "game/data/Changes.h"
#include "game/display/View.h"
#include "game/display/wordsOn.h"
#include "platform/Clock.h"
#include "platform/Stage.h"

namespace {

ScreenNews::Views (*seenViews)();
Clock::Timer news; ///< calls `notify()` soon after stored data has changed

/// Returns the text of the button at the point of the last tap. If an update changes this text, for example a price,
/// the second tap of a double tap must not press the button.
std::string tappedWords()
{
    const auto views = seenViews();
    for (auto view = views.rbegin(); view != views.rend(); ++view) {
        const DisplayObject* part = (*view)->at((*view)->fromStage(Stage::tapped()));
        while (part && !dynamic_cast<const Button*>(part)) part = part->parent();
        if (part) return wordsOn(*part);
    }
    return "";
}

/// Updates the visible screens after stored data has changed. Waits while a finger is down: an update could move the
/// button under the finger.
void notify()
{
    if (Stage::isPressed()) {
        news = Clock::after(1000.0 / Stage::frames_per_second, notify);
        return;
    }
    const std::string words = tappedWords();
    for (const auto& view : seenViews())
        if (view->shown() && std::exchange(view->seen_changes, Changes::count) != Changes::count) view->onChanged();
    if (tappedWords() != words) Stage::changedUnderFinger();
}

} // namespace

void ScreenNews::init(Views (*seen)())
{
    seenViews = seen;
    Changes::marked.unregister(notifySoon);
    Changes::marked.register_(notifySoon);
}

void ScreenNews::notifySoon()
{
    if (!news.pending()) news = Clock::after(0, notify);
}
