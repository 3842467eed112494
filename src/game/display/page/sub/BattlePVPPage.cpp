/*
 * Replays a battle that is already decided and then shows its result. load() opens the page only
 * for a replay and otherwise goes straight to the popup. On the page, the engine plays the battle,
 * and battle_end_updater leads to onBattleEnd, which shows the stored result.
 */
#include "game/display/page/sub/BattlePVPPage.h"

#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "game/display/Effect/PlayerLevelUpEffect.h"
#include "game/display/popup/main/BattleArenaResultPopup.h"
#include "game/display/popup/main/BattleDungeonResultPopup.h"
#include "game/display/popup/main/BossRaidResultPopup.h"

const Announce<BattlePVPPage> announced{{.key = "battle_pvp", .level = 6, .back_key = false}};

namespace {

constexpr const char* engine = "game.battle.BattleBase";

void showResult(const BattleResult& result)
{
    struct Popups {
        Battle::Kind kind;
        void (*won)(BattleResult);
        void (*lost)(BattleResult);
    };
    constexpr Popups popups[] = {
        {Battle::Arena, Popup::open<BattleArenaWinPopup>, Popup::open<BattleArenaLosePopup>},
        {Battle::Dungeon, Popup::open<BattleDungeonWinPopup>, Popup::open<BattleDungeonLosePopup>},
        {Battle::BossRaid, Popup::open<BossRaidWinPopup>, Popup::open<BossRaidLosePopup>}};
    // A kind that isn't in the table opens no result popup, but the level effect below is still
    // loaded.
    for (const auto& [kind, won, lost] : popups)
        if (kind == result.battle.kind) (result.is_won ? won : lost)(result);
    PlayerLevelUpEffect::load({.level = result.level});
}

} // namespace

void BattlePVPPage::load(const BattleResult& result, const Element& answer)
{
    if (result.is_replayed)
        open<BattlePVPPage>(result, answer);
    else
        showResult(result);
}

void BattlePVPPage::onCreated()
{
    end_ = InterSwf::battle_end_updater.watch({this, &BattlePVPPage::onBattleEnd});
    // engine_ stays null if the class is missing, and also if the object made isn't a
    // BattleEngine.
    if (Classes::hasClass(engine)) engine_ = std::dynamic_pointer_cast<BattleEngine>(Classes::make(engine));
    if (engine_) add(engine_);
}

void BattlePVPPage::onActivated(BattleResult result, Element answer)
{
    // Must be stored first: without an engine, onBattleEnd() runs at once and reads result_.
    result_ = std::move(result);
    if (!engine_) return onBattleEnd();
    SoundControl::playBgm("bgm_pvp");
    // The battle starts only from prepare()'s callback.
    engine_->prepare(answer, [this] { engine_->start(); });
}

void BattlePVPPage::onBattleEnd()
{
    SoundControl::stopBgm();
    showResult(result_);
}
