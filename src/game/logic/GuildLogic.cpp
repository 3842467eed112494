#include "game/logic/GuildLogic.h"

#include "game/Setting.h"
#include "game/Ui.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "lib/L.h"

UpdaterOf<bool> GuildLogic::has_left;

namespace {

/// Checks whether the player is still in the guild. They may have left it on another device, for example.
void checkMembership()
{
    Question("player/PlayerInfo").send([] {
        if (GameData::player->guild_id > 0) return;
        GuildData::guild = nullptr;
        GuildLogic::has_left.update(false);
    });
}

/// Reloads the guild after a refusal. Shows no further message, because the player has just read one.
void lookAgain()
{
    Question("guild/GuildMain").hidingRefusals().whenRefused(checkMembership).send();
}

void leave(const char* path, const char* message)
{
    const auto guild = [] { return GameData::player->guild_id; };
    Action(path).onlyIfSame(guild).whenRefused(lookAgain).send([message] {
        GuildData::guild = nullptr;
        GuildLogic::has_left.update(true);
        ui().tell(L::g(message));
    });
}

/// Returns the callback for when the server refuses a request to join or found a guild. If the player is in a guild, an
/// earlier request has succeeded and only its answer was lost. Then the callback calls `entered`.
std::function<void()> unlessIn(Then<> entered, std::function<void()> refused)
{
    return [entered = std::move(entered), refused = std::move(refused)] {
        if (GameData::player->guild_id > 0)
            entered();
        else
            refused();
    };
}

int searches = 0;                                  ///< number of searches that the player has started
std::optional<GuildLogic::SearchType> searched_by; ///< set if the last search was one by guild or streamer
const PlayerScoped of_player(searches, searched_by);

/// Stores the guilds that the server has found. Ignores the answer if the player has started another search meanwhile.
void find(Action& action, const std::string& name)
{
    action.send([name, search = ++searches](const Answer& answer) {
        if (search != searches) return;
        GuildData::searched = name;
        GuildData::updateSearchList(answer);
    });
}

Action onMember(const char* path, const char* parameter, int player_id)
{
    Action action(path);
    action.with(parameter, player_id).whenRefused(lookAgain);
    return action;
}

} // namespace

void GuildLogic::requestList()
{
    search({});
}

void GuildLogic::requestListByName(const std::string& name)
{
    search(name);
}

void GuildLogic::search(const std::optional<std::string>& name)
{
    searched_by.reset();
    Question action("guild/GuildList");
    if (name) action.with("search_name", *name);
    find(action, name.value_or(""));
}

void GuildLogic::requestSearch(const std::string& name, SearchType type)
{
    searched_by = type;
    find(Question("guild/OstrelGuildList").with("search_name", name).with("type", type), name);
}

void GuildLogic::searchAgain()
{
    if (searched_by)
        requestSearch(GuildData::searched.value_or(""), *searched_by);
    else
        search(GuildData::searched);
}

void GuildLogic::requestCurrGuild()
{
    Question("guild/GuildMain").whenRefused(checkMembership).send();
}

void GuildLogic::refreshCurrGuild()
{
    Question("guild/GuildMain").inBackground().send();
}

void GuildLogic::reqGuildInfo()
{
    Question("guild/GuildInfo").inBackground().send();
}

void GuildLogic::join(int guild_id, const std::string& password, Then<> joined)
{
    Action action("guild/doJoin");
    if (!password.empty()) action.with("passwd", password);
    action.with("guild_id", guild_id).whenRefused(unlessIn(joined, searchAgain)).send([joined = std::move(joined)] {
        joined();
        ui().tell(L::g("UI_GUILD_LOGIC_TEXT_SIMPLE_POPUP_JOIN_SUCCESS"));
    });
}

