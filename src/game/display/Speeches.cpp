/*
 * Keeps one dialog page on the layer and the others in a queue. `begin` shows a page at once or
 * lets it wait; `end` closes the current page and shows the one at the front of the queue. The
 * state is shared by all callers, and `init` must provide the layer before the first page is
 * shown.
 */
#include "game/display/Speeches.h"

#include <deque>
#include <utility>

#include "game/display/DialogPage.h"
#include "game/display/TutorialLogic.h"
#include "lib/Log.h"

namespace {

struct Speech {
    std::shared_ptr<DialogPage> speaker;
    Activation words;
};

std::shared_ptr<Container> layer;
Speech current;
std::deque<Speech> next; ///< dialog pages that wait until `current` is closed

void speak(const Speech& speech)
{
    // Set before `enter`, so that a call from there into this class already finds the new page.
    current = speech;
    speech.speaker->enter(*layer, speech.words);
    Log::i("[Dialog load]", speech.speaker->key);
}

} // namespace

void Speeches::init(std::shared_ptr<Container> new_layer)
{
    layer = std::move(new_layer);
    current = {};
    next.clear();
}

void Speeches::begin(const std::shared_ptr<DialogPage>& speaker, const Activation& words)
{
    const auto isOutdated = [&](const Speech& other) {
        return other.speaker == speaker && speaker->replacesOlderLines();
    };
    std::erase_if(next, isOutdated);
    // Works on a copy, which keeps the old page alive and its words at hand after `current`
    // changes.
    if (const Speech other = current; other.speaker) {
        const bool is_outdated = isOutdated(other);
        // A page that is speaking isn't interrupted, unless the same speaker replaces its own
        // older lines.
        if (!is_outdated && other.speaker->isSpeaking()) return next.push_back({speaker, words});
        other.speaker->exit();
        // The displaced page goes to the back, behind the pages that already wait.
        if (!is_outdated) next.push_back(other); // show the other dialog page later
    }
    speak({speaker, words});
}

bool Speeches::end(Page& speaker)
{
    if (current.speaker.get() != &speaker) return false;
    // `current` is emptied before the calls below, because they may begin another page. If they
    // do, the queue is left alone. `said` keeps the closed page alive until the end.
    const Speech said = std::exchange(current, {});
    Log::i("[Page unload]", speaker.key);
    TutorialLogic::screensChanged();
    speaker.exit();
    if (next.empty() || current.speaker) return true;
    const Speech waiting = next.front();
    next.pop_front();
    speak(waiting);
    return true;
}

bool Speeches::isOn()
{
    return current.speaker && current.speaker->isSpeaking();
}

bool Speeches::stepBack()
{
    // The copy keeps the page alive even if its `stepBack` closes it.
    const auto speaker = current.speaker;
    return speaker && speaker->visible && layer->visible && speaker->stepBack();
}
