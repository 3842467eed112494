#include "game/logic/GameServer.h"

#include <array>
#include <cstdlib>

#include "game/Setting.h"
#include "game/Ui.h"
#include "game/common/InterDevice.h"
#include "game/common/askOnce.h"
#include "game/common/net/Comm.h"
#include "game/common/net/Session.h"
#include "game/control/MessageControl.h"
#include "game/control/SwfControl.h"
#include "game/data/AttackData.h"
#include "game/data/ClanData.h"
#include "game/data/Conquest.h"
#include "game/data/DungeonData.h"
#include "game/data/EquipData.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/GcqData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/MirrinPlayer.h"
#include "game/data/PlayerData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/PvpData.h"
#include "game/data/QuestData.h"
#include "game/data/RaidData.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/data/constant/ConstDefence3.h"
#include "game/data/model/PlayerModels.h"
#include "game/logic/Action.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/ClanLogic.h"
#include "game/logic/IapLogic.h"
#include "game/logic/LoginServer.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/QuestLogic.h"
#include "game/logic/XmlQueueLoader.h"
#include "game/main/ClientProperty.h"
#include "lib/CryptUtil.h"
#include "lib/L.h"
#include "lib/RemainCounter.h"
#include "lib/StringUtil.h"
#include "platform/App.h"
#include "platform/Json.h"
#include "platform/TimeUtil.h"

UpdaterOf<int, int> GameServer::tables_read;
Updater GameServer::refused, GameServer::login_failed;