void GuildLogic::makeGuild(const std::string& name, const std::string& password, const std::string& intro, int price,
                           Then<> founded)
{
    Action(Setting::IS_OSTREL ? "guild/doMakeClanGuild" : "guild/doMakeGuild")
        .with("name", name)
        .with("passwd", password)
        .with("intro", intro)
        .with("price", price)
        .whenRefused(unlessIn(founded, [] {}))
        .send(std::move(founded));
}

void GuildLogic::doExit()
{
    leave("guild/doExit", "UI_GUILD_LOGIC_TEXT_SIMPLE_POPUP_DO_EXIT");
}

void GuildLogic::doBreak()
{
    leave("guild/doBreak", "UI_GUILD_LOGIC_TEXT_SIMPLE_POPUP_DO_BREAK");
}

void GuildLogic::modifyGuild(const std::string& password, const std::string& intro, const std::string& notice,
                             Then<> read)
{
    Action("guild/doModGuild")
        .with("passwd", password)
        .with("intro", intro)
        .with("notice", notice)
        .whenRefused(lookAgain)
        .send([read = std::move(read)] {
            ui().tell(L::g("UI_GUILD_LOGIC_TEXT_SIMPLE_POPUP_MODIFY_LOADED"), read);
            requestCurrGuild();
        });
}

void GuildLogic::inviteUser(const std::string& name, Then<> invited)
{
    const auto loaded = [invited = std::move(invited)](const Answer& answer) {
        if (const std::string guest = answer.text("user_name"); !guest.empty())
            ui().toast(L::g("UI_GUILD_LOGIC_TEXT_TOAST_SEND_INVITE_MSG", guest));
        invited();
        requestCurrGuild();
    };
    Action("guild/doSendInviteMsg").with("user_name", name).whenRefused(lookAgain).ifLost(Retry::IfAgreed).send(loaded);
}

void GuildLogic::getReward()
{
    Action("guild/getReward").quest("GuildDailyRewardCount").send([](const Answer& answer) {
        ui().tell(L::g("UI_GUILD_LOGIC_TEXT_SIMPLE_POPUP_GET_REWARD"), *answer.gains.all());
    });
}

void GuildLogic::doSendGift(int player_id)
{
    Action action = onMember("guild/doSendGift", "target", player_id);
    const auto ap = action.stateBefore([] { return GameData::player->ap; });
    action.send([ap] {
        ui().toast(L::g(GameData::player->ap == *ap ? "UI_GUILD_LOGIC_TEXT_TOAST_SEND_GIFT_FULL"
                                                    : "UI_GUILD_LOGIC_TEXT_TOAST_SEND_GIFT"));
    });
}

void GuildLogic::doGetGift(int player_id)
{
    Action action = onMember("guild/doGetRecv", "target", player_id);
    const auto points = action.stateBefore([] { return FriendData::playerMirrin.friend_point; });
    action.send([points] {
        ui().toast(L::g("UI_GUILD_LOGIC_TEXT_TOAST_GET_GIFT", FriendData::playerMirrin.friend_point - *points));
    });
}

void GuildLogic::doUpgrade(int player_id)
{
    onMember("guild/doUpgrade", "target_id", player_id).ifLost(Retry::UntilRefused).send();
}

void GuildLogic::doDowngrade(int player_id)
{
    onMember("guild/doDegrade", "target_id", player_id).ifLost(Retry::UntilRefused).send();
}

void GuildLogic::doExile(int player_id)
{
    onMember("guild/doExile", "target_id", player_id).ifLost(Retry::UntilRefused).send();
}

/// Makes a member the guild's master. Then reloads the guild, because several of its records have changed.
void GuildLogic::doAuth(int player_id)
{
    onMember("guild/doAuth", "target_id", player_id).ifLost(Retry::UntilRefused).send(requestCurrGuild);
}

void GuildLogic::doAuthSe(int player_id)
{
    onMember("guild/doAuthSe", "target_id", player_id).ifLost(Retry::UntilRefused).send(requestCurrGuild);
}
