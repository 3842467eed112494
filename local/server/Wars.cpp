#include "Wars.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <numeric>
#include <sstream>

#include "Guilds.h"
#include "Rivals.h"
#include "Rules.h"
#include "Strength.h"
#include "Tables.h"
#include "conquest/News.h"

using namespace conquest;

namespace {

static_assert(Wars::players == seats);
constexpr int each = seats / banners, gathers_for = 12, starts_after = 20; ///< seconds: lobbies ask every ten
constexpr double kept_for = 24 * 3600;

// Armies

/// The five strongest, with a quarter of what their cards show: so do clients hand them over.
std::string armyOf(std::vector<Soldier> all)
{
    constexpr int share = 4;
    const auto might = [](const Soldier& one) { return one.atk * one.hp; };
    std::ranges::stable_sort(all, std::greater(), might);
    all.resize(std::min<std::size_t>(all.size(), heroes_each));
    std::string text;
    for (const Soldier& one : all)
        text += (text.empty() ? "" : " ") + std::to_string(one.id) + " " + std::to_string(int(one.atk) / share) + " " +
                std::to_string(int(one.hp) / share);
    return text;
}

std::string armyOf(const Rival& rival)
{
    std::vector<Soldier> all;
    for (const Fighter& fighter : rival.squad.fighters) all.push_back({fighter.hero_id, fighter.atk, fighter.hp});
    return armyOf(std::move(all));
}

std::string armyOf(const World& world)
{
    std::vector<Soldier> all;
    for (const Record& hero : world.all("hero"))
        all.push_back(
            {hero["hero_id"], double(Strength::of(world, hero, "atk")), double(Strength::of(world, hero, "hp"))});
    return armyOf(std::move(all));
}

std::vector<Soldier> readArmy(const std::string& text)
{
    std::istringstream words(text);
    std::vector<Soldier> army;
    for (Soldier soldier; words >> soldier.id >> soldier.atk >> soldier.hp;) army.push_back(soldier);
    return army;
}

double mightOf(const std::string& army)
{
    double sum = 0;
    for (const Soldier& soldier : readArmy(army)) sum += std::sqrt(soldier.atk * soldier.hp);
    return sum;
}

/// He is asked often, and never changes.
double mightOf(const Rival& rival)
{
    static std::map<int, double> known;
    const auto [found, is_new] = known.try_emplace(rival.id);
    if (is_new) found->second = mightOf(armyOf(rival));
    return found->second;
}

// Who is who

int idOf(const World& world)
{
    return world.the("player")["id"];
}

/// The guild or clan that he fights for; 0: for none.
int sideOf(const World& world, int kind)
{
    constexpr int own_clan = 1;
    return kind == Wars::OfGuilds ? world.the("player")["guild_id"] : kind == Wars::OfClans ? own_clan : 0;
}

Records sidesOf(const Record& war)
{
    Records sides = World::common().all("war_side");
    std::erase_if(sides, [&](const Record& side) { return !side["war"].is(war["id"]); });
    std::ranges::stable_sort(sides, {}, [](const Record& side) { return int(side["banner"]); });
    return sides;
}

Records seatsOf(const Record& war)
{
    Records seats = World::common().all("war_seat");
    std::erase_if(seats, [&](const Record& seat) { return !seat["war"].is(war["id"]); });
    std::ranges::stable_sort(seats, {}, [](const Record& seat) { return int(seat["seat"]); });
    return seats;
}

void seat(const Record& place, const Rival& rival)
{
    place["player"] = 0;
    place["rival"] = rival.id;
    place["name"] = rival.name;
    place["level"] = rival.level;
    place["army"] = armyOf(rival);
}

void seat(const Record& place, const World& world)
{
    place["player"] = idOf(world);
    for (const char* field : {"name", "level"}) place[field] = world.the("player")[field];
}

// Gathering

/// So many of these people whose strength is nearest to that, and who aren't in this war yet.
std::vector<const Rival*> nearest(std::vector<const Rival*> people, double might, std::size_t count,
                                  const Records& taken)
{
    std::erase_if(people, [&](const Rival* one) { return bool(findIn(taken, "rival", one->id)); });
    std::ranges::stable_sort(people, {}, [&](const Rival* one) { return std::abs(mightOf(*one) - might); });
    people.resize(std::min(people.size(), count));
    return people;
}

/// One of the nearest; null when there is nobody.
const Rival* choose(const std::vector<const Rival*>& people, double might, const Records& taken)
{
    constexpr std::size_t choice = 3;
    const auto fitting = nearest(people, might, choice, taken);
    return fitting.empty() ? nullptr : fitting[std::size_t(Rules::random(int(fitting.size())))];
}

std::vector<const Rival*> everybody()
{
    std::vector<const Rival*> all;
    for (const Rival& rival : Rivals::all()) all.push_back(&rival);
    return all;
}

/// Seats them under a banner; where there are too few, friends help out.
void fill(const Record& war, int banner, const std::vector<const Rival*>& people, double might)
{
    Records places = seatsOf(war);
    std::erase_if(places, [&](const Record& place) { return place["seat"] / each != banner; });
    for (const Record& place : places) place["rival"] = 0;
    for (const Record& place : places) {
        const Rival* chosen = choose(people, might, seatsOf(war));
        seat(place, chosen ? *chosen : *choose(everybody(), might, seatsOf(war)));
    }
}

std::vector<const Rival*> membersOf(const std::string& guild)
{
    std::vector<const Rival*> members = everybody();
    std::erase_if(members, [&](const Rival* one) { return one->guild_name != guild; });
    return members;
}

std::vector<const Rival*> membersOfOwn(const World& world)
{
    std::vector<const Rival*> members;
    for (const Record& member : world.all("guild_member")) members.push_back(&Rivals::find(member["player_id"]));
    return members;
}

/// A guild or clan that isn't in this war yet.
void inviteSide(const Record& war, const Record& side, double might)
{
    const Records taken = sidesOf(war);
    const auto invite = [&](const Record& who) {
        for (const char* field : {"id", "name", "grade"}) side[field] = who[field];
    };
    side["player"] = 0;
    if (war["kind"] == Wars::OfClans) {
        Records clans = Tables::rows("clans");
        std::erase_if(clans,
                      [&](const Record& clan) { return clan["ladder"] == 0 || findIn(taken, "id", clan["id"]); });
        invite(clans[std::size_t(Rules::random(int(clans.size())))]);
        return fill(war, side["banner"], everybody(), might);
    }
    Guilds::visitAll([&](Records guilds) {
        constexpr std::size_t choice = 6;
        const auto distance = [&](const Record& guild) {
            double sum = 0;
            for (const Rival* one : nearest(membersOf(guild["name"].text()), might, each, {}))
                sum += std::abs(mightOf(*one) - might);
            return sum;
        };
        std::erase_if(guilds, [&](const Record& guild) {
            return guild["cur_member"] < each || findIn(taken, "id", guild["id"]);
        });
        std::ranges::stable_sort(guilds, {}, distance);
        invite(guilds[std::size_t(Rules::random(int(std::min(choice, guilds.size()))))]);
    });
    fill(war, side["banner"], membersOf(side["name"].text()), might);
}

Record begin(const World& world, int kind)
{
    constexpr double between = 1.2, between_sides = 4;
    int last = 0;
    for (const Record& known : World::common().all("war")) last = std::max(last, int(known["id"]));
    const Records lands = [] {
        Records rows = Tables::rows("conquest");
        std::erase_if(rows, [](const Record& row) { return row["plan"].text().empty(); });
        return rows;
    }();
    const Record war = World::common().add("war");
    war["id"] = last + 1;
    war["kind"] = kind;
    war["land"] = lands[std::size_t(Rules::random(int(lands.size())))]["id"];
    war["seed"] = Rules::random(1'000'000);
    war["gathers"].countDown(gathers_for);
    war["starts"].countDown(gathers_for + starts_after);
    const double might = mightOf(armyOf(world));
    const int first = Rules::random(banners); // each home is as likely
    for (int i = 0; i < seats; ++i) {
        const Record place = World::common().add("war_seat");
        place["war"] = war["id"];
        place["seat"] = i;
        place["comes"] = std::to_string((i + 1) * between);
    }
    for (int i = 0; i < banners; ++i) {
        const Record side = World::common().add("war_side");
        side["war"] = war["id"];
        side["banner"] = (first + i) % banners;
        side["comes"] = std::to_string(i * between_sides);
        if (kind == Wars::OfPlayers)
            fill(war, side["banner"], everybody(), might);
        else
            inviteSide(war, side, might);
    }
    return war;
}

/// Who has not come yet makes room.
Record lastOf(Records waiting)
{
    std::erase_if(waiting, [](const Record& one) { return one["player"] > 0; });
    const auto last = std::ranges::max_element(waiting, {}, [](const Record& one) { return one["comes"].real(); });
    return last == waiting.end() ? Record() : *last;
}

void takeSeat(const World& world, const Record& place)
{
    seat(place, world);
    place["army"] = armyOf(world);
    place["comes"] = 0;
}

/// Brings the player's guild or clan along, with him.
void takeSide(const World& world, const Record& war, const Record& side, int kind)
{
    const Record own = kind == Wars::OfGuilds ? Guilds::own(world) : Tables::find("clans", "id", sideOf(world, kind));
    for (const char* field : {"id", "name", "grade"}) side[field] = own[field];
    side["player"] = idOf(world);
    side["comes"] = 0;
    fill(war, side["banner"], kind == Wars::OfGuilds ? membersOfOwn(world) : everybody(), mightOf(armyOf(world)));
    takeSeat(world, findIn(seatsOf(war), "seat", side["banner"] * each));
}

/// Those who are nearly equal come under different banners: strongest first, each to the weakest banner that has room.
void deal(const Record& war)
{
    war["is_dealt"] = 1;
    if (war["kind"] != Wars::OfPlayers) return;
    Records people = seatsOf(war);
    std::ranges::stable_sort(people, std::greater(), [](const Record& one) { return mightOf(one["army"].text()); });
    std::array<double, banners> might{};
    std::array<int, banners> count{};
    const int first = Rules::random(banners);
    for (const Record& one : people) {
        int weakest = nobody;
        for (int i = 0; i < banners; ++i) {
            const int banner = (first + i) % banners;
            if (count[std::size_t(banner)] < each &&
                (weakest == nobody || might[std::size_t(banner)] < might[std::size_t(weakest)]))
                weakest = banner;
        }
        one["seat"] = weakest * each + count[std::size_t(weakest)]++;
        might[std::size_t(weakest)] += mightOf(one["army"].text());
    }
}

// The war itself

struct Running {
    War war;
    News news;
    std::size_t heard = 0; ///< of the orders
};

std::map<int, Running> running; ///< by their numbers; what is missing is played again from its orders

int beatOf(const Record& war)
{
    return std::max(0, int(war["starts"].over() * beats_a_second));
}

Running& play(const Record& war)
{
    const std::string orders = war["orders"].text();
    auto known = running.find(war["id"]);
    if (known != running.end() && known->second.heard > orders.size())
        known = running.erase(known), known = running.end();
    if (known == running.end()) {
        std::vector<std::vector<Soldier>> armies;
        for (const Record& place : seatsOf(war)) armies.push_back(readArmy(place["army"].text()));
        const Land land(Tables::find("conquest", "id", war["land"])["plan"].text());
        known = running.emplace(war["id"], Running{War(land, armies, unsigned(war["seed"])), {}}).first;
    }
    Running& now = known->second;
    std::istringstream lines(orders.substr(now.heard));
    for (std::string line; std::getline(lines, line, ';');) {
        std::istringstream words(line);
        int beat = 0, seat = 0, number = 0;
        std::string what;
        words >> beat >> seat >> number >> std::ws;
        std::getline(words, what);
        now.war.pass(beat);
        now.war.order(seat, what, number);
    }
    now.heard = orders.size();
    now.war.pass(beatOf(war));
    return now;
}

std::string command(const Record& war, int seat, const std::string& words, int number)
{
    Running& now = play(war);
    const std::string refused = now.war.order(seat, words, number);
    if (!refused.empty()) return refused;
    war["orders"] = war["orders"].text() + std::to_string(now.war.now()) + " " + std::to_string(seat) + " " +
                    std::to_string(number) + " " + words + ";";
    now.heard = war["orders"].text().size();
    return "";
}

int placeOf(const War& war, int banner)
{
    int place = 1;
    for (int other = 0; other < banners; ++other) place += war.points(other) > war.points(banner);
    return place;
}

Wars::Outcome outcomeOf(const Record& war)
{
    const War& ended = play(war).war;
    Wars::Outcome outcome;
    for (int banner = 0; banner < banners; ++banner) outcome.places[std::size_t(banner)] = placeOf(ended, banner);
    const auto best = std::ranges::max_element(ended.players(), {}, &Player::score);
    outcome.best = seatsOf(war)[std::size_t(best - ended.players().begin())]["name"].text();
    return outcome;
}

/// What a client says, or why it isn't done.
std::string hear(const World& world, const Record& war, const std::string& words, int number)
{
    constexpr std::size_t longest = 40;
    const Record own = findIn(seatsOf(war), "player", idOf(world));
    const bool is_plain = std::ranges::all_of(words, [](unsigned char c) { return std::isalnum(c) || c == ' '; });
    if (!own || !is_plain || words.size() > longest || words.starts_with("seat")) return "unknown";
    return Wars::state(war) == Wars::State::Matched ? "waits" : command(war, own["seat"], words, number);
}

void remove(const Record& war)
{
    for (const Records& records : {sidesOf(war), seatsOf(war)})
        for (const Record& record : records) World::common().remove(record);
    running.erase(war["id"]);
    World::common().remove(war);
}

Records arrived(const Record& war, Records all)
{
    const double since = std::max(0.0, gathers_for + war["gathers"].over());
    std::erase_if(all, [&](const Record& one) { return one["comes"].real() > since; });
    return all;
}

} // namespace

