#include "game/display/popup/main/RewardSpecialPopup.h"

#include <algorithm>

#include "game/data/AttackData.h"
#include "game/data/model/CardReward.h"
#include "game/logic/AttackLogic.h"

const Announce<RewardSpecialPopup> announced{{.key = "reward_special"}};

void RewardSpecialPopup::onCreated()
{
    for (std::size_t box = 0; box < boxes.size(); ++box) boxes[box]->onClick([this, box] { open(box); });
    btn_more.onClick([this] { more(); });
    btn_ok.onClick([this] { close(); });
}

void RewardSpecialPopup::onActivated()
{
    const auto& left = AttackData::card_reward;
    pick = left.empty() ? 1 : std::clamp(left.begin()->first, 1, cards);
    may_open = pick == 1;
    for (int box = 0; box < cards; ++box) {
        slots[std::size_t(box)]->Clean();
        slots[std::size_t(box)]->visible = false;
        boxes[std::size_t(box)]->visible = box >= pick - 1;
    }
    showChoice(!may_open);
}

void RewardSpecialPopup::open(std::size_t box)
{
    if (!may_open) return;
    may_open = false;
    boxes[box]->visible = false;
    slots[box]->visible = true;
    if (const auto card = AttackData::card_reward.find(pick); card != AttackData::card_reward.end())
        slots[box]->BuildOnObject(card->second->reward);
    ++pick;
    showChoice(true);
}

void RewardSpecialPopup::more()
{
    const auto claimed = whileAlive([this] {
        may_open = true;
        showChoice(false);
    });
    if (pick == 2) AttackLogic::getCardReward2(claimed);
    if (pick == 3) AttackLogic::getCardReward3(claimed);
}

void RewardSpecialPopup::showChoice(bool shown)
{
    btn_more.visible = shown && pick <= cards;
    btn_ok.visible = shown;
}
