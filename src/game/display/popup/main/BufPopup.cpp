/*
 * Offers two buffs and shows how many starts the guild has left. A tap closes the popup and passes
 * the buff's id to `ClanLogic`, while `onChanged` derives the buttons' state and the texts from
 * the current guild and buff data.
 */
#include "game/display/popup/main/BufPopup.h"

#include "game/data/ClanData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/Guild.h"
#include "game/logic/ClanLogic.h"

const Announce<BufPopup> announced{{.key = "clan_buf"}};

namespace {

std::string percent(double rate)
{
    // The fraction is cut off, not rounded: 0.125 gives "12%".
    return std::to_string(int(rate * 100)) + "%";
}

} // namespace

void BufPopup::onCreated()
{
    // Each handler keeps its own copy of the id, because this list is gone by the time the player
    // taps.
    for (const auto& [button, buff] : {std::pair{"btn_atk", ClanData::ATK_BUF_ID}, {"btn_exp", ClanData::EXP_BUF_ID}})
        onTap(part(button), "btn_click1", [this, buff = buff] {
            close();
            ClanLogic::doBuf(buff);
        });
}

void BufPopup::onActivated()
{
    onChanged();
}

void BufPopup::onChanged()
{
    const auto write = [this](const char* name, const std::string& text) { part<TextField>(name).setText(text); };
    const auto guild = GuildData::guild;
    const int left = guild ? guild->buf_count : 0;
    // `left > 0` has to stay first: without a guild `left` is 0, so `guild` is not dereferenced. A
    // buff that is still running disables both buttons, even with starts left.
    const bool can_start = left > 0 && guild->buf_remain.count <= 0;
    write("text_count", std::to_string(left));
    for (const char* button : {"btn_atk", "btn_exp"}) part<Button>(button).enable(can_start);
    if (const auto attack = ClanData::getAtkBuf()) {
        write("text_atk", percent(attack->atk));
        write("text_hp", percent(attack->hp));
        write("text_atk_desc", attack->desc);
    }
    if (const auto experience = ClanData::getExpBuf()) {
        write("text_exp", percent(experience->exp));
        write("text_gold", percent(experience->gold));
        write("text_exp_desc", experience->desc);
    }
}
