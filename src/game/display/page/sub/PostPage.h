#pragma once

#include "game/display/page/Page.h"
#include "platform/Clock.h"
#include "platform/List.h"

/// The player's mailbox: the newest letter first.
class PostPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;

private:
    void readAll();
    void deleteRead();

    List& list = part("list");
    TextField& text_unread = part("text_count_0");
    TextField& text_all = part("text_count_1");
    Clock::Timer refreshes_; ///< reloads the letters while the page is open
};