namespace {

struct Table {
    const char* page;
    XmlQueueLoader::Reader reader;
    const char* holds = ""; ///< element that the answer must contain; empty if the game works without the table
};

constexpr Table tables[] = {
    {"model/HeroModelList", HeroData::initModel, "hero_model_list"},
    {"model/ItemModelList", ItemData::initModel, "item_model_list"},
    {"model/EquipModelList", EquipData::initModel, "equip_model_list"},
    {"model/TrainModelList", HeroData::initTrain, "train_model_list"},
    {"model/VipModelList", GameData::initVip, "vip_model_list"},
    {"model/HeroLevelModelList", HeroData::initLevelModel, "hero_level_model_list"},
    {"model/EquipLevelModelList", EquipData::initLevelModel, "equip_level_model_list"},
    {"model/SectionModelList", AttackData::initSectionModel, "section_model_list"},
    {"model/StageModelList", AttackData::initStageModel, "stage_model_list"},
    {"model/GuildModelList", GuildData::initModel},
    {"model/HeroUpgradeModelList", HeroData::initUpgrade, "hero_upgrade_model_list"},
    {"model/RuneModelList", PvpData::initRune},
    {"model/MarketPvpModelList", PvpData::initMarketPvp},
    {"model/DungeonModelList", DungeonData::initModel},
    {"model/RaidRewardModelList", RaidData::initModel},
    {"model/LeagueRewardModelList", PvpData::initModel},
    {"model/PlayerLevelModelList", PlayerData::initLevelModel},
    {"model/NpcDialogModelList", GameData::initNpcModel},
    {"model/TipModelList", GameData::initTipModel},
    {"model/GcqRewardModelList", GcqData::initModel},
    {"model/ImbueModelList", EquipData::initImbueModel},
    {"model/DefenceTower", ConstDefence3::initTower},
    {"model/DefenceShot", ConstDefence3::initShot},
    {"model/DefenceBullet", ConstDefence3::initBullet},
    {"model/DefenceSkill", ConstDefence3::initSkill},
    {"model/DefenceEnemy", ConstDefence3::initEnemy},
    {"model/MirrinRewardModelList", FriendData::initRewardModel},
    {"model/EventRewardModelList", AttackData::initModel},
    {"model/EquipSetModelList", EquipData::initEquipSetModel},
    {"model/ClanBufModelList", ClanData::initModel},
    {"model/MonsterModelList", AttackData::initMonsterModel},
};

bool is_in = false;
std::string min_version, update_link;
std::string ostrel_id, ostrel_name;

/// The player's login data from the messenger app Mirrin or the streaming platform Ostrel; empty if the player uses
/// neither.
struct Identity {
    std::string platform, user;
} identity;

const PlayerScoped of_player(is_in, ostrel_id, ostrel_name, identity);
const ServerScoped of_server(min_version, update_link);

void shutdown()
{
    InterDevice::goto_shutdown.update();
}

/// Drops all requests and the data of the last player, because another player may log in, perhaps at another server.
void forgetPlayer()
{
    Comm::reset();
    Comm::initChat(""); // the login names the addresses of the chat and the conquest server
    CQComm::initCQ("");
    PlayerScoped::forget();
}

/// Tells the player why the login has failed, then tries again.
void askAgain(const char* reason, std::function<void()> again)
{
    ui().tell(L::g(reason) + "\n" + L::g("UI_GAME_SERVER_TEXT_MSG_TRY_AGAIN"), std::move(again));
}

/// Called if the server refuses the login. Returns a logged-in player to the title screen. On the title screen itself,
/// lets the player choose another server.
void leadBack()
{
    if (is_in) return GameServer::returnToTitle();
    GameServer::refused.update();
}

/// Tells the player why the server refuses the device's login or a table. On the title screen, first drops the other
/// requests of this login: the server would refuse them, too, and the player would read the reason several times.
void tellRefusal(const Element& answer)
{
    if (!is_in) Comm::reset();
    MessageControl::checkMessage(answer, false, leadBack);
}

void showBan(const Element& answer)
{
    constexpr double last_second = 253402300799; // the end of the year 9999, shown if the ban lasts forever

    const double until = std::clamp(answer.real("ban_until"), 0.0, last_second);
    const std::string end = TimeUtil::yyyyMMdd(until) + " " + TimeUtil::HHmm(until);
    ui().tell(answer.text("ban_message") + "\n" + L::g("UI_GAME_SERVER_TEXT_MSG_BAN_UNTIL", end), shutdown);
}

/// Stores the server's settings. Returns false if the player is banned.
bool readDeviceLogin(const Element& answer)
{
    if (answer.child("ban_until")) {
        showBan(answer);
        return false;
    }
    Value::init(answer);
    const int vip_levels = Value::getInt("MaxVipLevel");
    GameData::max_vip_level = vip_levels > 0 ? vip_levels : GameData::usual_vip_levels;
    IapLogic::setIapXml(answer);
    if (answer.child("chat_url")) Comm::initChat(answer.text("chat_url"));
    if (answer.child("cq_url")) CQComm::initCQ(answer.text("cq_url"));
    min_version = answer.text("version");
    update_link = answer.text("link");
    return true;
}

Question askForDevice()
{
    const ClientProperty& prop = GameData::prop;
    Question request("auth/DeviceLogin");
    request.with("uid1", prop.uid1)
        .with("uid2", prop.uid2)
        .with("version", prop.version)
        .with("provider", prop.provider)
        .with("extra1", prop.extra1)
        .with("extra2", prop.extra2)
        .with("extra3", prop.extra3)
        .with("extra4", prop.extra4)
        .mustHold("v_list iap_list chat_url cq_url version link");
    return request;
}

/// Logs in the device. If the answer is lost, calls `lost`, or asks the player to try again if `lost` is null. `lost`
/// means that the player isn't waiting for the login: then a refusal counts as lost, too. The login needs no loading
/// cover: the action that waits for it has one, and the title screen has a progress bar.
void loginDevice(const GameServer::Callback& callback, const GameServer::Callback& lost = {})
{
    const auto again = [callback] {
        askAgain("UI_CONST_MESSAGE_TEXT_MSG_invalid_login", [=] { loginDevice(callback); });
    };
    const auto answered = [callback, lost](const Answer& answer) {
        if (MessageControl::refuses(answer)) return lost ? lost() : tellRefusal(answer);
        if (readDeviceLogin(answer)) callback();
    };
    askForDevice().causedBy(Cause::Login).withoutCover().unchecked().ifLost(lost ? lost : again).send(answered);
}

using VersionParts = std::array<std::string, 3>;

VersionParts partsOf(const std::string& version)
{
    const auto split = StringUtil::split(version, ".");
    VersionParts parts;
    std::copy_n(split.begin(), std::min(split.size(), parts.size()), parts.begin());
    return parts;
}

/// Creates the request that logs in the player and loads everything that they own.
Question askForGame()
{
    const ClientProperty& prop = GameData::prop;
    Question request("auth/UserLogin");
    request.with("uid1", prop.uid1)
        .with("uid2", prop.uid2)
        .with("provider", prop.provider)
        .mustHold("player")
        .storing({.replaces = {"hero_list", "item_list", "equip_list", "rune_list"}, .checks_quests = false});
    if (!identity.platform.empty())
        request.with("platform", identity.platform)
            .with("user_data", CryptUtil::encrypt(identity.user, prop.uid2.empty() ? prop.uid1 : prop.uid2));
    return request;
}

void login(const GameServer::Callback& callback, const Identity& player = {})
{
    identity = player;
    Question request = askForGame();
    request.causedBy(Cause::Login).withoutCover().unlessAsked().whenRefused(leadBack).ifLost([callback, player] {
        askAgain("UI_GAME_SERVER_TEXT_IMG_TEXT_NOT_CONNECT", [=] { login(callback, player); });
    });
    request.send([callback](const Answer& answer) {
        is_in = true;
        GameData::updateForStart(answer);
        InterDevice::call_google_analytics_set_userId.update(GameData::player->name);
        QuestData::reload(answer);
        QuestLogic::showQuestPop();
        InterDevice::call_toast_set_user_id.update(std::to_string(GameData::player->id));
        AttackLogic::dealCardsLeft();
        callback();
        IapLogic::checkConsume();
    });
}

/// Stores the quests from the answer to a login, and loads what the answer lacks.
void reloadRest(const Answer& answer)
{
    // Without quests in the answer, the player has none any more, or the server sends them only when the client asks.
    if (answer.child("quest"))
        QuestData::reload(answer);
    else
        QuestLogic::loadQuestList(false);
    PlayerLogic::reqTimerReset(); // for the taxes, the forge and the runes in use
}

/// Seconds that a login at Mirrin or Ostrel may take. The player may have to type a password.
constexpr double patience = 120;

std::string memberOf(const Json::Value& user, const char* name)
{
    if (!user.is_object() || !user.contains(name)) return "";
    return user[name].is_string() ? user[name].get<std::string>() : user[name].dump();
}

void offerLoginAgain(const char* reason)
{
    ui().tell(L::g(reason));
    GameServer::login_failed.update();
}

void loginOstrel(const GameServer::Callback& callback, const std::string& user)
{
    if (user.empty()) return offerLoginAgain("UI_GAME_SERVER_TEXT_LOGIN_FAILED");
    const auto values = Json::read(user);
    ostrel_id = memberOf(values, "USER_ID");
    ostrel_name = memberOf(values, "NICKNAME");
    login(callback, {"ostrel", user});
}

} // namespace

