/*
 * Plays the lines of a quest dialog in order, one per click. `showLine` moves the next line from
 * `lines_` to `curr_log`, and `nextDialog` reports that line to `QuestLogic` before it goes on or
 * closes the page.
 */
#include "game/display/page/sub/QuestDialogPage.h"

#include "game/display/GameView.h"

const Announce<QuestDialogPage> announced{{.key = "dialog", .is_dialog = true}};

void QuestDialogPage::onCreated()
{
    onClick([this] { nextDialog(); });
}

void QuestDialogPage::onActivated(QuestLogic::Dialog lines)
{
    lines_ = std::move(lines);
    waitForQuiet(); // the popups, toasts and effects of the server's answer are shown first
    if (!lines_.empty()) showLine();
}

void QuestDialogPage::nextDialog()
{
    // Taken before `showLine` replaces `curr_log`: a line is reported when the player leaves it,
    // not when it appears. Lines without a positive quest id aren't reported.
    const auto heard = curr_log;
    if (heard && heard->quest_id > 0) QuestLogic::checkIntro(heard->quest_id, heard->quest_seq);
    if (lines_.empty())
        GameView::unloadPage(*this);
    else
        showLine();
}

void QuestDialogPage::showLine()
{
    constexpr int guide = 1;

    curr_log = lines_.front();
    lines_.erase(lines_.begin());
    const bool is_guide = curr_log->type == guide;
    // The second part is joined with a space, and only if `multi_line` is at least 2.
    const std::string words = curr_log->msg + (curr_log->multi_line > 1 ? " " + curr_log->msg2 : "");
    instChar.visible = is_guide;
    instDialog.stopAt(is_guide ? 1 : 2);
    (is_guide ? beside_guide : alone).setText(words);
}
