#include "CQ.h"

#include <algorithm>

#include "Words.h"
#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "platform/Classes.h"

namespace cq {

namespace {

const Announce<CQ> announced("game.cq.CQ");

enum { OfGuilds = 1, OfClans, OfPlayers };
constexpr const char* power_sounds[] = {"cq_magic", "cq_heal", "cq_buff"};

} // namespace

CQ::CQ(const ArtNode& art)
    : ConquestEngine(art),
      channel_({[this](const Element& war) { begin(war); }, [this](const Element& war) { goOn(war); },
                [this](const std::string& code) { refuse(code); }})
{
    std::vector<Point> middles;
    for (int place = 0; place < places; ++place) {
        Area& area = part("place_" + std::to_string(place));
        middles.push_back({area.x + area.bounds().width / 2, area.y + area.bounds().height / 2 + 4});
        area.onClick([this, place] { tapPlace(place); });
    }
    board_ = std::make_shared<Board>(middles);
    field.add(board_);
    for (int i = 0; i < heroes_each; ++i) cards[i]->part<Button>("btn").onClick([this, i] { tapHero(i); });
    for (int power = 0; power < 3; ++power)
        part<Button>("power_" + std::to_string(power) + ".btn").onClick([this, power] { tapPower(power); });
    part<Button>("btn_exit").onClick([this] { leave(); });
    result.part<Button>("btn_back").onClick([this] { leave(); });
    onFrame([this] { frame(); });
}

/// Forgets the last war.
void CQ::init()
{
    board_->clear();
    state_ = State();
    for (HeroCard* card : cards) card->show(Hero());
    setLoaded(false);
    is_over_ = false;
    result.visible = false;
    orders_ = 0;
    led_at_ = told_until_ = called_at_ = overtaken_at_ = never;
    clearChoice();
}

void CQ::setLoaded(bool is_loaded)
{
    is_loaded_ = is_loaded;
    is_refused_ = false;
    for (const char* shown : {"side_0", "side_1", "side_2", "clock", "power_0", "power_1", "power_2"})
        part<DisplayObject>(shown).visible = is_loaded;
}

void CQ::loadInfo(int, int kind)
{
    kind_ = kind;
    channel_.open(kind);
}

// Called for the server's answers

void CQ::begin(const Element& war)
{
    state_.begin(war);
    clock_ahead_ = state_.time - now();
    leader_ = state_.leader();
    setLoaded(true);
    // The client already has models of the player's heroes. Use them, because they are up to date.
    const Registration handed_over =
        InterSwf::call_hero_model_list.watch([this](const std::vector<std::shared_ptr<const HeroModel>>& own) {
            for (const auto& model : own)
                for (int i = 0; i < heroes_each && state_.seat != nobody; ++i)
                    if (Hero& hero = state_.ownHero(i); hero.model && hero.model->id == model->id) hero.model = model;
        });
    InterSwf::call_get_hero.update();
    board_->show(state_);
    for (int i = 0; i < heroes_each; ++i) cards[i]->show(state_.seat == nobody ? Hero() : state_.ownHero(i));
    enterChat();
    if (state_.seat != nobody && seconds() < war_seconds)
        call(textOf("UI_CQ_CALL_BEGIN", {nameOfSide(state_, state_.own())}), state_.own());
    // At the beginning of the war, all heroes are selected, so that the first tap on a place sends them there.
    constexpr double first_moments = 15;
    led_at_ = now();
    if (state_.seat != nobody && seconds() < first_moments)
        for (int i = 0; i < heroes_each; ++i) board_->chosen[i] = state_.ownHero(i).isThere();
}

/// Enters the chat room of the player's team.
void CQ::enterChat() const
{
    if (state_.seat == nobody) return;
    const int room = state_.id * teams + state_.own() + 1;
    (kind_ == OfPlayers ? InterSwf::chat_cq3_on : InterSwf::chat_cq_on).update(room);
}

void CQ::goOn(const Element& war)
{
    const State before = state_;
    is_refused_ = false;
    state_.read(war);
    // A delayed answer makes `ahead` too small. So `clock_ahead_` grows immediately, but shrinks only gradually.
    const double ahead = state_.time - now();
    clock_ahead_ = std::max(ahead, clock_ahead_ + (ahead - clock_ahead_) * 0.05);
    tellChanges(before);
}

/// Announces changes that concern the player's team or the throne. Other changes are only visible on the land.
void CQ::tellChanges(const State& before)
{
    const int own = state_.own();
    board_->showChanges(before);
    for (std::size_t i = 0; i < teams; ++i)
        if (state_.sides[i].points > before.sides[i].points) paid_at_[i] = now();
    tellLeader(before);
    for (int i = 0; i < places; ++i) {
        const Place &was = before.land_places[i], &is = state_.land_places[i];
        if (is.power_at != was.power_at && (hasOwn(i) || is.power_by == state_.seat)) tellPower(is);
        if (is.team == was.team || is.team == nobody) continue;
        board_->flash(i);
        const bool is_won = is.team == own, is_lost = was.team == own && own != nobody;
        if (!is_won && !is_lost && is.kind != Kind::Throne) continue;
        say(textOf(is_lost ? "UI_CQ_LOST" : "UI_CQ_TAKEN", {nameOf(state_, is), nameOfSide(state_, is.team)}), is.team);
        SoundControl::play(is_won ? "cq_complete" : is_lost ? "cq_defeat" : "cq_other");
    }
    for (int i = 0; i < heroes_each && state_.seat != nobody; ++i)
        tellHero(before.heroes[state_.seat * heroes_each + i], state_.ownHero(i));
}

/// Announces the last minute, and when the player's team wins or loses the lead.
void CQ::tellLeader(const State& before)
{
    constexpr double first_moments = 30, pause = 20;
    if (before.time < last_minute && state_.time >= last_minute) {
        call(textOf("UI_CQ_CALL_LAST_MINUTE"), state_.own());
        SoundControl::play("cq_buff");
        overtaken_at_ = now();
    }
    const int was = leader_, is = state_.leader();
    if (is == nobody || is == was) return; // a tie doesn't change the leader
    leader_ = is;
    const bool concerns = was == state_.own() || is == state_.own();
    if (!concerns || seconds() < first_moments || now() < overtaken_at_ + pause) return;
    overtaken_at_ = now();
    call(textOf("UI_CQ_CALL_LEADS", {nameOfSide(state_, is)}), is);
    SoundControl::play(is == state_.own() ? "cq_complete" : "cq_defeat");
}

void CQ::tellPower(const Place& place)
{
    if (place.power < 0 || place.power >= int(std::size(powers)) || place.power_by == nobody) return;
    say(textOf("UI_CQ_USED_" + std::to_string(place.power + 1),
               {state_.players[place.power_by].name, nameOf(state_, place)}),
        State::teamOf(place.power_by * heroes_each));
    if (place.power_by != state_.seat) SoundControl::play(power_sounds[place.power]);
}

void CQ::tellHero(const Hero& was, const Hero& is)
{
    constexpr int blows_between = 4;
    if (!is.isThere() || was.hasFallen()) return;
    if (is.hasFallen()) {
        say(textOf("UI_CQ_FELL", {is.model->name}), state_.own());
        SoundControl::play("cq_defeat");
    } else if (is.health < was.health && ++blows_ % blows_between == 0) {
        SoundControl::play("cq_battle");
    }
}

void CQ::refuse(const std::string& code)
{
    board_->wishes.fill(nobody);
    if (code == "none") { // the server doesn't know this war, for example after a restart
        is_refused_ = !is_over_;
        return;
    }
    explain(code);
}

void CQ::explain(const std::string& code)
{
    say(textOf("UI_CQ_REFUSED_" + std::string(code == "useless"  ? "USELESS"
                                              : code == "struck" ? "STRUCK"
                                              : code == "rests"  ? "RESTS"
                                                                 : "OTHER")),
        state_.own());
}

// State

/// Returns the seconds since the war began. The clock stops if the server hasn't answered for five seconds.
double CQ::seconds() const
{
    constexpr double patience = 5;
    return std::min(clock_ahead_ + now(), state_.time + patience);
}

bool CQ::hasChosen() const
{
    return std::ranges::count(board_->chosen, true) > 0;
}

std::string CQ::chosenHeroes() const
{
    std::string words;
    for (int i = 0; i < heroes_each; ++i)
        if (board_->chosen[i]) words += " " + std::to_string(i);
    return words;
}

bool CQ::leads(int hero) const
{
    const int until = state_.heroes[state_.seat * heroes_each + hero].led_until;
    return channel_.waits() || until > seconds() * ticks_a_second;
}

bool CQ::hasOwn(int place) const
{
    for (std::size_t i = 0; i < state_.heroes.size(); ++i)
        if (state_.has(int(i)) && state_.heroes[i].stands() && state_.heroes[i].place == place) return true;
    return false;
}

int CQ::goalOf(int i) const
{
    const int wish = board_->wishes[i];
    return wish != nobody ? wish : state_.heroes[state_.seat * heroes_each + i].goal;
}

// Input

void CQ::clearChoice()
{
    aims_ = nobody;
    if (board_) board_->chosen.fill(false);
}

/// Keeps the selected heroes from acting on their own for a minute, in which the player can send them somewhere.
void CQ::lead()
{
    if (hasChosen() && seconds() > 0) channel_.order("lead" + chosenHeroes(), seconds());
    led_at_ = now();
}

/// Selects or deselects a hero.
void CQ::tapHero(int i)
{
    if (!is_loaded_ || is_over_ || state_.seat == nobody || state_.ownHero(i).hasFallen()) return;
    aims_ = nobody;
    board_->chosen[i] = !board_->chosen[i];
    lead();
    SoundControl::play("btn_click1");
}

void CQ::choose(int place)
{
    for (int i = 0; i < heroes_each; ++i)
        board_->chosen[i] = state_.ownHero(i).stands() && state_.ownHero(i).place == place;
    lead();
    SoundControl::play("btn_click1");
}

void CQ::go(int place)
{
    channel_.order("go " + std::to_string(place) + chosenHeroes(), seconds());
    for (std::size_t i = 0; i < heroes_each; ++i)
        if (board_->chosen[i]) board_->wishes[i] = place;
    led_at_ = now();
    ++orders_;
    clearChoice();
    board_->flash(place);
    SoundControl::play("cq_move");
}

void CQ::tapPlace(int place)
{
    if (!is_loaded_ || is_over_ || state_.seat == nobody) return;
    if (aims_ != nobody && !board_->offered[place]) {
        explain(aims_ == lightning && hasTarget(place, true) ? "struck" : "useless");
        clearChoice(); // deselects the power without using it
        SoundControl::play("btn_click2");
    } else if (aims_ != nobody) {
        channel_.order(powers[aims_] + (" " + std::to_string(place)), seconds());
        SoundControl::play(power_sounds[aims_]);
        clearChoice();
        board_->flash(place);
    } else if (hasChosen()) {
        go(place);
    } else if (hasOwn(place)) {
        choose(place);
    } else {
        const Place& here = state_.land_places[place];
        say(nameOf(state_, here) + ": " + describe(here), here.team);
    }
}

void CQ::tapPower(int power)
{
    if (!is_loaded_ || is_over_ || state_.seat == nobody) return;
    // Otherwise, the server could use the power while the player chooses a place.
    if (seconds() > 0) channel_.order("lead", seconds());
    const int ready = state_.players[state_.seat].power_ready;
    if (ready > seconds() * ticks_a_second) return say(textOf("UI_CQ_REFUSED_RESTS"), state_.own());
    const bool is_new = aims_ != power;
    clearChoice();
    if (is_new) aims_ = power;
    offer(); // marks the places now, because the next tap may come before `frame()`
    SoundControl::play("btn_click1");
}

/// Leaves the screen. The war goes on, and the player may come back.
void CQ::leave()
{
    channel_.close();
    InterSwf::call_exit_cq.update();
}

} // namespace cq
