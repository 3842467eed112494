/*
 * Works out which events to announce from the loaded game data. `current()` tests the conditions
 * one after another, and the order of the tests is the order of the returned list. Each entry gets
 * its title and detail from text keys that share a prefix. Two of the tests choose between
 * alternatives, so the list has at least two entries: one for new or returning players, and one
 * for double experience or logins.
 */
#include "game/display/popup/main/EventNews.h"

#include <cstdlib>
#include <sstream>

#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/EventModels.h"
#include "game/data/model/HeroModel.h"
#include "game/data/model/ItemModel.h"
#include "lib/L.h"
#include "lib/blankAfter.h"

namespace {

/// Returns whether the shop sells the rare soul at the moment. The shop sells this item only during an event.
bool soulIsSold()
{
    constexpr int soul = 90127;

    const auto model = ItemData::getModel(soul);
    return model && model->shop_type == 1;
}

std::string joined(const std::string& key, std::initializer_list<const char*> ends, const std::string& line_break = "",
                   const std::vector<std::string>& names = {})
{
    std::string all;
    for (const char* end : ends)
        all += (all.empty() || line_break.empty() ? blankAfter(all) : line_break) + L::filled(key + end, names);
    return all;
}

EventNews newsOf(const HeroModel& one, const HeroModel& other)
{
    const std::string key = "UI_EVENTBANNER_POPUP_TEXT_NEW_HERO_";
    return {EventNews::NewHeroes, L::g(key + "TITLE"),
            joined(key, {"DETAIL1", "DETAIL2", "DETAIL3", "DETAIL4"}, "", {one.name, other.name})};
}

} // namespace

std::vector<std::shared_ptr<const HeroModel>> EventNews::newHeroes()
{
    std::vector<std::shared_ptr<const HeroModel>> heroes;
    if (!GameData::hero_event) return heroes;
    std::istringstream ids(GameData::hero_event->hero_ids);
    // Ids without a hero model are skipped and don't count towards the two. If 999 is unknown,
    // "5,999,7" gives heroes 5 and 7.
    for (std::string id; heroes.size() < 2 && std::getline(ids, id, ',');)
        if (const auto hero = HeroData::getModel(std::atoi(id.c_str()))) heroes.push_back(hero);
    return heroes;
}

std::vector<EventNews> EventNews::current()
{
    const std::string standing = "UI_EVENTBANNER_POPUP_TEXT_", passing = "UI_EVENT_BANNER_POPUP_TEXT_MSG_EVENT_";
    std::vector<EventNews> news;
    const auto add = [&](Kind kind, const std::string& key, std::initializer_list<const char*> details,
                         const char* line_break = "") {
        // For the raid, `key` ends in `RAID_`, so the title is looked up under
        // `UI_EVENTBANNER_POPUP_TEXT_RAID_TITLE` and the details under the same prefix with
        // `DETAIL1` and `DETAIL2`.
        news.push_back({kind, L::g(key + "TITLE"), joined(key, details, line_break)});
    };
    if (GameData::player->event_chk > 0) // the player hasn't taken all gifts for new players
        add(NewPlayers, standing + "NEW_USER_", {"DETAIL1", "DETAIL2", "DETAIL3", "DETAIL4"});
    else
        add(ReturningPlayers, standing + "ORI_USER_", {"DETAIL1", "DETAIL2", "DETAIL3"});
    const auto heroes = newHeroes();
    // The text names two heroes, so a single known hero isn't announced here. In that case the
    // temple's entry below can appear instead, if its list isn't empty.
    if (heroes.size() == 2) news.push_back(newsOf(*heroes[0], *heroes[1]));
    if (GameData::raid_event) add(Raid, standing + "RAID_", {"DETAIL1", "DETAIL2"});
    if (soulIsSold()) add(Soul, passing + "SOUL_", {"DETAIL1", "DETAIL2"}, "<br/>");
    if (heroes.size() < 2 && !HeroData::pub_event_list.empty()) add(Temple, passing + "PUB_", {"DETAIL"});
    if (GameData::double_event.running())
        add(DoubleExp, passing + "DOUBLE_", {"DETAIL"});
    else
        add(Login, passing + "LOGIN_", {"DETAIL1", "DETAIL2", "DETAIL3", "DETAIL4", "DETAIL5"}, "<br/>");
    return news;
}
