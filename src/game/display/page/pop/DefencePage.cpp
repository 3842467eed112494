/*
 * Runs a campaign battle from its data to its result. The engine is created once and reused:
 * `onActivated()` prepares it for a battle, `realStart()` starts it, and its result signal leads
 * to `onDefenceEnd()`. The first battle starts at once, while the others wait until `realStart()`
 * is called from outside. The back key, the device's signals and a window switch during loading
 * pause the battle through `inter_pausePopup`.
 */
#include "game/display/page/pop/DefencePage.h"

#include "game/common/InterDefence.h"
#include "game/common/InterDevice.h"
#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/constant/ConstDefence3.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/BgPage.h"
#include "game/display/page/top/FramePage.h"
#include "game/display/popup/main/AttackLosePopup.h"
#include "game/display/popup/main/AttackWinPopup.h"
#include "game/logic/AttackLogic.h"

namespace {

const Announce<DefencePage> announced{{.key = "defence",
                                       .level = 6,
                                       .back_key = false,
                                       .always_open = true,
                                       .tracked_as = "디펜스 화면",
                                       .tracked_twice = true}};

/// During the tutorial, returns the script of explanations for one of the first battles. Otherwise returns an empty
/// element.
Element scenarioOf(const Battle& battle)
{
    // Battle 1 uses `TUTORIAL_SCENARIO2` and battle 5 uses `TUTORIAL_SCENARIO6`, because
    // `TUTORIAL_SCENARIO` belongs to the very first battle. Hence the index is the number minus
    // one, and numbers above 5 have no script.
    static const StoredElement* const scenarios[] = {
        &ConstDefence3::TUTORIAL_SCENARIO2, &ConstDefence3::TUTORIAL_SCENARIO3, &ConstDefence3::TUTORIAL_SCENARIO4,
        &ConstDefence3::TUTORIAL_SCENARIO5, &ConstDefence3::TUTORIAL_SCENARIO6};
    if (TutorialLogic::type != "defence" || battle.number < 1 || battle.number > int(std::size(scenarios))) return {};
    return scenarios[battle.number - 1]->read();
}

void showResult(const BattleResult& result)
{
    if (result.is_won)
        Popup::open<AttackWinPopup>(result);
    else
        Popup::open<AttackLosePopup>(result);
}

} // namespace

void DefencePage::onCreated()
{
    result_ = InterSwf::defence_result_updater.watch(
        [this](int mark, const std::string& extra) { onDefenceEnd(mark, extra); });
    // The watchers stay registered while the page is closed, so the pause menu may open only if
    // the page is shown.
    const auto pause = [this] {
        if (shown()) InterDefence::inter_pausePopup.update();
    };
    away_ = InterDevice::on_deactivate.watch(pause);
    unattended_ = InterDevice::on_unattended.watch(pause);
    base = std::dynamic_pointer_cast<DefenceEngine>(Classes::make("game.play3.Play3Base"));
    base->create(ConstDefence3::TOWER_MODEL_XML.read(), ConstDefence3::SHOT_MODEL_XML.read(),
                 ConstDefence3::BULLET_MODEL_XML.read(), ConstDefence3::SKILL_MODEL_XML.read(),
                 ConstDefence3::ENEMY_MODEL_XML.read());
    add(base);
}

void DefencePage::onActivated(Battle battle, Element script, Element heroes)
{
    battle_ = std::move(battle);
    if (battle_.kind == Battle::First) {
        base->prepare(GameData::player->id, ConstDefence3::TUTORIAL_MAP.read(), ConstDefence3::TUTORIAL_SPAWN.read(),
                      ConstDefence3::TUTORIAL_SCENARIO.read(), ConstDefence3::TUTORIAL_HERO.read());
        return realStart();
    }
    const auto section = AttackData::getSectionModel(battle_.place);
    // Advanced battle 3 is passed with mode 3, but battle 3 of the kind `Stage` with mode 0.
    const int mode = battle_.kind == Battle::Advanced ? battle_.number : 0;
    base->setHeader(section->area_id, section->id, battle_.number, mode, section->name);
    base->prepare(GameData::player->id, section->map_xml.read(), script, scenarioOf(battle_), heroes);
}

bool DefencePage::stepBack()
{
    InterDefence::inter_pausePopup.update();
    return true;
}

void DefencePage::realStart()
{
    base->start();
    SoundControl::playBgm("bgm_defence");
    // If the player has switched to another window while the battle was loading, pause the battle immediately.
    if (InterDevice::is_away) InterDefence::inter_pausePopup.update();
}

void DefencePage::onDefenceEnd(int mark, const std::string& extra)
{
    SoundControl::playBgm("bgm_town");
    base->stop();
    // `back_to` is empty, so closing opens no other page. After the first battle, the code below
    // therefore opens the background and the frame itself.
    close();
    if (battle_.kind == Battle::First) {
        Page::open<BgPage>();
        Page::open<FramePage>();
    } else {
        // Passes `showResult` along as the callback that picks the popup for a win or a loss.
        AttackLogic::defenceEnd(battle_, mark, extra, showResult);
    }
}
