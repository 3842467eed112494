/*
 * Fills four rows of three texts, and a single winner below them, with messages from `ClanData`.
 */
#include "game/display/page/pop/ClanWarVsPage.h"

#include "game/data/ClanData.h"
#include "platform/TextField.h"

const Announce<ClanWarVsPage> announced{{.key = "clanwar_vs", .level = 5, .back_key = false}};

void ClanWarVsPage::onChanged()
{
    int row = 0;
    for (const std::string match : {"first", "sec", "third", "fourth"}) {
        ++row;
        int place = 0;
        // The key "sec_two" fills `text_2_2`: the match gives the row, the suffix the place.
        for (const char* clan : {"_one", "_two", "_three"})
            part<TextField>("text_" + std::to_string(row) + "_" + std::to_string(++place))
                .setText(ClanData::getClanMsg(match + clan));
    }
    part<TextField>("text_5_1").setText(ClanData::getClanMsg("winner"));
}
