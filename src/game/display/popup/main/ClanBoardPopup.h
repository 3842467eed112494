#pragma once

#include "game/display/PageClan/ClanBoardSlot.h"
#include "game/display/Slot/SlidingPages.h"
#include "game/display/popup/Popup.h"
#include "platform/InputField.h"

/// The message board of a fan clan: the newest post first, five on each page.
class ClanBoardPopup : public Popup {
public:
    explicit ClanBoardPopup(const ArtNode& art);

    static void load(); ///< loads the posts, then opens the popup

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void write();

    Button& btn_write = part("btn_write");
    InputField& text_input = part("text_input");
    DisplayObject& instCover = part("instCover");
    SlidingPages pages_;
    std::vector<ClanBoardSlot*> slots_ = pages_.cells<ClanBoardSlot>();
};
