#pragma once

#include <deque>

#include "game/display/page/Page.h"
#include "platform/InputField.h"
#include "platform/Scroll.h"

/// The chat, shown in front of the town and the conquests: a bar with the newest line. A tap on the bar opens a window
/// with more lines.
class ChatPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    bool stepBack() override;

    void makeRoom(bool is_away); ///< `is_away`: hides the chat bar while the player arranges towers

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

    // Called when the player taps a tab, or enters or leaves a conquest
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
    std::deque<int> time_queue; ///< times of the player's latest messages, in seconds
    std::vector<Registration> changes_;
};
