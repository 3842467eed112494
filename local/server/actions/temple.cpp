// Summoning heroes to the temple, and hiring them. world/temple.xml has the chances.

#include <algorithm>

#include "Actions.h"
#include "Events.h"
#include "Rules.h"
#include "Tables.h"

namespace {

// Fills the temple's six places with random heroes, and lets the player hire one of them. The
// offers are stored in the fields `pub1` to `pub6` of `player_hero`, where 0 means an empty place.
// A summon takes its payment, advances a gauge, empties the places, then draws a grade and a hero
// for each. Hiring reads one of these places and empties them all, so each summon allows one hire
// at most.
constexpr int places = 6, rare_grade = 4;

std::string place(int number)
{
    return "pub" + std::to_string(number);
}

Record event()
{
    return findIn(Tables::rows("temple"), "id", 1);
}

/// Whether this is one of the heroes who come to the temple more often during the event. The event's `hero_ids` are
/// separated by commas: "107,208".
bool isFeatured(const Record& hero)
{
    // The commas around both texts make only whole ids match: ",7," isn't found in ",107,208,",
    // although "7" is part of "107".
    return ("," + event()["hero_ids"].text() + ",").find("," + hero["id"].text() + ",") != std::string::npos;
}

bool isEventOn(const World& world)
{
    return bool(Events::ofToday(world, event()));
}

/// Returns a random hero of this grade who isn't at the temple yet. During the tutorial, returns no rare hero,
/// and prefers heroes that the player doesn't own.
int heroOf(const World& world, int grade, const Record& offers)
{
    const bool is_beginner = world.the("player")["tutorial"] == 0;
    // A drawn grade of 5 becomes 3 here. This also keeps beginners out of the event branch below,
    // which needs at least `rare_grade`.
    if (is_beginner) grade = std::min(grade, rare_grade - 1);
    Records heroes = Tables::rows("HeroModelList"), strangers, chosen;
    std::erase_if(heroes, [&](const Record& hero) {
        bool is_there = false;
        for (int i = 1; i <= places; ++i) is_there = is_there || offers[place(i)].is(hero["id"]);
        return is_there || hero["grade"] != grade;
    });
    std::copy_if(heroes.begin(), heroes.end(), std::back_inserter(strangers),
                 [&](const Record& hero) { return !world.find("hero", "hero_id", hero["id"]); });
    if (is_beginner && !strangers.empty()) heroes = strangers;
    if (grade >= rare_grade && isEventOn(world)) {
        // With a `value` of 30, 30 of 100 rolls keep only the featured heroes, and the other 70
        // keep only the rest.
        const bool is_favoured = Rules::random(100) < event()["value"];
        std::copy_if(heroes.begin(), heroes.end(), std::back_inserter(chosen),
                     [&](const Record& hero) { return isFeatured(hero) == is_favoured; });
        // If the chosen group has no hero of this grade, the draw uses all the candidates instead.
        if (!chosen.empty()) heroes = chosen;
    }
    return heroes[Rules::random(int(heroes.size()))]["id"];
}

int drawGrade(const Record& summon)
{
    // The chances are parts of 1000. If `grade1` is 700 and `grade2` is 250, a roll of 800 is past
    // the first, leaves 100, and ends at grade 2. The chances of a row have to add up to 1000, or
    // a high roll would run past the last grade.
    int left = Rules::random(1000), grade = 1;
    while (left >= summon["grade" + std::to_string(grade)]) left -= summon["grade" + std::to_string(grade++)];
    return grade;
}

/// Takes a free summon if one is left today, otherwise a ticket. Friend summons can also be paid with friend points.
void paySummon(Turn& turn, const Record& counts, bool is_rare)
{
    const char *used = is_rare ? "recruit_count" : "friend_recruit_count", *ticket = is_rare ? "Recruit3" : "Recruit1";
    const Record own = turn.world.find("item", "item_id", Tables::find("ItemModelList", "key", ticket)["id"]);
    // The counter goes up for free summons only, so it stays at the limit once the player starts
    // to pay.
    if (counts[used] < Tables::value(is_rare ? "MaxRecruitFree" : "MaxFriendRecruitFree")) {
        counts[used] += 1;
    } else if (is_rare || own["count"] > 0) {
        // Rare summons have no other price, so they come here whatever the stock is. Friend
        // summons come here only with a ticket in stock, and otherwise cost friend points.
        turn.pay(ticket);
    } else {
        const Record friends = turn.the("player_mirrin");
        const int price = Tables::value("ValueReqFriendSummon");
        turn.need(friends["friend_point"] >= price, "not_enough_friend_point");
        friends["friend_point"] -= price;
    }
}

void sendAway(const Record& offers)
{
    for (int i = 1; i <= places; ++i) offers[place(i)] = 0;
}

void answerEvent(Turn& turn)
{
    turn.answer("pub_event_list", {Events::ofToday(turn.world, event())});
    turn.answer(turn.the("player_mirrin"));
}

const Actions temple{
    {"hero/pub/PubEventInfo", Actions::Question, answerEvent},
    {"hero/pub/PubEventOnly", Actions::Question, answerEvent},
    {"hero/pub/doRareSummon",
     [](Turn& turn) {
         const Record summon = findIn(Tables::rows("temple"), "type", turn.number("type"));
         // drawGrade reads the grade columns one after another, so a row without `grade6` can't be
         // used for a summon.
         turn.need(summon["grade6"].text() != "", "invalid_access");
         const Record offers = turn.the("player_hero");
         const bool is_rare = summon["type"] == 3;
         paySummon(turn, offers, is_rare);

         const std::string gauge = summon["gauge"].text();
         offers[gauge] += 1;
         // `gauge` names the player's counter, and `full` names the setting with its limit. At a
         // limit of 10, the tenth summon finds the counter at 10, resets it to 0, and gives the
         // first place the grade `certain` instead of a random one.
         const bool is_full = offers[gauge] >= Tables::value(summon["full"].text().c_str());
         if (is_full) offers[gauge] = 0;
         // heroOf skips every hero found in `offers`. The old offers must go first, or they would
         // be excluded from the new draw. The loop stores each hero before it draws the next,
         // which keeps the six different.
         sendAway(offers);
         for (int i = 1; i <= places; ++i)
             offers[place(i)] =
                 heroOf(turn.world, is_full && i == 1 ? int(summon["certain"]) : drawGrade(summon), offers);

         turn.count("HeroPubCount");
         turn.answer(offers);
         turn.answer(turn.the("player_mirrin"));
         turn.answer("rare_get", (is_rare ? 15 : 5) + (is_full ? 5 : 0));
     }},
    {"hero/pub/doHire",
     [](Turn& turn) {
         const int number = turn.number("pub_idx");
         const Record offers = turn.the("player_hero");
         // The range is checked before the field is read. After a hire the places hold 0, so a
         // repeated request is refused here.
         turn.need(number >= 1 && number <= places && offers[place(number)] > 0, "no_select_hero");
         const Record model = Tables::find("HeroModelList", "id", offers[place(number)]);
         const std::string obstacle = turn.obstacleTo(model["id"]);
         // "max_enhance_hero" is the one obstacle that doesn't prevent the hire.
         turn.need(obstacle.empty() || obstacle == "max_enhance_hero", obstacle);
         turn.give("h" + model["id"].text() + "*0");
         sendAway(offers); // the heroes who weren't hired leave the temple
         turn.count("HeroHireCount");
         // The hero is looked up after the gift, so that a newly hired hero is found too.
         turn.answer(turn.world.find("hero", "hero_id", model["id"]));
         turn.answer(offers);
         turn.answer("chkEvent", isEventOn(turn.world) && isFeatured(model));
     }},
};

} // namespace
