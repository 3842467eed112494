/*
 * Requests the state of the premium packs and claims their gold, working out the amount received
 * from the change in the player's `cash`.
 */
#include "game/logic/CashLogic.h"

#include "game/Config.h"
#include "game/Ui.h"
#include "game/common/SoundControl.h"
#include "game/data/GameData.h"
#include "game/data/PlayerData.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "lib/L.h"

void CashLogic::reqPremium(Then<> loaded)
{
    Question("iap/PremiumList").send(std::move(loaded));
}

void CashLogic::reqPremiumOnly()
{
    Question("iap/PremiumList").inBackground().send();
}

void CashLogic::doPremium(Tab pack, Then<> taken)
{
    // Every tab other than `Premium1` selects the second pack's key and counter, even
    // `CurrencyPacks`.
    const bool is_first = pack == Premium1;
    Action action("iap/doPremium");
    const auto before = action.stateBefore([] { return GameData::player->cash; });
    const auto loaded = [=, taken = std::move(taken)] {
        const Player& player = *GameData::player;
        // With 100 before the request and 150 now, the gain is 50.
        const int gain = player.cash - *before;
        // Without a gain, the sound and the announcement are skipped, but `taken` is still called.
        if (gain > 0) {
            SoundControl::play("get_some");
            ui().speak(treasurer, {L::g("UI_CASH_LOGIC_TEXT_SIMPLE_POPUP_PREMIUM_REWARD", gain,
                                        is_first ? player.premium : player.premium2)});
        }
        taken();
    };
    action.with("key", is_first ? Config::PREMIUM_KEY : Config::PREMIUM2_KEY).send(loaded);
}
