/*
 * Runs the chat as a bar with the newest line and as a window with tabs, a log and an input field.
 * The string `tab` decides which lines are listed, which notice is shown and where a message goes;
 * choose() changes it and redraws both forms. Events from InterSwf move the player into the
 * conquest rooms and back, and ChatLogic keeps the room numbers, where 0 means none.
 */
#include "game/display/page/sub/ChatPage.h"

#include "game/Setting.h"
#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/Player.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/ChatLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/Clock.h"

const Announce<ChatPage> announced{{.key = "chat", .level = 7, .back_key = false}};

namespace {

constexpr std::size_t LOG_COUNT = 50;
/// The player can send `TIME_QUEUE_SIZE` messages within `TIME_QUEUE_TIME` seconds.
constexpr int TIME_QUEUE_SIZE = 4, TIME_QUEUE_TIME = 30;

// A player that isn't loaded yet counts as having no guild.
bool isInGuild()
{
    return GameData::player && !GameData::player->guild_name.empty();
}

} // namespace

void ChatPage::onCreated()
{
    onTap(instChatBar.part("btn_open"), "btn_click1", [this] { open(true); });
    onTap(instChatMain.part("btn_close"), "btn_click2", [this] { open(false); });
    instChatMain.part<Button>("btn_ok").onClick([this] { onChatSend(); });
    text_input.on(On::Entered, [this] { onChatSend(); });
    const std::pair<const char*, void (ChatPage::*)()> tabs[] = {{"btn_normal", &ChatPage::onNormal},
                                                                 {"btn_guild", &ChatPage::onGuild},
                                                                 {"btn_clan", &ChatPage::onClan},
                                                                 {"btn_team", &ChatPage::onTeam}};
    // The lambda takes a copy of the handler, because the array is gone by the time a button is
    // clicked.
    for (const auto& [button, handler] : tabs)
        instChatMain.part<Button>(button).onClick([this, handler = handler] { (this->*handler)(); });

    // The handlers are registered before startChat(), so they are in place for the first update.
    changes_.push_back(ChatLogic::chat_updater.watch({this, &ChatPage::chatUpdated}));
    changes_.push_back(ChatLogic::chat_updater.watch({this, &ChatPage::chatUpdatedMain}));
    changes_.push_back(InterSwf::chat_cq_on.watch({this, &ChatPage::onCQ}));
    changes_.push_back(InterSwf::chat_cq3_on.watch({this, &ChatPage::onCQ3}));
    changes_.push_back(InterSwf::chat_org_on.watch({this, &ChatPage::onExitCQ}));
    ChatLogic::startChat();
}

void ChatPage::onActivated()
{
    open(false);
    updateTab();
}

bool ChatPage::stepBack()
{
    // Returns true only if this call closed the window. A window that is hidden, by itself or with
    // its parent, doesn't use up the step.
    if (!isOpen() || !visible || !parent()->visible) return false;
    SoundControl::play("btn_click2");
    open(false);
    return true;
}

/// Shows the public chat on the bar after the player has left the guild. If the chat window is open, it keeps the
/// guild's tab, so that a message that the player is typing isn't sent to everybody.
void ChatPage::onChanged()
{
    if (isOpen() || tab != "guild") return;
    if (isInGuild())
        chatUpdated();
    else
        choose("normal");
}

void ChatPage::makeRoom(bool is_away)
{
    // The wish is stored even while the window is open, because open(false) needs it to decide
    // whether the bar comes back.
    is_bar_away_ = is_away;
    instChatBar.visible = !isOpen() && !is_away;
}

void ChatPage::open(bool is_open)
{
    instChatBar.visible = !is_open && !is_bar_away_;
    instChatMain.visible = cover.visible = is_open;
    if (!is_open) return;
    scroll.toTop();
    chatUpdatedMain();
}

void ChatPage::choose(const std::string& chosen)
{
    tab = chosen;
    updateTab();
    scroll.toTop();
}

/// Updates the chat's tabs and texts.
void ChatPage::updateTab()
{
    // Either the team's tab or the guild's tab is visible, never both.
    const bool has_team = tab == "team" || (tab != "guild" && ChatLogic::cq3_id > 0);
    // With cq3_id above 0 and the tab "normal", the team's button replaces the guild's. A player
    // who is on the guild's tab keeps that button until they choose another tab. The room "cq" has
    // no button of its own, so it highlights btn_normal.
    const std::tuple<const char*, bool, bool> tabs[] = {{"btn_normal", true, tab == "normal" || tab == "cq"},
                                                        {"btn_guild", !has_team, tab == "guild"},
                                                        {"btn_team", has_team, tab == "team"},
                                                        {"btn_clan", Setting::IS_OSTREL, tab == "clan"}};
    for (const auto& [name, is_shown, is_chosen] : tabs) {
        auto& button = instChatMain.part<Button>(name);
        button.visible = is_shown;
        button.choose(is_chosen);
    }
    // In the guilds' conquest, only the player's team reads this tab, so it is called "Team" instead of "Everyone".
    const char* room = ChatLogic::cq_id > 0 ? "UI_PAGE_CHAT_TAB_TEAM" : "UI_PAGE_CHAT_TAB_ALL";
    instChatMain.part<Button>("btn_normal").setLabel(L::g(room));
    // This order matters: chatUpdatedMain() sets ChatLogic::curr_tab, which chatUpdated() reads.
    // The other way round, the bar would show a line of the previous tab.
    chatUpdatedMain();
    chatUpdated();
}

