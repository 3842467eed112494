/*
 * Keeps the callback of the question on display and runs it when the player taps OK. `load()`
 * wraps the caller's callback in a check, so the decision whether to run it is made at the tap and
 * not when the question is asked.
 */
#include "game/display/popup/main/DecidePopup.h"

#include <utility>

#include "game/common/net/Session.h"
#include "game/display/popup/main/SimplePopup.h"
#include "lib/L.h"

const Announce<DecidePopup> announced{{.key = "decide", .always_open = true}};

void DecidePopup::load(const std::string& question, std::function<void()> callback)
{
    // `before` is fixed when the question is asked. If it was 3 and the count is 4 at the tap, the
    // player gets a message and `callback` is dropped.
    open<DecidePopup>(question, [callback = std::move(callback), before = timesContinuedElsewhere()] {
        if (timesContinuedElsewhere() != before)
            SimplePopup::load(L::g("UI_CONST_MESSAGE_TEXT_MSG_continued_elsewhere"));
        else if (callback)
            callback();
    });
}

void DecidePopup::onCreated()
{
    onTap(btn_ok, "get_some", [this] {
        // Take the callback before closing. `close()` may show an earlier question again, which sets its own callback.
        const auto callback = std::exchange(ok_callback, {});
        close();
        if (callback) callback();
    });
    onTap(btn_cancel, "btn_click2", [this] { close(); });
}

void DecidePopup::onActivated(std::string question, std::function<void()> callback)
{
    text_message.showMarkup(question);
    ok_callback = std::move(callback);
}
