// The part of `PlayerLogic` about rewards.

#include "game/Setting.h"
#include "game/Ui.h"
#include "game/data/Belongings.h"
#include "game/data/CReward.h"
#include "game/data/Value.h"
#include "game/logic/Action.h"
#include "game/logic/CashLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"

namespace {

/// Returns whether the player must not see Velloc, the streaming platform's currency. On iOS, a setting of the server
/// decides.
bool hidesVelloc()
{
    // On other platforms the setting isn't even read. On iOS, 0 or a negative value hides the
    // currency.
    return Setting::IS_IOS && Value::getInt("ValueVellocView") <= 0;
}

} // namespace

void PlayerLogic::reqChkLoginReward()
{
    // There is no handler, so a reward isn't announced here.
    Action("player/doChkLoginRewardChk").withoutCover().hidingRefusals().asReport().send();
}

void PlayerLogic::getEventFirstReward()
{
    Action("player/getEventFirstReward").storing({.checks_quests = false}).send([](const Answer& answer) {
        // An answer without this element isn't an error; it just brings no message.
        if (answer.child("rewarded")) ui().tell(answer.text("reward_str"), *answer.gains.all());
    });
}

void PlayerLogic::getGoldenEventReward()
{
    Action("player/getGoldenReward")
        .ifLost(Retry::UntilRefused)
        .storing({.checks_quests = false})
        .send([](const Answer& answer) { ui().toast(answer.text("reward_str")); });
}

void PlayerLogic::reqToast()
{
    Action("event/doGetToastReward").send([] {
        GameServer::renewGame();
        ui().tell(L::g("UI_PLAYER_LOGIC_TEXT_POTIONS"));
    });
}

void PlayerLogic::reqCashEvent()
{
    Action action("iap/doGetCashEvent");
    // Keeps what the player owned before the request, so that the reward can be found by
    // comparison.
    const auto before = action.stateBefore(Belongings::now);
    action.send([before] {
        CashLogic::reqPremiumOnly();
        // Compares at the moment when it is called, so it has to run after the reload. If the
        // player had 2 heroes before and has 3 then, the third is listed as a gain; called
        // earlier, it would be missing.
        const auto tell = [before] {
            ui().tell(L::g("UI_PLAYER_LOGIC_TEXT_SIMPLE_POPUP_CASH_REWARD"),
                      *Belongings::now().gainsSince(*before).all());
        };
        // The answer doesn't contain the hero who has joined the player.
        GameServer::reloadBeforeActions(tell, [tell] {
            // When the reload fails, the message still appears, with the gains known so far.
            tell();
            GameServer::renewGame(); // brings the hero as soon as the connection is back
        });
    });
}

void PlayerLogic::reqCoupon(int event_id, const std::string& number)
{
    Action("player/doCouponEvent").with("event_id", event_id).with("number", number).send([](const Answer& answer) {
        // The handler takes only a text from the answer, so the game's state is renewed
        // separately.
        GameServer::renewGame();
        if (const std::string message = answer.text("message"); !message.empty()) ui().tell(message);
    });
}

void PlayerLogic::reqVellNew()
{
    Action("ostrel/doVellocIns").asReport().send([](const Answer& answer) {
        // Where the currency is hidden, no amount is mentioned, and the daily claim follows
        // directly if there is an account. Otherwise the daily claim is handed to the message as
        // its next step.
        if (hidesVelloc()) {
            if (GameServer::hasOstrelAccount()) reqVellIng();
            return;
        }
        const int velloc = answer.integer("velloc");
        if (velloc > 0) ui().tellVelloc(L::g("UI_PLAYER_LOGIC_TEXT_VELLOC_NEW", velloc), reqVellIng);
    });
}

void PlayerLogic::reqVellIng()
{
    Action("ostrel/doVellocExe").asReport().send([](const Answer& answer) {
        // Returning here leaves isVell false, so today's amount still counts as not told.
        if (hidesVelloc() || !answer.child("velloc")) return;
        const int velloc = answer.integer("velloc");
        if (velloc > 0) ui().tellVelloc(L::g("UI_PLAYER_LOGIC_TEXT_VELLOC_TODAY", velloc));
        // An amount of 0 shows no message but counts as told. The daily update sets the flag back.
        isVell = true;
    });
}