void ChatPage::onNormal()
{
    // During the guilds' conquest, this button leads to the conquest's room, not to the public
    // chat.
    if (ChatLogic::cq_id > 0) return onCQ(ChatLogic::cq_id);
    choose("normal");
}

void ChatPage::onGuild()
{
    if (!isInGuild()) return SimplePopup::load(L::g("UI_PAGE_CHAT_TEXT_SIMPLE_POPUP_NOT_IN_GUILD"));
    choose("guild");
}

void ChatPage::onClan()
{
    if (!ClanData::guildClan) return SimplePopup::load(L::g("UI_PAGE_CHAT_TEXT_SIMPLE_POPUP_NOT_IN_CLAN"));
    choose("clan");
}

void ChatPage::onTeam()
{
    if (ChatLogic::cq3_id > 0) choose("team");
}

void ChatPage::onCQ(int room)
{
    ChatLogic::cq_id = room;
    choose("cq");
}

void ChatPage::onCQ3(int room)
{
    ChatLogic::cq3_id = room;
    choose("team");
}

void ChatPage::onExitCQ()
{
    // The numbers are cleared before choose(), because updateTab() picks the buttons and the label
    // by them.
    ChatLogic::cq_id = ChatLogic::cq3_id = 0;
    choose("normal");
}

void ChatPage::chatUpdated()
{
    // Asks for one line only. If there is none yet, the bar shows an invitation.
    const auto newest = ChatLogic::getLogList(ChatLogic::curr_tab, 1);
    text_bar.setMarkup(newest.empty() ? L::g("UI_PAGE_CHAT_INVITATION") : newest.front());
}

/// Lists the chat's lines. The newest line is at the top, next to the input field.
void ChatPage::chatUpdatedMain()
{
    viewNotice(noticeOfTab());
    // The normal tab is stored as "all", so the bar then asks for "all" while the window lists
    // "normal".
    ChatLogic::curr_tab = tab == "normal" ? "all" : tab;
    std::string text;
    // Each line goes in front of the text so far, so the lines a, b, c end up as c, b, a.
    for (const std::string& line : ChatLogic::getLogList(tab, LOG_COUNT)) text = line + "<br>" + text;
    text_chat.setMarkup(text);
}

std::string ChatPage::noticeOfTab() const
{
    // The guild or clan may be missing even though its tab is chosen; the notice is then empty.
    if (tab == "guild") return GuildData::guild ? GuildData::guild->notice : "";
    if (tab == "clan") return ClanData::guildClan ? ClanData::guildClan->notice : "";
    return ChatLogic::notice;
}

/// Shows a notice of one centred line, or of two lines separated by "$".
void ChatPage::viewNotice(const std::string& text)
{
    // "a$b" fills the two lower fields and empties the centred one, and "a" does the reverse, so
    // nothing remains of an earlier notice. Parts after a second "$" aren't shown.
    const auto lines = StringUtil::split(text, "$");
    const bool has_two = lines.size() > 1;
    instChatMain.part<TextField>("text_notice").setText(has_two ? "" : text);
    instChatMain.part<TextField>("text_notice1").setText(has_two ? lines[0] : "");
    instChatMain.part<TextField>("text_notice2").setText(has_two ? lines[1] : "");
}

void ChatPage::onChatSend()
{
    const std::string text = StringUtil::trim(text_input.text());
    if (text.empty()) return;
    const int now = int(Clock::now() / 1000);
    // The queue holds the times of the latest messages in seconds, oldest first. With 100, 105,
    // 110 and 120, a message at 129 is refused because 100 + 30 > 129, and its text stays in the
    // field. At 130 the 100 is dropped and the message goes out.
    if (time_queue.size() >= TIME_QUEUE_SIZE) {
        if (time_queue.front() + TIME_QUEUE_TIME > now) return ChatLogic::ins_repeat_error(tab);
        time_queue.pop_front();
    }
    time_queue.push_back(now);
    text_input.setText("");
    // The callback takes the sending back: it frees a place in the queue and returns the text to
    // the field. The text returns only if the same tab is open and the field is empty, so it can't
    // end up in another room or replace something newly typed.
    ChatLogic::chat(text, tab, whileAlive([this, text, room = tab] {
                        if (!time_queue.empty()) time_queue.pop_back();
                        if (tab == room && text_input.text().empty()) text_input.setText(text);
                    }));
}