void GameServer::deviceLogin(Callback callback)
{
    forgetPlayer(); // a previous login may have left data, even if it was refused

    constexpr int branches = 3; // parallel tasks: the device's login, the tables, the modules
    const auto loading_counter = std::make_shared<RemainCounter>(std::move(callback));
    loading_counter->start(branches);
    const auto count = [loading_counter] { loading_counter->count(); };
    loginDevice(count);
    loadModels(count);
    SwfControl::init(count);
}

std::vector<std::string> GameServer::modelPages()
{
    std::vector<std::string> pages;
    for (const Table& table : tables) pages.emplace_back(table.page);
    return pages;
}

void GameServer::readModel(const std::string& wanted, const Element& answer)
{
    for (const auto& [page, reader, holds] : tables)
        if (page == wanted) reader(answer);
}

void GameServer::loadModels(Callback callback)
{
    const auto lists = std::make_shared<XmlQueueLoader>();
    for (const auto& [page, reader, holds] : tables) lists->addItem(page, reader, holds);
    const auto loaded = [callback = std::move(callback)] {
        AttackData::init();
        callback();
    };
    lists->startLoading(loaded, tellRefusal, [](int step, int total) { tables_read.update(step, total); });
}

void GameServer::renewModel(const std::string& wanted)
{
    for (const auto& [page, reader, holds] : tables)
        if (page == wanted) XmlQueueLoader::fetch(page, holds).hidingRefusals().ifLost([] {}).send(reader);
}

void GameServer::renewValues()
{
    askForDevice().withoutCover().hidingRefusals().ifLost([] {}).send(Value::init);
}

bool GameServer::checkVersion()
{
    const VersionParts own = partsOf(GameData::prop.version), minimum = partsOf(min_version);
    for (std::size_t i = 0; i < own.size(); ++i) {
        const int mine = std::atoi(own[i].c_str()), needed = std::atoi(minimum[i].c_str());
        if (mine != needed) return mine > needed;
    }
    return own == minimum;
}

void GameServer::tryUpdateLink()
{
    if (!update_link.empty()) App::openLink(update_link);
}

void GameServer::userLogin(Callback callback)
{
    login(callback);
}

void GameServer::renewGame()
{
    // Waits for its turn, because a login can end the session of an action that is still in flight.
    askForGame()
        .inBackground()
        .alone()
        .whenRefused(renewAfterFailedReload)
        .ifLost(renewAfterFailedReload)
        .send(reloadRest);
}

