#pragma once

#include "game/display/Slot/CSlotAssetBundle.h"
#include "game/display/popup/Popup.h"
#include "platform/Scroll.h"

struct Mail;

/// A letter, and the attachment that the player can take from it.
class PostReadPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<Mail> mail);
    void onChanged() override;

private:
    void take();
    void askToDelete();

    Scroll& scroll = part("scroll");
    TextField& text_name = part("text_name");
    CSlotAssetBundle& instSlot = part("instSlot");
    Button& btn_acquire = part("btn_acquire");
    std::shared_ptr<Mail> mpPost;
};
