#include "game/display/page/pop/CQPage.h"

#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "game/data/Conquest.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/PlayerLogic.h"

const Announce<CQPage> announced{{.key = "cq_main", .level = 6, .back_key = false, .with_chat = true}};

namespace {

/// Opens the lobby and loads its new state, because the war may be over.
void returnTo(Conquest& conquest)
{
    GameView::loadPage(conquest.traits.lobby);
    GuildWarLogic::doReloadDetail(conquest);
}

} // namespace

void CQPage::onCreated()
{
    constexpr const char* engine = "game.cq.CQ";

    if (Classes::hasClass(engine)) engine_ = std::dynamic_pointer_cast<ConquestEngine>(Classes::make(engine));
    for (const char* closed : {"notice", "btn_close"}) part<DisplayObject>(closed).visible = !engine_;
    if (engine_) add(engine_);
    exits_ = InterSwf::call_exit_cq.watch({this, &CQPage::gotoClose});
}

void CQPage::onActivated(int kind)
{
    kind_ = kind == 0 ? Conquest::OfGuilds : kind;
    if (!engine_) return;
    engine_->init();
    engine_->loadInfo(GameData::player->guild_id, kind_);
    SoundControl::playBgm("cq_bgm");
}

/// Closes this screen and opens the lobby of the conquest.
void CQPage::gotoClose()
{
    if (kind_ == Conquest::OfGuilds) returnTo(GameData::guildwar);
    if (kind_ == Conquest::OfClans) GameView::loadPage("clanwar");
    if (kind_ == Conquest::OfPlayers) returnTo(GameData::gcq3Main);
    PlayerLogic::reqPlayerInfo(); // the prize comes by mail
    InterSwf::chat_org_on.update();
    SoundControl::playBgm("bgm_town");
    Page::gotoClose();
}
