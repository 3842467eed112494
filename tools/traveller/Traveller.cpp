#include "Traveller.h"

#include <algorithm>

#include "Campaign.h"
#include "Household.h"
#include "Newcomer.h"
#include "Rules.h"
#include "Stages.h"
#include "Tables.h"
#include "nameOf.h"

namespace {

constexpr int visits_a_day = 3;

int keyOf(const Record& stage)
{
    return stage["section_id"] * 1000 + stage["type"] * 100 + stage["idx"];
}

int digit(const std::string& digits, int place)
{
    return int(digits.size()) >= place ? digits[place - 1] - '0' : 0;
}

int sum(const std::string& digits, int to)
{
    int sum = 0;
    for (int place = 1; place <= to; ++place) sum += digit(digits, place);
    return sum;
}

const defence::Models& models()
{
    const auto table = [](const char* name) {
        return Element::parse(Tables::answer(std::string("model/Defence") + name, "en")).root;
    };
    static const defence::Models the(table("Tower"), table("Shot"), table("Bullet"), table("Skill"), table("Enemy"));
    return the;
}

} // namespace

defence::Battle::Documents documentsOf(const Record& stage, const World& world)
{
    const Record section = Tables::find("SectionModelList", "id", stage["section_id"]);
    Reply map("en"), heroes("en");
    map.root().add(Record(section.node().child("map")));
    Campaign::addHeroes(heroes.root(), world, stage["section_id"]);
    return {Element::parse(map.text()).root.child("map"),
            Element::parse("<script>" + Campaign::script(stage, world) + "</script>").root,
            {},
            Element::parse(heroes.text()).root.child("hero_list")};
}

Traveller::Traveller(const Habits& habits, int luck) : habits_(habits)
{
    Rules::repeatLuck(luck);
}

void Traveller::playDay()
{
    constexpr int hours[visits_a_day] = {8, 13, 20};

    calendar_.emplace_back();
    session_.books.clear();
    for (const int hour : hours) {
        if (visits_ > 0) session_.waitFor(hour);
        visit(habits_.minutes / double(std::size(hours)));
        ++visits_;
    }
    if (!habits_.is_new) spendRest();
    endDay();
}

/// Plays for some minutes. On the last visit of the day, joins the conquest if there is enough time.
void Traveller::visit(double minutes)
{
    constexpr double conquest = 12;
    const double until = secondsNow() + minutes * 60;
    keepHouse();
    if (!habits_.is_new && minutes > 2 * conquest && visits_ % visits_a_day == visits_a_day - 1)
        Sports::joinConquest(session_);
    for (int fought = 1; secondsNow() < until && fightOn(); ++fought)
        if (fought % 3 == 0 || session_.player()["tutorial"] == 0 || battles_.back().stars == 0) {
            keepHouse();
            if (!habits_.is_new && session_.player()["tutorial"] > 0) Sports::play(session_);
        }
}

void Traveller::keepHouse()
{
    if (habits_.is_new) {
        const bool has_lost = !battles_.empty() && battles_.back().stars == 0;
        if (has_lost) Newcomer::followAdvice(session_, battles_.back().section_id);
        return Newcomer::keepHouse(session_);
    }
    Household::rebirthHeroes(session_); // players know rebirths from the first day, because a quest explains them
    Household::keep(session_);
}

/// Fights the next battle. Returns false if the player can't pay for it.
bool Traveller::fightOn()
{
    if (playEvent()) return true;
    const Record stage = choose();
    const int points = Tables::value(stage["type"] == advanced ? "ValueAttackAhAp" : "ValueAttakAP");
    // A player without enough points needs one potion for a normal battle, and two potions for an advanced battle.
    const int potions = stage["type"];
    const int price = Tables::find("ItemModelList", "key", "ApPotion")["sell_value"];
    const bool can_pay = session_.player()["ap"] >= points || session_.has("ApPotion") >= potions ||
                         session_.player()["cash"] >= potions * price;
    return can_pay && fight(stage);
}

/// Spends the day's remaining action points on quick battles, which repeat the best battle that was won with all stars.
void Traveller::spendRest()
{
    const Record player = session_.player();
    const int most = Tables::find("VipModelList", "level", player["vip"])["fast_attack_max"];
    const int count = std::min(most - player["fast_attack"], player["ap"] / Tables::value("ValueAttakAP"));
    for (int section_id = player["last_section"]; count > 0 && section_id > 0; --section_id)
        if (const Record best = bestOf(section_id)) {
            session_.ask("defence/doFastAttack", {{"section_id", std::to_string(section_id)},
                                                  {"stage_idx", best["idx"].text()},
                                                  {"count", std::to_string(count)}});
            return;
        }
}

/// Returns the last battle of this section that the player has won with all stars. Later battles bring higher rewards.
Record Traveller::bestOf(int section_id) const
{
    const std::string won = session_.world.find("section", "section_id", section_id)["stage_reward"].text();
    const int idx = int(won.find_last_of('3') + 1);
    return Tables::find("StageModelList", "section_id", section_id, "type", normal, "idx", idx);
}

/// Returns the next normal battle in the newest section that the player has reached. Returns an empty record if the
/// player can't fight such a battle now.
Record Traveller::storyGoesOn() const
{
    const int last = session_.player()["last_section"];
    const std::string won = session_.world.find("section", "section_id", last)["stage_reward"].text();
    int idx = 1;
    while (digit(won, idx) > 0) ++idx;
    const Record next = Tables::find("StageModelList", "section_id", last, "type", normal, "idx", idx);
    return idx <= normal_battles && mayTry(next) ? next : Record();
}

