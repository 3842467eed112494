#include "game/logic/AttackLogic.h"

#include "game/common/InterDevice.h"
#include "game/control/MessageControl.h"
#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/StageResult.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/data/model/CardReward.h"
#include "game/data/model/ItemModel.h"
#include "game/display/Effect/SwapInDefenceEffect.h"
#include "game/display/GameView.h"
#include "game/display/page/pop/DefencePage.h"
#include "game/display/page/sub/AttackPage.h"
#include "game/display/popup/main/AttackLosePopup.h"
#include "game/display/popup/main/AttackWinPopup.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "game/logic/Action.h"
#include "game/logic/StageEvents.h"
#include "lib/L.h"

namespace {

/// What the player had before the request: the difference is what it brought.
class Purse {
public:
    void fill(StageResult& result) const
    {
        const Player& player = *GameData::player;
        result.gold = player.gold - gold_;
        result.medal = player.medal - medal_;
        result.exp = player.exp - exp_;
    }

private:
    int gold_ = GameData::player->gold, medal_ = GameData::player->medal, exp_ = GameData::player->exp;
};

void openCurtain()
{
    if (const auto curtain = Effect::get<SwapInDefenceEffect>("in_defence")) curtain->reStart();
}

void begin(const Answer& answer, int index)
{
    openCurtain(); // a refusal must be seen, too
    if (!MessageControl::checkMessage(answer)) return;
    AttackData::in_defence_key = answer.text("did");
    GameData::update(answer);
    if (GameData::player->tutorial == 0)
        if (const auto attack = Page::findPage("attack")) GameView::unloadPage(*attack);
    DefencePage::load(AttackData::curr_section_id, index, answer.child("script"), answer.child("hero_list"));
}

void dealCards(const Element& cards)
{
    AttackData::card_reward.clear();
    for (const Element& element : cards.children("item")) {
        const auto card = std::make_shared<CardReward>();
        card->setData(element);
        AttackData::card_reward[card->idx] = card;
    }
}

StageResult resultOf(const Answer& answer, const Purse& before)
{
    StageResult result;
    if (const Element rewarded = answer.child("rewarded")) {
        result.reward = std::make_shared<CReward>();
        result.reward->procDataFromRewarded(rewarded);
    }
    GameData::update(answer);
    before.fill(result);
    result.section_id = answer.integer("section_id");
    result.stage = answer.integer("stage_idx");
    return result;
}

void showLevelUp()
{
    Player& player = *GameData::player;
    if (player.level == player.org_level) return;
    player.org_level = player.level; // later answers without the player must not show it again
    GameView::loadEffect("levelup", player.level);
}

void claim(const char* path, std::function<void()> claimed)
{
    Action(path).send([claimed = std::move(claimed)](const Answer& answer) {
        if (const Element rewarded = answer.child("rewarded")) CReward().procDataFromRewarded(rewarded);
        GameData::update(answer);
        claimed();
    });
}

} // namespace

void AttackLogic::defenceStart(int section_id, int stage)
{
    AttackData::curr_section_id = section_id;
    AttackData::curr_stage_idx = stage;
    AttackData::curr_ah_idx = 0;
    Action("defence/doDefence")
        .with("section_id", section_id)
        .with("stage_idx", stage)
        .quest("TryClearDefence")
        .quietly()
        .unchecked()
        .send([stage](const Answer& answer) { begin(answer, stage); });
}

void AttackLogic::defenceAhStart(int section_id, int mode)
{
    AttackData::curr_section_id = section_id;
    AttackData::curr_stage_idx = 0;
    AttackData::curr_ah_idx = mode;
    Action("defence/doAhDefence")
        .with("section_id", section_id)
        .with("idx", mode)
        .quietly()
        .unchecked()
        .send([mode](const Answer& answer) { begin(answer, mode); });
}

void AttackLogic::defenceEnd(int mark, const std::string& extra)
{
    const bool is_advanced = AttackData::curr_ah_idx > 0;
    Action report(is_advanced ? "defence/doAhDefenceEnd" : "defence/doDefenceEnd");
    report.with("section_id", AttackData::curr_section_id)
        .with(is_advanced ? "idx" : "stage_idx", is_advanced ? AttackData::curr_ah_idx : AttackData::curr_stage_idx)
        .with("mark", mark)
        .with("extra", extra)
        .with("did", AttackData::in_defence_key);
    if (!is_advanced) report.quest("DefenceCompleteCount");
    report.send([is_advanced, before = Purse()](const Answer& answer) {
        dealCards(answer.child("stage_card_reward"));
        StageResult result = resultOf(answer, before);
        result.is_advanced = is_advanced;
        result.stars = answer.integer("star");
        result.has_cards = !AttackData::card_reward.empty();
        if (result.stars > 0 && !is_advanced) StageEvents::cleared(result.section_id, result.stage);
        result.stars > 0 ? AttackWinPopup::load(result) : AttackLosePopup::load(result);
        showLevelUp();
    });
}

void AttackLogic::getCardReward2(std::function<void()> claimed)
{
    claim("defence/doGetStageCardReward1", std::move(claimed));
}

void AttackLogic::getCardReward3(std::function<void()> claimed)
{
    claim("defence/doGetStageCardReward2", std::move(claimed));
}

void AttackLogic::getSectionReward(int section_id, int reward)
{
    constexpr int normal_rewards = 2;

    Action(reward > normal_rewards ? "defence/doGetSectionReward2" : "defence/doGetSectionReward")
        .with("section_id", section_id)
        .with("idx", reward)
        .send([](const Answer& answer) {
            CReward rewards;
            if (const Element rewarded = answer.child("rewarded")) rewards.procDataFromRewarded(rewarded);
            std::string text;
            for (const auto& entry : rewards.reward_list)
                if (const auto* item = dynamic_cast<Item*>(entry.get()); item && item->model())
                    text = item->model()->name +
                           L::g("UI_ATTACK_LOGIC_TEXT_TOAST_MOVE_REWARD", item->count - item->org_count);
            if (!text.empty()) VolatileBPopup::load(text);
            GameData::update(answer);
            if (const auto page = Page::find<AttackPage>("attack")) page->BuildActivated();
        });
}

void AttackLogic::fastAttack(int section_id, int stage, int count, const PaidItems& potions)
{
    Action("defence/doFastAttack")
        .with("section_id", section_id)
        .with("stage_idx", stage)
        .with("count", count)
        .with("buy_count", potions)
        .send([before = Purse()](const Answer& answer) {
            StageResult result = resultOf(answer, before);
            result.is_quick = true;
            result.stars = 3;
            AttackWinPopup::load(result);
            showLevelUp();
        });
}

void AttackLogic::deploy(int section_id, const std::array<int, 8>& heroes, const std::array<int, 8>& lines,
                         std::function<void()> answered)
{
    Action request("defence/doDeploy");
    request.with("section_id", section_id);
    std::string sub_type;
    for (std::size_t place = 0; place < heroes.size(); ++place) {
        request.with("h" + std::to_string(place + 1), heroes[place]);
        sub_type += std::to_string(lines[place]);
    }
    request.with("sub_type", sub_type)
        .quest("DeployTowerCount")
        .whenRefused(answered)
        .send([answered](const Answer& answer) {
            GameData::update(answer);
            answered();
        });
}

void AttackLogic::reqSectionData(int section_id)
{
    Action("defence/SectionData").with("section_id", section_id).quietly().unchecked().send([](const Answer& answer) {
        GameData::update(answer);
    });
}
