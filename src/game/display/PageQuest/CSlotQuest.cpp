#include "game/display/PageQuest/CSlotQuest.h"

#include <map>

#include "game/data/Advice.h"
#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Quest.h"
#include "game/display/GameView.h"
#include "game/display/PageFrame/FrameControls.h"
#include "game/display/onTap.h"
#include "game/display/page/sub/AttackPage.h"
#include "game/display/page/sub/HeroRebirthPage.h"
#include "game/display/page/sub/InventoryPage.h"
#include "game/display/page/sub/PubPage.h"
#include "game/display/page/sub/QuestPage.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/QuestLogic.h"
#include "lib/StringUtil.h"

const Announce<CSlotQuest> announced;

namespace {

/// `Quest::direct_link` of quests such as "Complete four daily quests". This link opens no page.
constexpr const char* LINK_DAILY_QUEST = "DAILY_QUEST";

using Way = std::function<void()>;

Way page(const char* key)
{
    return [key] { GameView::loadPage(key); };
}

/// Returns a function that opens a page, but only if the player has reached the level for `feature`.
Way page(const char* key, const char* feature)
{
    return [=] {
        if (GameData::levelChk(feature)) GameView::loadPage(key);
    };
}

/// Opens the hero page, and the rebirth page if a hero is ready for it.
void toRebirth()
{
    GameView::loadPage("hero");
    if (const auto hero = Advice::toBeReborn()) HeroRebirthPage::load(hero);
}

/// The pages that quests lead to. The key is a quest's condition (`cond1`) or link (`direct_link`). If the map contains
/// both, the condition decides.
const std::map<std::string, Way> ways = {
    {"HeroRrbirthCount", toRebirth},
    {"GuildReach", &FrameControls::openGuild},
    {"RANK", page("battle_arena", "arena")},
    {"DUNGEON", page("battle_dungeon", "dungeon")},
    {"BOSS", page("battle_bossraid", "boss")},
    {"TRAIN", page("train")},
    {"EQUIP_ENHANCE", page("equip")},
    {"SHOP", page("shop")},
    {"HERO", page("hero")},
    {"TAX", page("tax")},
    {"ATTACK", [] { AttackPage::load(); }},
    {"PUB", &PubPage::load},
    {"GACHA", page("gacha")},
    {"HERO_INVEN", [] { Page::open<InventoryPage>(3); }},
};

void go(const Quest& quest)
{
    if (quest.direct_link == LINK_DAILY_QUEST) return;
    const auto way = ways.contains(quest.cond1) ? ways.find(quest.cond1) : ways.find(quest.direct_link);
    if (const auto quests = Page::find<QuestPage>()) GameView::unloadPage(*quests);
    // The value of quests such as "Win battle 10 at Riverside Gate" is the section: travel there. If it isn't open yet,
    // travel to the newest section, whose battles open the next one.
    if (quest.cond1.starts_with("ClearDefence"))
        AttackData::mSelectSectionId =
            AttackData::getSection(quest.value1) ? quest.value1 : GameData::player->last_section;
    if (way != ways.end()) way->second();
}

const char* iconOf(const RewardResource& resource)
{
    return resource.type == RewardResource::Cash    ? "icon-cash"
           : resource.type == RewardResource::Medal ? "icon-medal"
                                                    : "icon-gold";
}

} // namespace

CSlotQuest::CSlotQuest(const ArtNode& art) : Clip(art)
{
    onTap(btn_go, "get_some", [this] { go(*quest_); });
    onTap(btn_acquire, "get_some", [this] { QuestLogic::checkComplete(quest_->group_id, quest_->seq); });
}

void CSlotQuest::Build(const std::shared_ptr<Quest>& quest)
{
    quest_ = quest;
    const bool is_ready = quest->seq_state == Quest::STATE_READY;
    part<TextField>("text_name").setText(quest->name);
    part<TextField>("text_desc").setText(quest->desc);
    part<TextField>("text_progress").setText(is_ready ? "" : quest->getProgressStr());
    part<Panel>("instBg").setLook(is_ready ? "row-done" : "row");
    part<DisplayObject>("instlblComplete").visible = is_ready;
    btn_go.visible = !is_ready;
    btn_acquire.visible = is_ready;
    showRewards();
}

void CSlotQuest::showRewards()
{
    CRewardQuest reward, basic;
    reward.MakeDataWithCode(quest_->reward);
    basic.MakeDataWithCode(quest_->basic_reward);
    for (std::size_t i = 0; i < instSlot.size(); ++i) {
        instSlot[i]->visible = i < reward.reward_list.size();
        if (instSlot[i]->visible) instSlot[i]->BuildOnObject(reward.reward_list[i]);
    }
    part<DisplayObject>("lbl_text_add_reward").visible = !reward.reward_list.empty();
    const auto first = basic.reward_list.empty() ? nullptr : basic.reward_list.front();
    const auto* amount = dynamic_cast<RewardResource*>(first.get());
    part<Panel>("instBasicIcon").visible = part<DisplayObject>("lbl_text_reward").visible = amount != nullptr;
    part<TextField>("text_basic_reward").setText(amount ? StringUtil::commaInt(amount->amount) : "");
    if (amount) part<Panel>("instBasicIcon").setLook(iconOf(*amount));
}