Record Wars::of(const World& world, int kind)
{
    const int id = idOf(world), side = sideOf(world, kind);
    const Records all = World::common().all("war");
    for (auto war = all.rbegin(); war != all.rend(); ++war)
        if ((*war)["kind"] == kind &&
            (findIn(seatsOf(*war), "player", id) || (side > 0 && findIn(sidesOf(*war), "id", side))))
            return *war;
    return {};
}

Wars::State Wars::state(const Record& war)
{
    if (!war) return State::None;
    if (war["gathers"] > 0) return State::Gathering;
    if (war["starts"] > 0) return State::Matched;
    return beatOf(war) < war_beats ? State::Running : State::Over;
}

void Wars::gather(World& world, int kind)
{
    Record war;
    for (const Record& one : World::common().all("war"))
        if (one["kind"] == kind && state(one) == State::Gathering &&
            lastOf(kind == OfPlayers ? seatsOf(one) : sidesOf(one)))
            war = one;
    if (!war) war = begin(world, kind);
    if (kind == OfPlayers) return takeSeat(world, lastOf(seatsOf(war)));
    const Record own = findIn(sidesOf(war), "id", sideOf(world, kind)); // it may be on its way already
    takeSide(world, war, own ? own : lastOf(sidesOf(war)), kind);
}