void GameServer::reloadBeforeActions(Callback reloaded, Callback lost)
{
    askForGame().beforeActions().withoutCover().ifLost(std::move(lost)).send([reloaded](const Answer& answer) {
        reloadRest(answer);
        reloaded();
    });
}

void GameServer::returnToTitle()
{
    is_in = false;
    ui().leaveGame(L::g("UI_GAME_SERVER_TEXT_LOGIN_FAILED"), forgetPlayer);
}

void GameServer::renewSession(std::function<void(const Belongings& owned_before)> entered, Callback lost)
{
    const auto loginPlayer = [entered = std::move(entered), lost] {
        const auto owned_before = std::make_shared<Belongings>();
        Question request = askForGame();
        if (lost) request.ifLost(lost);
        request.withoutCover();
        request.alone()
            .causedBy(Cause::Login)
            .hidingRefusals()
            .whenAnswered([owned_before] { *owned_before = Belongings::now(); })
            .whenRefused(lost ? lost : leadBack)
            .send([entered, owned_before](const Answer& answer) {
                reloadRest(answer);
                entered(*owned_before);
            });
    };
    loginDevice(loginPlayer, lost);
}

void GameServer::userLoginWithOstrel(Callback callback)
{
    ui().addLoading();
    const auto answered = [callback](const std::string& status, const std::string& value) {
        ui().removeLoading();
        if (status == "cancel") return offerLoginAgain("UI_GAME_SERVER_TEXT_LOGIN_CANCELLED");
        loginOstrel(callback, status == "success" ? value : "");
    };
    askOnce(InterDevice::call_ostrel_login, InterDevice::back_ostrel_login, patience, answered);
}

void GameServer::getInfoWithOstrel(Callback callback)
{
    constexpr const char* logged_in_elsewhere = "900";
    const auto answered = [callback](const std::string& status, const std::string& value) {
        if (status != "error") return loginOstrel(callback, value);
        if (value != logged_in_elsewhere) return loginOstrel(callback, "");
        InterDevice::call_ostrel_logout.update();
        ui().tell(L::g("UI_GAME_SERVER_TEXT_LOGIN_ELSEWHERE"), shutdown);
    };
    askOnce(InterDevice::call_ostrel_getuserinfo, InterDevice::back_ostrel_login, patience, answered);
}

void GameServer::userLoginWithMirrin(Callback callback)
{
    const auto answered = [callback](const std::string& status, const std::string& value) {
        if (is_in) return; // logged in by an earlier tap
        if (status != "success") return offerLoginAgain("UI_GAME_SERVER_TEXT_MESSENGER_LOGIN_FAILED");
        login(callback, {"mirrin", value});
        MirrinPlayer::setData(value);
    };
    askOnce(InterDevice::call_mirrin_login, InterDevice::back_mirrin_login, patience, answered);
}

void GameServer::registerName(const std::string& name, Callback registered)
{
    const auto go_on = [registered = std::move(registered)] {
        if (GameData::player->name.empty()) return;
        registered();
        if (Setting::IS_OSTREL && (!Setting::IS_IOS || hasOstrelAccount())) PlayerLogic::reqVellNew();
        LoginServer::report();
    };
    // A refusal can mean that the player already has the name: the first answer was lost, and the client has sent the
    // request again.
    Action("auth/doRegister").with("name", name).whenRefused(go_on).send(go_on);
}

void GameServer::requestSetClan(std::function<void(bool)> callback)
{
    const auto answered = [callback = std::move(callback)](const std::string& status, const std::string& value) {
        if (status == "error" || status.empty()) return callback(false);
        Action("ostrel/doUpdateData")
            .with("data", value)
            .withoutCover()
            .hidingRefusals()
            .whenRefused([callback] { callback(true); })
            .send([callback] { callback(true); });
    };
    askOnce(InterDevice::call_ostrel_setclan, InterDevice::back_ostrel_login, patience, answered);
}

const std::string& GameServer::getOstrelId()
{
    return ostrel_id;
}
const std::string& GameServer::getOstrelName()
{
    return ostrel_name;
}
bool GameServer::hasMirrinAccount()
{
    return !MirrinPlayer::user_id.empty();
}

bool GameServer::isGuest()
{
    return Setting::IS_IOS &&
           ((Setting::IS_OSTREL && !hasOstrelAccount()) || (Setting::IS_MIRRIN && !hasMirrinAccount()));
}