/// Chooses the next battle: one that continues the campaign, one with missing stars, or an advanced one. If the player
/// can't try any of these now, repeats one of the hardest battles won so far, because they bring the highest rewards.
Record Traveller::choose()
{
    constexpr std::size_t favourites = 10;
    if (const Record next = storyGoesOn()) return next;
    const int last = session_.player()["last_section"];
    Record known;
    Records hard;
    for (int section_id = 1; section_id <= last; ++section_id) {
        if (const Record stage = chooseAt(section_id, known)) return stage;
        const Record section = session_.world.find("section", "section_id", section_id);
        const std::string won = section["stage_reward"].text(), modes_won = section["ah_progress"].text();
        const int stars = sum(won, battles_of_section);
        for (int idx = 1; stars >= stars_for_advanced && idx <= modes; ++idx) {
            const Record stage = Tables::find("StageModelList", "section_id", section_id, "type", advanced, "idx", idx);
            const bool is_won = digit(modes_won, idx) > 0;
            if (is_won && idx > modes / 2) hard.push_back(stage);
            if (is_won) continue;
            if (stage && mayTry(stage)) return stage;
            break;
        }
    }
    if (!hard.empty()) return hard[hard.size() - 1 - battles_.size() % std::min(hard.size(), favourites)];
    return known ? known : Tables::find("StageModelList", "section_id", last, "type", normal, "idx", 1);
}

/// Returns the section's first battle in which the player can win missing stars now. If there is none, returns an empty
/// record, and sets `known` to the last battle that the player has won.
Record Traveller::chooseAt(int section_id, Record& known) const
{
    const std::string won = session_.world.find("section", "section_id", section_id)["stage_reward"].text();
    const int open = sum(won, normal_battles) < stars_for_elite ? normal_battles : battles_of_section;
    for (int idx = 1; idx <= open && (idx == 1 || digit(won, idx - 1) > 0); ++idx) {
        const Record stage = Tables::find("StageModelList", "section_id", section_id, "type", normal, "idx", idx);
        if (digit(won, idx) < most_stars && mayTry(stage)) return stage;
        if (digit(won, idx) > 0) known = stage;
    }
    return {};
}

bool Traveller::mayTry(const Record& stage) const
{
    const auto trial = trials_.find(keyOf(stage));
    return trial == trials_.end() || trial->second.waits_until <= visits_;
}

/// Records the result of a battle, and decides when the player may try this battle again: immediately after a first
/// defeat, otherwise usually on a later visit to the game.
void Traveller::remember(const Record& stage, int stars)
{
    Trial& trial = trials_[keyOf(stage)];
    ++trial.tries;
    trial.lost = stars > 0 ? 0 : trial.lost + 1;
    if (stage["type"] == advanced)
        trial.waits_until = visits_ + 3 * visits_a_day;
    else if (stars > 0)
        trial.waits_until = visits_ + trial.tries;
    else if (trial.lost % 2 == 0)
        trial.waits_until = visits_ + trial.lost * (stage["idx"] > normal_battles ? 2 : 1) - 1;
    battles_.push_back(
        {stage["section_id"], stage["type"], stage["idx"], stars, trial.tries, trial.lost, int(calendar_.size())});
    ++(stars > 0 ? calendar_.back().won : calendar_.back().lost);
}

bool Traveller::fight(const Record& stage)
{
    constexpr double around = 12; ///< seconds that the player spends in menus before and after the battle
    const bool is_advanced = stage["type"] == advanced;
    const std::string place = stage["section_id"].text(), idx = stage["idx"].text();

    (habits_.is_new ? Newcomer::deploy : Household::deploy)(session_, stage["section_id"]);
    if (session_.player()["tutorial"] == 0) Household::claimQuests(session_);
    if (before_battle) before_battle(stage);
    Query query{{"section_id", place}, {is_advanced ? "idx" : "stage_idx", idx}};
    if (!session_.ask(is_advanced ? "defence/doAhDefence" : "defence/doDefence", query)) return false;
    const Result result =
        play(models(), documentsOf(stage, session_.world), habits_.caster, 1, unsigned(battles_.size()));
    session_.wait(result.seconds + around);
    const int stars = int(result.stars);
    query.emplace("did", session_.world.the("battle")["did"].text());
    query.emplace("mark", std::to_string(stars));
    session_.ask(is_advanced ? "defence/doAhDefenceEnd" : "defence/doDefenceEnd", query);
    if (stars == most_stars)
        for (const std::string card : {"2", "3"})
            if (!session_.world.the("cards")["card" + card].text().empty())
                session_.ask("defence/doGetStageCardReward" + std::to_string(card[0] - '1'));

    remember(stage, stars);
    return true;
}

void Traveller::endDay()
{
    Day& day = calendar_.back();
    const Record player = session_.player();
    day.level = player["level"];
    day.section = player["last_section"];
    day.silver = player["gold"]; // the protocol calls silver `gold`, and gold `cash`
    day.gold = player["cash"];
    day.medals = player["medal"];
    day.books = session_.books;
    day.wish = Household::wish(session_);
    int most = 0;
    for (const Record& hero : session_.world.all("hero")) {
        if (hero["power"] <= most) continue;
        most = hero["power"];
        day.strongest = nameOf(Tables::find("HeroModelList", "id", hero["hero_id"])) + " " + hero["level"].text();
    }
}