void Wars::leave(World& world, int kind)
{
    const Record war = of(world, kind);
    const int id = idOf(world);
    const double might = mightOf(armyOf(world));
    if (kind != OfPlayers) inviteSide(war, findIn(sidesOf(war), "id", sideOf(world, kind)), might);
    if (const Record own = findIn(seatsOf(war), "player", id)) seat(own, *choose(everybody(), might, seatsOf(war)));
    const Records all = seatsOf(war);
    if (std::ranges::none_of(all, [](const Record& one) { return one["player"] > 0; })) remove(war);
}

Records Wars::sides(const Record& war)
{
    return arrived(war, sidesOf(war));
}

Records Wars::seats(const Record& war)
{
    return arrived(war, seatsOf(war));
}

bool Wars::enter(World& world, const Record& war)
{
    const Record side = findIn(sidesOf(war), "id", sideOf(world, war["kind"]));
    if (findIn(seatsOf(war), "player", idOf(world)) || war["kind"] == OfPlayers || !side || state(war) == State::Over)
        return false;
    for (const Record& place : seatsOf(war)) {
        if (place["player"] > 0 || place["seat"] / each != side["banner"]) continue;
        command(war, place["seat"], "seat " + armyOf(world), 0);
        seat(place, world);
        return true;
    }
    return false;
}

