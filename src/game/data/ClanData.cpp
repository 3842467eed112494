/*
 * Keeps the clans of the player and of the guild, the state of the clan war, and tables of buffs
 * and messages, all filled from answers. Clans are updated in place, whereas the war and the
 * tables are replaced as a whole.
 */
#include "game/data/ClanData.h"

#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "lib/L.h"

std::shared_ptr<Clan> ClanData::myClan, ClanData::guildClan;
ClanWarEntry ClanData::war;
// Must stay below the three definitions: variables in one file are initialised in the order of
// their definitions.
const PlayerScoped of_player(ClanData::myClan, ClanData::guildClan, ClanData::war);

namespace {

std::map<int, std::shared_ptr<BufModel>> buffs;
std::map<std::string, std::shared_ptr<ClanMsgModel>> messages;
const ServerScoped of_server(buffs, messages);

void fill(std::shared_ptr<Clan>& clan, const Element& element)
{
    // If the answer lacks the clan, the old data stays.
    if (!element) return;
    // An existing object is reused, so code that holds the pointer sees the new data.
    if (!clan) clan = std::make_shared<Clan>();
    clan->setData(element);
}

} // namespace

void ClanData::updateClanInfo(const Element& answer)
{
    fill(guildClan, answer.child("clan_guild").child("clan"));
    fill(myClan, answer.child("clan_player").child("clan"));
}

/// Replaces all fields of `war`. Fields that the answer lacks are reset, because their old values are outdated.
void ClanData::updateWar(const Element& answer)
{
    war = ClanWarEntry();
    war.setData(answer);
}

std::string ClanData::getTypeStr(int buf_type)
{
    return buf_type == ATK_BUF_ID   ? L::g("UI_POPUP_CLAN_BUF_ATK")
           : buf_type == EXP_BUF_ID ? L::g("UI_POPUP_CLAN_BUF_EXP")
                                    : "";
}

void ClanData::initModel(const Element& answer)
{
    buffs = makeMap(answer.child("clan_buf_model_list").children("clan_buf_model"), &BufModel::id);
}

std::shared_ptr<const BufModel> ClanData::getAtkBuf()
{
    return findRecord(buffs, int(ATK_BUF_ID));
}
std::shared_ptr<const BufModel> ClanData::getExpBuf()
{
    return findRecord(buffs, int(EXP_BUF_ID));
}

void ClanData::initMsgMap(const Element& answer)
{
    messages = makeMap(answer.child("clanwar_msg_model_list").children("clan_msg_model"), &ClanMsgModel::key);
}

std::string ClanData::getClanMsg(const std::string& key)
{
    const auto message = findRecord(messages, key);
    // An unknown key gives an empty text.
    return message ? message->value : "";
}
