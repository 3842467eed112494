/*
 * Shows a summary of one letter and opens the whole letter on a tap. The tap sends the id to
 * `MailLogic::detailMail()`, and the popup opens only in its callback, with the letter passed
 * there. `Build()` must run before the first tap, because the handler reads `mpPost`.
 */
#include "game/display/PagePost/CSlotPost.h"

#include "game/data/CReward.h"
#include "game/data/MailData.h"
#include "game/display/CDrovutil.h"
#include "game/display/onTap.h"
#include "game/display/popup/main/PostReadPopup.h"
#include "game/logic/MailLogic.h"
#include "lib/L.h"
#include "platform/TimeUtil.h"

const Announce<CSlotPost> announced;

CSlotPost::CSlotPost(const ArtNode& art) : Clip(art)
{
    onTap(*this, "btn_click1",
          [this] { MailLogic::detailMail(mpPost->id, [](const auto& mail) { Popup::open<PostReadPopup>(mail); }); });
}

/// Shows the letter's texts as plain text, because markup in them could come from another player.
void CSlotPost::Build(const std::shared_ptr<Mail>& mail)
{
    // The tap handler reads this member at the time of the tap, so a row that is built again opens
    // its new letter.
    mpPost = mail;
    const bool is_read = mail->read_chk != 0;
    const auto attachment = MailData::attachmentOf(*mail);
    instBg.setLook(is_read ? "row" : "row-chosen");
    instSlot.BuildOnObject(CDrovutil::GetObjectFromReward(attachment.get()));
    // `GetValid()` has to be asked after the cell is filled. If there is nothing to show in it,
    // the picture of a letter appears instead.
    instSlot.visible = instSlot.GetValid();
    part<DisplayObject>("instLetter").visible = !instSlot.visible;
    part<DisplayObject>("instNew").visible = !is_read;
    lbl_text_slot.setText(
        L::g(is_read ? "UI_CSLOT_POST_TEXT_IMAGE_TEXT_READ" : "UI_CSLOT_POST_TEXT_IMAGE_TEXT_NOT_READ"));
    part<TextField>("text_title").setText(mail->title);
    part<TextField>("text_timestamp").setText(TimeUtil::yyyyMMdd(mail->mail_at));
    part<TextField>("text_from").setText(mail->sender);
    part<TextField>("text_desc").setText(mail->summary);
}
