/*
 * Decides from the type and text of an answer's `message` element whether the server has refused a
 * request, and tells the player. `checkMessage()` returns true if there is no refusal. Otherwise
 * it picks an offer, a speech, a plain message or silence, and returns false.
 */
#include "game/control/MessageControl.h"

#include "game/Ui.h"
#include "game/common/InterDevice.h"
#include "game/data/constant/ConstMessage.h"

namespace {

constexpr int refusal = 2, special = 3, session = 4;
constexpr int guide_hero = 386; ///< the hero who speaks to the player

} // namespace

bool MessageControl::refuses(const Element& answer)
{
    const Element message = answer.child("message");
    return message && xml::integer(message.attribute("type")) >= refusal;
}

bool MessageControl::endsSession(const Element& answer)
{
    const Element message = answer.child("message");
    return message && xml::integer(message.attribute("type")) == session && message.text() == "invalid_session";
}

bool MessageControl::checkMessage(const Element& answer, bool silent, std::function<void()> closed)
{
    if (!refuses(answer)) return true;

    const Element message = answer.child("message");
    const int type = xml::integer(message.attribute("type"));
    const std::string code = message.text(), text = ConstMessage::getMessage(code);
    // These two codes are shown even if `silent` is set. Other codes of this type fall through to
    // the plain message.
    if (type == special && code == "not_enough_cash")
        ui().offerGold(text);
    else if (type == special && code == "raid_battle_count_reach_max")
        ui().speak(guide_hero, {text});
    else if (!silent && !endsSession(answer)) {
        // The server refuses all further actions until the game is started again.
        if (code == "played_elsewhere") closed = [] { InterDevice::goto_shutdown.update(); };
        // The message takes over `closed`, so returning here keeps it from being called below as
        // well.
        ui().tell(text, std::move(closed));
        return false;
    }
    // Nothing above has taken `closed` in this case, so it runs at once, also after a silent
    // refusal or an expired session.
    if (closed) closed();
    return false;
}
