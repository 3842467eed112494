/*
 * Lists the player's letters with the unread and total counts, and keeps them fresh with a
 * repeating request while the page is active. The requests go out through `MailLogic`, and
 * `onChanged` draws whatever `MailData` holds. The two buttons for all letters first check that
 * there is something to do, and otherwise show a popup.
 */
#include "game/display/page/sub/PostPage.h"

#include <algorithm>

#include "game/data/MailData.h"
#include "game/display/PagePost/CSlotPost.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/PostWritePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/MailLogic.h"
#include "lib/L.h"

const Announce<PostPage> announced{{.key = "post", .level = 2, .back_to = "frame", .tracked_as = "우편 화면"}};

void PostPage::onCreated()
{
    onTap(part("btn_readall"), "btn_click1", [this] { readAll(); });
    onTap(part("btn_delete"), "btn_click1", [this] { deleteRead(); });
    onTap(part("btn_write"), "btn_click1", [] { Popup::open<PostWritePopup>(); });
}

void PostPage::onActivated()
{
    constexpr double pause = 15'000;

    list.toTop();
    // Draws the letters that are already known, so the player needn't wait for the answer to the
    // request below.
    onChanged();
    MailLogic::reqMailList();
    refreshes_ = Clock::every(pause, &MailLogic::refreshMailList);
}

void PostPage::onDeactivated()
{
    refreshes_.cancel();
}

void PostPage::onChanged()
{
    // Until letters have been loaded, the fields stay as they are instead of showing a count of
    // zero.
    if (!MailData::is_known) return;
    text_unread.setText(std::to_string(MailData::UnReadedCount()));
    text_all.setText(std::to_string(MailData::TotalMailCount()));
    list.fill(MailData::getMailList(), &CSlotPost::Build);
}

/// Marks all letters as read and takes their gifts, also from letters that were read before.
void PostPage::readAll()
{
    const auto mails = MailData::getMailList();
    // A letter that was read but still holds a gift counts too, so the button works even when the
    // unread count is 0.
    const auto waits = [](const auto& mail) { return mail->read_chk == 0 || mail->holdsGift(); };
    if (std::any_of(mails.begin(), mails.end(), waits)) return MailLogic::readAllMail();
    SimplePopup::load(L::g("UI_PAGE_POST_TEXT_SIMPLE_POPUP_NO_NEW_POST"));
}

void PostPage::deleteRead()
{
    const int read = MailData::ReadedCount();
    if (read <= 0) return SimplePopup::load(L::g("UI_PAGE_POST_TEXT_SIMPLE_POPUP_NO_DELETE_POST"));
    DecidePopup::load(L::g("UI_PAGE_POST_TEXT_DECIDE_POPUP_DO_POST_DELETE", read), &MailLogic::deleteAllMail);
}
