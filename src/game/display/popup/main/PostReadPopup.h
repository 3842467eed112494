#pragma once

#include "game/display/Slot/CSlotAssetBundle.h"
#include "game/display/popup/Popup.h"
#include "platform/Scroll.h"

struct Mail;

/// One letter, with what is attached to it until the player takes it.
class PostReadPopup : public With<Popup, std::shared_ptr<Mail>> {
public:
    using With::With;

    static void load(const std::shared_ptr<Mail>& mail);

    void onCreated() override;
    void onActivated(std::shared_ptr<Mail> mail) override;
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
