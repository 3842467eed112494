#pragma once

#include "game/display/Slot/CSlotAsset.h"

struct Mail;

/// A letter in the mailbox. A tap opens it.
class CSlotPost : public Clip {
public:
    explicit CSlotPost(const ArtNode& art);

    void Build(const std::shared_ptr<Mail>& mail);

private:
    Panel& instBg = part("instBg");
    CSlotAsset& instSlot = part("instSlot");
    TextField& lbl_text_slot = part("lbl_text_slot");
    std::shared_ptr<Mail> mpPost;
};
