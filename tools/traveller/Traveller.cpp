#include "Traveller.h"

#include <algorithm>

#include "Campaign.h"
#include "Household.h"
#include "Rules.h"
#include "Tables.h"

namespace {

constexpr int normal = 1, advanced = 2, easy_battles = 10, battles_of_place = 20, modes = 4;
constexpr int stars_for_elite = 30, stars_for_advanced = 60, most_stars = 3;

int keyOf(const Record& stage)
{
    return stage["section_id"] * 1000 + stage["type"] * 100 + stage["idx"];
}

int digit(const std::string& digits, int place)
{
    return int(digits.size()) >= place ? digits[std::size_t(place - 1)] - '0' : 0;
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

Traveller::Traveller(const Habits& habits, int luck) : habits_(habits)
{
    Rules::repeatLuck(luck);
}

void Traveller::playDay()
{
    constexpr int hours[] = {8, 13, 20};

    calendar_.emplace_back();
    session_.books.clear();
    for (const int hour : hours) {
        if (!calendar_.empty() && visits_ > 0) session_.waitFor(hour);
        visit(habits_.minutes / double(std::size(hours)));
        ++visits_;
    }
    endDay();
}

void Traveller::visit(double minutes)
{
    const double until = secondsNow() + minutes * 60;
    Household::keep(session_);
    for (int fought = 1; secondsNow() < until && fightOn(); ++fought)
        if (fought % 3 == 0 || session_.player()["tutorial"] == 0 || battles_.back().stars == 0) {
            Household::keep(session_);
            if (session_.player()["tutorial"] > 0) Sports::play(session_);
        }
}

/// The next battle, as long as there are points for it.
bool Traveller::fightOn()
{
    const Record stage = choose();
    const int points = Tables::value(stage["type"] == advanced ? "ValueAttackAhAp" : "ValueAttakAP");
    if (session_.player()["ap"] < points && session_.has("ApPotion") < stage["type"]) {
        const int price = Tables::find("ItemModelList", "key", "ApPotion")["sell_value"];
        if (session_.player()["cash"] < price * stage["type"]) return false;
    }
    return fight(stage);
}

/// He goes on where he is, and comes back later to what was too hard.
Record Traveller::choose()
{
    const int last = session_.player()["last_section"];
    Record easiest;
    for (const int type : {normal, advanced})
        for (int place = std::max(1, last - 12); place <= last; ++place) {
            const Record section = session_.world.find("section", "section_id", place);
            const std::string won = section["stage_reward"].text(), modes_won = section["ah_progress"].text();
            int easy_stars = 0, stars = 0;
            for (int idx = 1; idx <= battles_of_place; ++idx)
                (idx <= easy_battles ? easy_stars : stars) += digit(won, idx);
            stars += easy_stars;
            for (int idx = 1; idx <= (type == normal ? battles_of_place : modes); ++idx) {
                if (type == advanced && (stars < stars_for_advanced || (idx > 1 && digit(modes_won, idx - 1) == 0)))
                    break;
                if (type == normal && idx > 1 && digit(won, idx - 1) == 0) break;
                if (type == normal && idx > easy_battles && easy_stars < stars_for_elite) break;
                const Record stage = Tables::find("StageModelList", "section_id", place, "type", type, "idx", idx);
                if (!stage) break;
                if (type == normal && digit(won, idx) > 0) easiest = stage;
                if (isWorthIt(stage, type == normal ? digit(won, idx) : digit(modes_won, idx) * most_stars))
                    return stage;
            }
        }
    return easiest ? easiest : Tables::find("StageModelList", "section_id", last, "type", normal, "idx", 1);
}

/// What he has lost twice he leaves alone until the next visit; for a star alone he comes but once a visit.
bool Traveller::isWorthIt(const Record& stage, int stars)
{
    return stars < most_stars && trials_[keyOf(stage)].rests_until <= visits_;
}

bool Traveller::fight(const Record& stage)
{
    constexpr double around = 12; ///< seconds, for the way there and the reward
    const bool is_advanced = stage["type"] == advanced;
    const std::string place = stage["section_id"].text(), idx = stage["idx"].text();

    Household::deploy(session_, stage["section_id"]);
    if (session_.player()["tutorial"] == 0) Household::claimQuests(session_);
    if (before_battle) before_battle(stage);
    Query query{{"section_id", place}, {is_advanced ? "idx" : "stage_idx", idx}};
    if (!session_.ask(is_advanced ? "defence/doAhDefence" : "defence/doDefence", query)) return false;
    Reply map("en"), heroes("en");
    map.root().add(Record(Tables::find("SectionModelList", "id", stage["section_id"]).node().child("map")));
    Campaign::addHeroes(heroes.root(), session_.world, stage["section_id"]);
    const Result result = play(models(),
                               {Element::parse(map.text()).root.child("map"),
                                Element::parse("<script>" + Campaign::script(stage) + "</script>").root,
                                {},
                                Element::parse(heroes.text()).root.child("hero_list")},
                               habits_.hand, 1, unsigned(battles_.size()));
    session_.wait(result.seconds + around);
    const int stars = int(result.stars);
    query.emplace("did", session_.world.the("battle")["did"].text());
    query.emplace("mark", std::to_string(stars));
    session_.ask(is_advanced ? "defence/doAhDefenceEnd" : "defence/doDefenceEnd", query);
    if (stars == most_stars)
        for (const std::string card : {"2", "3"})
            if (!session_.world.the("cards")["card" + card].text().empty())
                session_.ask("defence/doGetStageCardReward" + std::to_string(card[0] - '1'));

    Trial& trial = trials_[keyOf(stage)];
    ++trial.tries;
    trial.lost = stars > 0 ? 0 : trial.lost + 1;
    if (stars == 0 ? trial.lost % 2 == 0 : stars < most_stars) trial.rests_until = visits_ + 1;
    battles_.push_back({stage["section_id"], stage["type"], stage["idx"], stars, trial.tries});
    ++(stars > 0 ? calendar_.back().won : calendar_.back().lost);
    return true;
}

void Traveller::endDay()
{
    Day& day = calendar_.back();
    const Record player = session_.player();
    day.level = player["level"];
    day.place = player["last_section"];
    day.silver = player["gold"];
    day.gold = player["cash"];
    day.medals = player["medal"];
    day.books = session_.books;
    day.wish = Household::wish(session_);
    int most = 0;
    for (const Record& hero : session_.world.all("hero")) {
        if (hero["power"] <= most) continue;
        most = hero["power"];
        const std::string name = Tables::find("HeroModelList", "id", hero["hero_id"])["name"].text();
        day.strongest = name.substr(0, name.find(" |")) + " " + hero["level"].text();
    }
}
