/*
 * Lets the player fill, clear or rearrange the squad of eight places. Taps lead to popups and
 * PvpLogic, and onChanged redraws places, locks and power from GameData. Activation remembers the
 * squad, and deactivation compares it with the current one to decide whether the arena needs new
 * opponents.
 */
#include "game/display/page/sub/BattleEntryPage.h"

#include "game/common/SoundControl.h"
#include "game/data/GameData.h"
#include "game/data/PlayerData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "game/display/PageBattle/Places.h"
#include "game/display/page/sub/BattleArenaPage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/HeroSelectEntryPopup.h"
#include "game/logic/PvpLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<BattleEntryPage> announced{{.key = "battle_entry", .level = 5, .tracked_as = "배틀-출전영웅 화면"}};

namespace {

// The first four texts belong to places 5 to 8, the ones that can be locked; the last is for when
// all are open.
constexpr Places::Prospects prospects = {
    "UI_PAGE_BATTLE_ENTRY_TEXT_MSG_LEVEL_OPEN_SLOT5", "UI_PAGE_BATTLE_ENTRY_TEXT_MSG_LEVEL_OPEN_SLOT6",
    "UI_PAGE_BATTLE_ENTRY_TEXT_MSG_LEVEL_OPEN_SLOT7", "UI_PAGE_BATTLE_ENTRY_TEXT_MSG_LEVEL_OPEN_SLOT8",
    "UI_PAGE_BATTLE_ENTRY_TEXT_MSG_ALL_SLOT_OPEN"};

} // namespace

void BattleEntryPage::onCreated()
{
    instSlotHeroBundle.SetSprite(*this, TypeTooltip::HERO_CHANGE_ENTRY, [this](const std::shared_ptr<Hero>& hero) {
        Popup::open<HeroSelectEntryPopup>(instSlotHeroBundle.placeOf(hero));
    });
    // The popup counts places from 1, the buttons from 0: instEmpty[0] opens place 1.
    for (int i = 0; i < places; ++i)
        onTap(*instEmpty[i], "btn_click1", [i] { Popup::open<HeroSelectEntryPopup>(i + 1); });
    onTap(part("btn_auto"), "btn_click1", [] {
        DecidePopup::load(L::g("UI_PAGE_BATTLE_ENTRY_TEXT_DECIDE_POPUP_DO_AUTO_ENTRY"), &PvpLogic::autoSquad);
    });
    onTap(part("btn_init"), "btn_click1", [] {
        DecidePopup::load(L::g("UI_PAGE_BATTLE_ENTRY_TEXT_DECIDE_POPUP_DO_INIT_ENTRY"), &PvpLogic::clearSquad);
    });
}

void BattleEntryPage::onActivated()
{
    squad_before = GameData::player_pvp.squad();
    onChanged();
}

/// Loads new opponents for the arena if the squad has changed.
void BattleEntryPage::onDeactivated()
{
    // The arena may not exist or may not be shown, and then nothing is reloaded. A squad that was
    // changed and then restored equals squad_before, so it doesn't cause a reload either.
    const auto arena = find<BattleArenaPage>();
    if (arena && arena->shown() && GameData::player_pvp.squad() != squad_before) PvpLogic::getBattleList();
}

void BattleEntryPage::onChanged()
{
    const int open = GameData::player->squad_slot_max;
    instSlotHeroBundle.Build();
    for (std::size_t i = 0; i < instEmpty.size(); ++i)
        instEmpty[i]->visible = !instSlotHeroBundle.cells()[i]->GetHero();
    // There are locks only for places 5 to 8, so the first lock stands for place 4 + 1 = 5.
    Places::showLocks(instLock, always_open + 1, open, PlayerData::getSquadSlotUnlockLevel);
    const int taken = GameData::player_pvp.getEquipedHeroCount();
    text_desc.setText(Places::prospect(prospects, taken, open));
    text_total_power.setText(StringUtil::commaInt(GameData::player_pvp.power()));
}

/// Closes the page. If the squad is empty, first asks for confirmation.
void BattleEntryPage::gotoClose()
{
    if (GameData::player_pvp.getEquipedHeroCount() > 0) return Page::gotoClose();
    SoundControl::play("btn_click2");
    // Calls close() and not gotoClose(), which would find the squad still empty and ask again.
    // whileAlive() ties the callback to the page, since it captures this.
    DecidePopup::load(L::g("UI_PAGE_BATTLE_ENTRY_TEXT_DECIDE_POPUP_NO_HERO_SETTING"), whileAlive([this] { close(); }));
}