void Wars::tell(const World& world, const Record& war, int since, Reply::Element answer)
{
    Running& now = play(war);
    now.news.hear(now.war);
    Reply::Element told = answer.the("war");
    told.set("time", int(war["starts"].over() * 1000));
    told.set("version", now.news.version());
    const Record own = findIn(seatsOf(war), "player", idOf(world));
    if (own && now.war.isOver())
        told.set("prize", Tables::find("conquest", "place", placeOf(now.war, own["seat"] / each))["reward"].text());
    const bool is_new = since <= 0 || since > now.news.version(); // or he has asked another run of this server
    told.set("news", now.news.since(is_new ? 0 : since));
    if (!is_new) return;
    for (const char* field : {"id", "kind", "land"}) told.set(field, war[field]);
    told.set("seat", own ? int(own["seat"]) : nobody);
    told.set("plan", Tables::find("conquest", "id", war["land"])["plan"].text());
    for (const Record& side : sidesOf(war)) told.add("side").set("name", side["name"].text());
    std::size_t hero = 0;
    for (const Record& place : seatsOf(war)) {
        Reply::Element player = told.add("player");
        player.set("name", place["name"].text());
        std::string heroes;
        for (int i = 0; i < heroes_each; ++i) heroes += std::to_string(now.war.heroes()[hero++].own.id) + " ";
        player.set("heroes", heroes);
    }
}

