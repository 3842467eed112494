// The battles of the campaign. The record `battle` describes the current battle. The client reports its result.

#include <algorithm>
#include <array>
#include <functional>
#include <stdexcept>

#include "Actions.h"
#include "Campaign.h"
#include "Events.h"
#include "Guilds.h"
#include "Quests.h"
#include "Rules.h"
#include "Stages.h"
#include "Tables.h"

namespace {

int stars(const Record& section, int from, int to)
{
    const std::string digits = section["stage_reward"].text();
    int sum = 0;
    for (int stage = from; stage <= std::min(to, int(digits.size())); ++stage) sum += digits[stage - 1] - '0';
    return sum;
}

void setDigit(const Record& record, const char* field, int place, int digit)
{
    std::string digits = record[field].text();
    digits.resize(std::max(digits.size(), std::size_t(place)), '0');
    char& old = digits[place - 1];
    old = std::max(old, char('0' + digit));
    record[field] = digits;
}

/// Whether a stage is open: the previous one must be won. Elite stages also need all stars of the normal ones.
bool isOpen(const Record& section, int stage)
{
    if (stage > normal_battles && stars(section, 1, normal_battles) < stars_for_elite) return false;
    return stage == 1 || stars(section, stage - 1, stage - 1) > 0;
}

Record stageOf(const Turn& turn, int type, int idx)
{
    const Record stage =
        Tables::find("StageModelList", "section_id", turn.number("section_id"), "type", type, "idx", idx);
    turn.need(bool(stage), "invalid_stage");
    return stage;
}

void begin(Turn& turn, const Record& stage)
{
    const Record battle = turn.the("battle");
    battle["did"] = std::to_string(Rules::random(1'000'000'000));
    battle["section_id"] = stage["section_id"];
    battle["type"] = stage["type"];
    battle["idx"] = stage["idx"];
    turn.answer("did", battle["did"].text());
    turn.answer("script", Campaign::script(stage, turn.world));
    turn.need(Campaign::addHeroes(turn.answer(), turn.world, stage["section_id"]), "hero_not_deploy");
}

/// Ends the battle that the client reports, and returns its stage. Refuses a second report of the same battle.
Record finish(Turn& turn, int type, int idx)
{
    const Record battle = turn.the("battle");
    turn.need(!battle["did"].text().empty() && battle["did"].text() == turn.text("did"), "invalid_access");
    turn.need(battle.is("type", type, "idx", idx, "section_id", turn.number("section_id")), "invalid_stage");
    battle["did"] = "";
    return stageOf(turn, type, idx);
}

std::string codeOf(char letter, int amount)
{
    return std::string(1, letter) + "0*" + std::to_string(amount);
}

/// Gives silver (the field `gold`), medals and experience. The heroes on the section's towers gain experience, too.
void pay(Turn& turn, const Record& stage, int times = 1)
{
    const auto gained = [&](const char* what) { return Rules::withBonuses(turn.world, what, stage[what] * times); };
    const int exp = gained("exp");
    turn.give(codeOf('g', gained("gold")) + " " + codeOf('m', gained("medal")) + " " + codeOf('x', exp));
    const Record section = turn.the("section");
    for (const std::string place : {"h1", "h2", "h3", "h4", "h5", "h6", "h7", "h8"})
        if (const Record hero = turn.world.find("hero", "hero_id", section[place])) {
            hero["exp"] += exp;
            turn.answer().the("hero_list").add(hero);
        }
}

/// Returns a reward, chosen at random from those that the stage displays.
std::string findOf(const Record& stage)
{
    return Rules::oneOf(stage["display_reward"].text());
}

/// Returns three random reward cards of different kinds. Beginners get no pieces of heroes or equipment, which would
/// disturb the tutorial.
std::vector<std::string> drawCards(bool is_beginner)
{
    Records cards = Tables::rows("cards");
    if (is_beginner) std::erase_if(cards, [](const Record& card) { return !card.is("common", "yes"); });
    std::vector<std::string> drawn;
    while (drawn.size() < 3) {
        int all = 0;
        for (const Record& card : cards) all += card["chance"];
        int left = Rules::random(all);
        const auto card = std::ranges::find_if(cards, [&](const Record& it) { return (left -= it["chance"]) < 0; });
        drawn.push_back(Rules::oneOf((*card)["one_of"].text()));
        cards.erase(card);
    }
    return drawn;
}

/// Draws three reward cards. The player gets the first one immediately, and the others by claiming them.
void dealCards(Turn& turn)
{
    const Record hand = turn.the("cards");
    const auto drawn = drawCards(turn.the("player")["tutorial"] == 0);
    for (std::size_t i = 0; i < drawn.size(); ++i) hand["card" + std::to_string(i + 1)] = drawn[i];
    Campaign::writeCards(turn.answer(), turn.world);
    turn.give(hand["card1"].text());
    hand["card1"] = "";
}

void claimCard(Turn& turn, const char* card)
{
    const Record hand = turn.the("cards");
    turn.need(!hand[card].text().empty(), "no_reward");
    turn.give(hand[card].text());
    hand[card] = "";
}

/// Opens the next section if this was the last normal stage of the newest section.
void openNextSection(Turn& turn, const Record& stage)
{
    const Record player = turn.the("player");
    const int next = stage["section_id"] + 1;
    if (stage["idx"] < normal_battles || player["last_section"] != int(stage["section_id"])) return;
    if (Tables::find("SectionModelList", "id", next)) player["last_section"] = next;
}

/// Answers with the result of a battle, gives its rewards, and returns whether it was won.
bool judge(Turn& turn, const Record& stage, const char* number)
{
    const int won = std::clamp(turn.number("mark"), 0, most_stars);
    turn.answer("section_id", stage["section_id"]);
    turn.answer(number, stage["idx"]);
    turn.answer("star", won);
    Campaign::countDefeats(turn.world, stage, won > 0);
    if (won == 0) return false;
    pay(turn, stage);
    turn.give(findOf(stage));
    return true;
}

/// Stores the player's best number of stars in a battle. The first victory with three stars also brings reward cards.
void keepStars(Turn& turn, const char* results, int idx)
{
    const Record section = turn.the("section");
    const std::string before = section[results].text();
    const bool was_best = int(before.size()) >= idx && before[idx - 1] - '0' >= most_stars;
    const int won = std::min(turn.number("mark"), most_stars);
    if (won == most_stars && !was_best) dealCards(turn);
    setDigit(section, results, idx, won);
}

void countForEvent(Turn& turn, const Record& stage, int won)
{
    if (!Events::at(stage["section_id"])) return;
    Events::count(turn.world, stage, won);
    turn.answer(turn.the("event_player"));
}

/// Returns the event in this section, or an empty record if there is none. Refuses the request if the event is over.
Record eventAt(const Turn& turn)
{
    const Record event = Events::at(turn.number("section_id"));
    turn.need(!event || Events::runs(turn.world), "no_event_cond");
    return event;
}

/// Returns the action points that a battle costs. `event` is the event in its section, if there is one.
int pointsFor(const Record& event)
{
    return event ? event["use_ap"] : Tables::value("ValueAttakAP");
}

/// Gives the rewards of several victories without battles. The player must have won the stage with three stars before.
/// Calls `pay_for` to take the price.
void clearAgain(Turn& turn, const std::function<void(int count)>& pay_for)
{
    const Record section = turn.the("section");
    const int count = turn.amount(), idx = turn.number("stage_idx");
    const Record stage = stageOf(turn, normal, idx);
    turn.need(stars(section, idx, idx) == most_stars, "invalid_stage");
    pay_for(count);
    pay(turn, stage, count);
    Guilds::contribute(turn.world, count * pointsFor(Events::at(stage["section_id"])));
    Quests::count(turn.world, "DefenceCompleteCount", turn.answer(), count);
    countForEvent(turn, stage, count * most_stars);
    for (int i = 0; i < count; ++i) turn.give(findOf(stage));
    turn.answer("section_id", stage["section_id"]);
    turn.answer("stage_idx", idx);
    turn.answer(section);
}

/// Takes the action points for `count` quick battles. Each missing point costs a potion. The number of quick battles
/// per day or event is limited.
void payPoints(Turn& turn, int count)
{
    const Record player = turn.the("player"), event = eventAt(turn);
    const int most =
        event ? event["fast_attack_max"] : Tables::find("VipModelList", "level", player["vip"])["fast_attack_max"];
    Record::Field used = event ? turn.the("event_player")["attack_cnt"] : player["fast_attack"];
    turn.need(used + count <= most, "max_fast_attack");
    const int cost = count * pointsFor(event);
    const int points = std::min(cost, int(player["ap"]));
    player["ap"] -= points;
    if (cost > points) turn.pay("ApPotion", cost - points);
    used += count;
}

/// Gives one of the section's rewards for collected stars. The rewards have to be taken in order.
void rewardStars(Turn& turn, const char* taken, int first)
{
    const Record section = turn.the("section");
    const int idx = turn.number("idx"), last = section[taken];
    turn.need(idx == (last == 0 ? first : last + 1) && idx <= first + 1, "already_get_reward");
    const Record model = Tables::find("SectionModelList", "id", section["section_id"]);
    const std::string reward = "reward" + std::to_string(idx);
    turn.need(stars(section, 1, battles_of_section) >= model[reward + "_req_count"], "no_reward_cond");
    section[taken] = idx;
    turn.give(model[reward].text());
    turn.answer(section);
}

const Actions defence{
    {"defence/doDefence",
     [](Turn& turn) {
         const Record stage = stageOf(turn, normal, turn.number("stage_idx"));
         const Record event = eventAt(turn);
         turn.need(isOpen(turn.the("section"), stage["idx"]), "invalid_section_stage");
         Campaign::pay(turn, pointsFor(event), event ? event["use_potion"] : 1);
         turn.count("TryClearDefence");
         begin(turn, stage);
     }},
    {"defence/doDefenceEnd",
     [](Turn& turn) {
         const Record stage = finish(turn, normal, turn.number("stage_idx")), section = turn.the("section");
         // A defeat also advances quests, except during the tutorial. (`tutorial` is 0 until the tutorial is over.)
         if (turn.number("mark") > 0 || turn.the("player")["tutorial"] > 0) turn.count("DefenceCompleteCount");
         if (judge(turn, stage, "stage_idx")) {
             keepStars(turn, "stage_reward", stage["idx"]);
             openNextSection(turn, stage);
             countForEvent(turn, stage, std::min(turn.number("mark"), most_stars));
         }
         turn.answer(section);
     }},
    {"defence/doAhDefence",
     [](Turn& turn) {
         const Record stage = stageOf(turn, advanced, turn.number("idx")), section = turn.the("section");
         const std::string cleared = section["ah_progress"].text();
         const int idx = stage["idx"];
         turn.need(stars(section, 1, battles_of_section) >= stars_for_advanced, "no_cond_ah_defence");
         turn.need(idx == 1 || cleared.substr(std::size_t(idx - 2), 1) > "0", "no_cond_ah_defence");
         Campaign::pay(turn, Tables::value("ValueAttackAhAp"), 2);
         begin(turn, stage);
     }},
    {"defence/doAhDefenceEnd",
     [](Turn& turn) {
         const Record stage = finish(turn, advanced, turn.number("idx")), section = turn.the("section");
         Quests::count(turn.world, "DefenceCompleteCount", turn.answer());
         if (judge(turn, stage, "stage_idx")) keepStars(turn, "ah_progress", stage["idx"]);
         turn.answer(section);
     }},
    {"defence/doGetStageCardReward1", [](Turn& turn) { claimCard(turn, "card2"); }},
    {"defence/doGetStageCardReward2", [](Turn& turn) { claimCard(turn, "card3"); }},
    {"defence/doFastAttack", [](Turn& turn) { clearAgain(turn, [&turn](int count) { payPoints(turn, count); }); }},
    {"defence/doFastDefence",
     [](Turn& turn) { clearAgain(turn, [&turn](int count) { turn.pay("FastDefenceTicket", count); }); }},
    {"defence/doGetSectionReward", [](Turn& turn) { rewardStars(turn, "get_reward", 1); }},
    {"defence/doGetSectionReward2", [](Turn& turn) { rewardStars(turn, "get_reward2", 3); }},
};

} // namespace
