#include "Events.h"

#include <algorithm>
#include <cmath>

#include "Calendar.h"
#include "Language.h"
#include "Mail.h"
#include "Rivals.h"
#include "Tables.h"

namespace {

constexpr int hour = 3600, day = 24 * hour;
/// Seconds between the event's end and the letter with the reward. Battles that end in this time still bring points.
constexpr int until_letter = 10 * 60;

Record rule(const char* kind)
{
    for (const Record& row : Tables::rows("event"))
        if (row.node().name() == std::string(kind)) return row;
    return {};
}

Record event()
{
    return rule("event_defense");
}

/// Returns the current points of a simulated player. `number` is 0 for the best one. Simulated players begin the event
/// with a tenth of their final points. They collect most points early, and hardly any in the last night, when the
/// player may be asleep.
int pointsOfRival(const World& world, int number)
{
    constexpr double ahead = 0.1;

    const Record rivals = rule("rivals");
    const double left = double(world.the("event_player")["event_remain"]) / (event()["days"] * day);
    return int(rivals["best"] * std::pow(rivals["share"].real(), number) * (1 - left * left * (1 - ahead)) / 10) * 10;
}

/// Returns the player's rank in the event, or 0 if the player has no points.
int rankOf(const World& world)
{
    const int points = world.the("event_player")["point"];
    if (points <= 0) return 0;
    int rank = 1;
    while (rank <= rule("rivals")["count"] && pointsOfRival(world, rank - 1) > points) ++rank;
    return rank;
}

/// Sends the event's reward by mail if the player hasn't taken it.
void sendReward(World& world, const Record& standing)
{
    const Record won = Events::reward(world);
    if (!won || standing["status"] != 0) return;
    standing["status"] = 1;
    const std::string rank = withNumbers(event()["letter"].text(), {standing["rank"]});
    Mail::send(world, event()["name"].text(), event()["over"].text() + " " + rank, won["reward"].text());
}

void begin(const Record& standing)
{
    standing["event_id"] = event()["id"];
    for (const char* field : {"status", "point", "attack_cnt", "reward", "attack_max", "rank"}) standing[field] = 0;
    standing["event_remain"].countDown(event()["days"] * day);
    standing["next_remain"].countDown((event()["days"] + event()["rest_days"]) * day);
}

/// Starts the countdown to a new player's next gift, unless it has been started before.
void prepareGift(const Record& player)
{
    const Record gift = Events::due(player, "event_chk");
    if (gift && player["event_remain"].text().empty()) player["event_remain"].countDown(gift["hours"] * hour);
}

/// Starts the countdown to one of the gifts of every day. It ends with the day at the latest.
void startGolden(const Record& player, int number)
{
    constexpr int all_taken = -1;

    player["golden_chk"] = number;
    const Record golden = Events::due(player, "golden_chk");
    if (!golden) player["golden_chk"] = all_taken;
    player["golden_reward"] = golden["reward"];
    player["golden_remain"].countDownTo(std::min(secondsNow() + golden["minutes"] * 60, player["daily_remain"].ends()));
}

} // namespace

void Events::update(World& world)
{
    const Record standing = world.the("event_player"), player = world.the("player");
    if (standing["begun_at"].real() == 0) Calendar::stamp(standing["begun_at"]);
    standing["rank"] = rankOf(world);
    if (standing["event_remain"].secondsSinceEnd() >= until_letter) sendReward(world, standing);
    if (standing["next_remain"] == 0) begin(standing);
    prepareGift(player);
    if (player["golden_chk"] == 0 && player["tutorial"] > 0) startGolden(player, 1); // the first gift of the day
}

void Events::beginDay(World& world)
{
    const Record player = world.the("player");
    if (const Record golden = due(player, "golden_chk"); golden && player["golden_remain"].isOver())
        Mail::send(world, "Golden Hour |", "You had earned this. |", golden["reward"].text());
    player["golden_chk"] = 0;
}

Record Events::ofToday(const World& world, const Record& event)
{
    const double first_day = Calendar::at(0, 0, world.the("event_player")["begun_at"].real());
    const int passed = int(std::lround((Calendar::at(0) - first_day) / day)), days = event["days"];
    const bool comes_back = event["rest_days"] > 0;
    return (comes_back ? passed % (days + event["rest_days"]) : passed) < days ? event : Record();
}

Record Events::due(const Record& player, const char* gift)
{
    const int number = player[gift];
    return number > 0 ? findIn(Tables::rows("event"), gift, number) : Record();
}

Record Events::takeGolden(World& world)
{
    const Record player = world.the("player"), golden = due(player, "golden_chk");
    if (!golden || !player["golden_remain"].isOver()) return {};
    Mail::send(world, "Golden Hour |", "Thank you for staying! |", golden["reward"].text());
    startGolden(player, player["golden_chk"] + 1);
    return golden;
}

Record Events::at(int section_id)
{
    return event().is("section_id", section_id) ? event() : Record();
}

bool Events::runs(const World& world)
{
    return world.the("event_player")["event_remain"] > 0;
}

void Events::count(World& world, const Record& stage, int stars)
{
    world.the("event_player")["point"] += stars * (rule("points")["star"] + rule("points")["more"] * stage["idx"]);
}

void Events::write(const World& world, Reply::Element answer)
{
    Reply::Element element = answer.the("event_defense_list").add("event_defense");
    const int left = world.the("event_player")["event_remain"];
    pugi::xml_document of_this_hour;
    const Record now(of_this_hour.append_copy(event().node()));
    now["detail"] =
        left > 0 ? withNumbers(event()["detail"].text(), {(left + hour - 1) / hour}) : event()["over"].text();
    element.fill(now);
    element.set("event_remain", left);
}

void Events::writeRanking(const World& world, Reply::Element answer)
{
    constexpr int most = 100;

    const Record player = world.the("player"), standing = world.the("event_player");
    const int own = standing["rank"];
    Reply::Element list = answer.the("rank_list");
    for (int rank = 1, number = 0; rank <= most; ++rank) {
        Reply::Element row = list.add("battle_player");
        row.set("rank", rank);
        if (rank == own) {
            for (const char* field : {"id", "name", "level", "guild_name"}) row.set(field, player[field].text());
            row.set("ladder", standing["point"]);
            continue;
        }
        Rivals::all()[number].write(world, row);
        row.set("ladder", pointsOfRival(world, number++));
    }
}

Record Events::reward(const World& world)
{
    return rewardOf(world.the("event_player")["rank"]);
}

Record Events::rewardOf(int rank)
{
    return Tables::rewardFor(rank, "EventRewardModelList", "event_id", event()["id"]);
}