std::string Wars::answer(World& world, const Query& query)
{
    const auto text = [&](const char* name) {
        const auto found = query.find(name);
        return found == query.end() ? "" : found->second;
    };
    Reply reply("en");
    const Record war = of(world, std::atoi(text("type").c_str()));
    if (state(war) == State::None || state(war) == State::Gathering) {
        reply.refuse("invalid_access", Refusal().type);
        return reply.text();
    }
    const std::string order = text("order");
    const std::string refused = order.empty() ? "" : hear(world, war, order, std::atoi(text("n").c_str()));
    tell(world, war, std::max(1, std::atoi(text("since").c_str())), reply.root());
    if (!refused.empty()) reply.root().set("refused", refused);
    return reply.text();
}

void Wars::settle(World& world, const std::function<void(const Record& war, int banner, const Outcome& outcome)>& pay)
{
    const int id = idOf(world);
    for (const Record& war : World::common().all("war")) {
        if (state(war) != State::Gathering && war["is_dealt"] == 0) deal(war);
        if (state(war) != State::Over) continue;
        const Record own = findIn(seatsOf(war), "player", id);
        if (own && own["paid"] == 0) {
            own["paid"] = 1;
            pay(war, own["seat"] / each, outcomeOf(war));
        }
        if (war["starts"].over() > kept_for) remove(war);
    }
}
