#pragma once

#include <deque>

#include "game/display/page/Page.h"
#include "platform/InputField.h"
#include "platform/Scroll.h"

/// The chat over the town and over conquests: a bar with the newest line, which a tap opens to a window with all lines.
class ChatPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    bool stepBack() override;

    void makeRoom(bool is_away); ///< the bar goes while the player arranges the town

private:
    bool isOpen() const { return instChatMain.visible; }
    void open(bool is_open);
    void choose(const std::string& tab);
    void updateTab();
    void chatUpdated();
    void chatUpdatedMain();
    void viewNotice(const std::string& text);
    std::string noticeOfTab() const;
    void onChatSend();

    // The tabs, and the rooms of conquests
    void onNormal();
    void onGuild();
    void onClan();
    void onTeam();
    void onCQ(int room);
    void onCQ3(int room);
    void onExitCQ();

    Clip& instChatBar = part("insChatBar");
    TextField& text_bar = part("insChatBar.text_chat");
    Clip& instChatMain = part("instChatMain");
    DisplayObject& cover = part("cover");
    Scroll& scroll = part("instChatMain.scroll");
    TextField& text_chat = part("instChatMain.scroll.text_chat");
    InputField& text_input = part("instChatMain.text_input");

    bool is_bar_away_ = false;
    std::string tab = "normal";
    std::deque<int> time_queue; ///< when the player has written last, in seconds
    std::vector<Registration> changes_;
};
