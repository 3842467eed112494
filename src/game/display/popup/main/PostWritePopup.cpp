/*
 * Collects a receiver, a title and a text, and sends them as a letter. `onActivated()` fills the
 * fields, so the same form serves for a new letter and for another try.
 */
#include "game/display/popup/main/PostWritePopup.h"

#include "game/display/makeRoomFor.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/MailLogic.h"
#include "lib/L.h"

const Announce<PostWritePopup> announced{{.key = "post_write"}};

void PostWritePopup::onCreated()
{
    onTap(part("btn_send"), "btn_click1", [this] { send(); });
    makeRoomFor(text_desc, 0);
}

void PostWritePopup::onActivated(std::string to, std::string title, std::string text)
{
    text_to.setText(to);
    text_title.setText(title);
    text_desc.setText(text);
}

/// Sends the letter. After a refusal, for example because of a misspelt name, opens the form again with the same text.
void PostWritePopup::send()
{
    // The order decides which request appears: if both title and text are empty, only the title is
    // asked for, and the form stays open.
    const std::pair<const InputField&, const char*> needed[] = {
        {text_to, "UI_POPUP_SEND_POST_TEXT_SIMPLE_POPUP_INPUT_TARGET"},
        {text_title, "UI_POPUP_SEND_POST_TEXT_SIMPLE_POPUP_INPUT_TITLE"},
        {text_desc, "UI_POPUP_SEND_POST_TEXT_SIMPLE_POPUP_INPUT_DETAIL"},
    };
    for (const auto& [field, request] : needed)
        if (field.text().empty()) return SimplePopup::load(L::g(request));
    // The callback needs its own copies, because the form is closed before a refusal can be
    // answered.
    const std::string to = text_to.text(), title = text_title.text(), text = text_desc.text();
    MailLogic::sendMail(title, to, text, [=] { open<PostWritePopup>(to, title, text); });
    close();
}
