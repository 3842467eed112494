/*
 * Runs the turning of the reward cards. `turn()` asks the server for the second and third reward,
 * `show()` reveals the answer, and `removeBack()` moves `pick` on until `showEnd()` offers the
 * button to close. The box that was tapped and the reward's number are independent: the rewards
 * come in a fixed order.
 */
#include "game/display/popup/main/RewardSpecialPopup.h"

#include <algorithm>

#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/data/model/CardReward.h"
#include "game/logic/AttackLogic.h"

const Announce<RewardSpecialPopup> announced{{.key = "reward_special"}};

void RewardSpecialPopup::onCreated()
{
    for (std::size_t box = 0; box < boxes.size(); ++box) onTap(*boxes[box], "get_some", [this, box] { turn(box); });
    onTap(btn_ok, "btn_click1", [this] { close(); });
}

void RewardSpecialPopup::onActivated()
{
    constexpr double half_a_place = 140;

    const auto& left = AttackData::card_reward;
    pick = left.empty() ? 1 : std::clamp(left.begin()->first, 1, cards);
    // If the second reward is next, `hand` moves by -140 and cards 2 and 3 are shown; if the third
    // is next, it moves by -280 and only card 3 is shown.
    hand.x = -half_a_place * (pick - 1); // centres the remaining cards
    for (int box = 0; box < cards; ++box) {
        slots[box]->Clean();
        slots[box]->visible = false;
        names[box]->setText("");
        rays[box]->visible = boxes[box]->visible = box >= pick - 1;
    }
    // Load the pictures while the cards are face down, so that a turned card isn't empty at first.
    for (const auto& [number, card] : left)
        if (card->reward) slots[std::clamp(number, 1, cards) - 1]->BuildOnObject(card->reward);
    showEnd(false);
}

void RewardSpecialPopup::turn(std::size_t box)
{
    // `card` keeps the number that was requested, whatever `pick` is when the answer arrives.
    const auto given = whileAlive([this, box, card = pick] { show(box, card); });
    const auto refused = whileAlive([this, box, card = pick] { removeBack(box, card + 1); });
    if (pick == 2)
        AttackLogic::getCardReward2(given, refused);
    else if (pick == 3)
        AttackLogic::getCardReward3(given, refused);
    else
        given(); // the player has received the first reward together with the result of the battle
}

// Builds the slot again, because a card can hold another reward than the one loaded in advance: if
// the third card is tapped first, it has to show reward 1.
void RewardSpecialPopup::show(std::size_t box, int number)
{
    slots[box]->visible = true;
    const auto card = AttackData::card_reward.find(number);
    if (card != AttackData::card_reward.end() && card->second->reward) {
        slots[box]->BuildOnObject(card->second->reward);
        names[box]->setText(nameOf(*card->second->reward));
    }
    removeBack(box, number + 1);
}

void RewardSpecialPopup::removeBack(std::size_t box, int next_pick)
{
    boxes[box]->visible = false;
    // After a refusal the slot is still hidden, so the card disappears without rays. `pick` moves
    // on all the same, so the popup can be finished.
    rays[box]->visible = slots[box]->visible;
    pick = next_pick;
    showEnd(pick > cards);
}

void RewardSpecialPopup::showEnd(bool is_over)
{
    text_hint.visible = !is_over;
    btn_ok.visible = is_over;
}

bool RewardSpecialPopup::stepBack()
{
    if (btn_ok.visible) return false;
    // Takes the first card that is still face down, just as if the player had tapped it.
    const auto closed = std::ranges::find_if(boxes, [](const Button* box) { return box->visible; });
    turn(std::size_t(closed - boxes.begin()));
    return true;
}
