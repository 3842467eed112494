/*
 * Shows one letter and lets the player take its attachment or delete it. The popup keeps the
 * record in `mpPost`, and `onChanged()` rebuilds the attachment and the buttons from it. Both
 * actions ask through `DecidePopup` first. Taking ends in `reopen()`, which replaces the popup
 * with a new one, while deleting closes it.
 */
#include "game/display/popup/main/PostReadPopup.h"

#include "game/data/CReward.h"
#include "game/data/MailData.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/MailLogic.h"
#include "lib/L.h"
#include "platform/TimeUtil.h"

const Announce<PostReadPopup> announced{{.key = "post_read"}};

namespace {

/// Opens the letter again after its attachment was taken, if the letter still exists.
void reopen(int mail_id)
{
    // The old popup goes first; if the letter no longer exists, nothing is opened in its place.
    GameView::unloadPopupByKey("post_read");
    if (const auto mail = MailData::getMail(mail_id)) Popup::open<PostReadPopup>(mail);
}

} // namespace

void PostReadPopup::onCreated()
{
    instSlot.SetSprite(*this);
    onTap(btn_acquire, "btn_click1", [this] { take(); });
    onTap(part("btn_delete"), "btn_click1", [this] { askToDelete(); });
}

/// Shows the letter as plain text, because markup in it could come from another player.
void PostReadPopup::onActivated(std::shared_ptr<Mail> mail)
{
    mpPost = std::move(mail);
    part<TextField>("text_title").setText(mpPost->title);
    part<TextField>("text_from").setText(mpPost->sender);
    part<TextField>("text_timestamp").setText(TimeUtil::yyyyMMdd(mpPost->mail_at));
    part<TextField>("scroll.text_desc").setText(mpPost->detail);
    scroll.toTop();
    onChanged();
}

void PostReadPopup::onChanged()
{
    // A letter that is missing from the reloaded list keeps its old record, so `mpPost` stays
    // usable.
    if (const auto mail = MailData::getMail(mpPost->id)) mpPost = mail; // reloading the list creates new records
    const auto attachment = MailData::attachmentOf(*mpPost);
    instSlot.Build(attachment.get());
    text_name.setText(inWords(*attachment));
    const bool waits = mpPost->holdsGift();
    part<DisplayObject>("text_empty").visible = !waits;
    btn_acquire.enable(waits);
}

void PostReadPopup::take()
{
    // The callbacks hold only the letter's id, so they depend neither on this popup nor on its
    // record.
    const std::string what = inWords(*MailData::attachmentOf(*mpPost));
    DecidePopup::load(L::g("UI_POPUP_READ_POST_TEXT_DECIDE_POPUP_DO_RECEIVE", what),
                      [id = mpPost->id] { MailLogic::rewardMail(id, [id] { reopen(id); }); });
}

void PostReadPopup::askToDelete()
{
    DecidePopup::load(L::g("UI_POPUP_READ_POST_TEXT_DECIDE_POPUP_DO_DELETE"), whileAlive([this] {
                          // `holdsGift()` is tested after the player's answer, because
                          // `onChanged()` can replace `mpPost` while the question is open. A
                          // letter with a gift isn't deleted, and the popup stays open.
                          if (mpPost->holdsGift())
                              return SimplePopup::load(L::g("UI_POPUP_READ_POST_TEXT_SIMPLE_POPUP_RECEIVE_FIRST"));
                          MailLogic::deleteMail(mpPost->id);
                          close();
                      }));
}
