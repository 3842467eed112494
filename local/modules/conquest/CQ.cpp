#include "CQ.h"

#include <algorithm>
#include <cmath>

#include "Words.h"
#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "platform/Classes.h"

namespace cq {

namespace {

const Announce<CQ> announced("game.cq.CQ");

enum Kind { OfGuilds = 1, OfClans, OfPlayers };
constexpr const char *powers[] = {"lightning", "healing", "courage"},
                     *power_sounds[] = {"cq_magic", "cq_heal", "cq_buff"};

std::string clockOf(double seconds)
{
    const int left = std::max(0, int(std::ceil(seconds)));
    return std::to_string(left / 60) + (left % 60 < 10 ? ":0" : ":") + std::to_string(left % 60);
}

} // namespace

CQ::CQ(const ArtNode& art)
    : ConquestEngine(art), line_({[this](const Element& war) { begin(war); }, [this](const Element& war) { goOn(war); },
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
    for (int i = 0; i < heroes_each; ++i) cards[std::size_t(i)]->part<Button>("btn").onClick([this, i] { tapHero(i); });
    for (int power = 0; power < 3; ++power)
        part<Button>("power_" + std::to_string(power) + ".btn").onClick([this, power] { tapPower(power); });
    part<Button>("btn_exit").onClick([this] { leave(); });
    result.part<Button>("btn_back").onClick([this] { leave(); });
    onFrame([this] { frame(); });
}

/// Forgets the last war.
void CQ::init()
{
    state_ = State();
    is_known_ = is_over_ = is_refused_ = false;
    result.visible = false;
    led_at_ = -1000;
    told_until_ = 0;
    clearChoice();
}

void CQ::loadInfo(int, int kind)
{
    kind_ = kind;
    line_.open(kind);
}

// What the server says

void CQ::begin(const Element& war)
{
    state_.begin(war);
    clock_ahead_ = state_.time - Clock::now() / 1000;
    is_known_ = true;
    // The client hands over the player's heroes as they are by now.
    const Registration handed_over =
        InterSwf::call_hero_model_list.watch([this](const std::vector<std::shared_ptr<HeroModel>>& own) {
            for (const auto& model : own)
                for (int i = 0; i < heroes_each && state_.seat != nobody; ++i)
                    if (Hero& hero = state_.ownHero(i); hero.model && hero.model->id == model->id) hero.model = model;
        });
    InterSwf::call_get_hero.update();
    board_->show(state_);
    for (int i = 0; i < heroes_each; ++i)
        cards[std::size_t(i)]->show(state_.seat == nobody ? Hero() : state_.ownHero(i));
    enterChat();
    constexpr double first_moments = 15; // whoever taps a place then means all of them
    if (state_.seat != nobody && seconds() < first_moments)
        for (int i = 0; i < heroes_each; ++i) board_->chosen[std::size_t(i)] = state_.ownHero(i).isThere();
}

/// Each banner has a room to itself.
void CQ::enterChat() const
{
    if (state_.seat == nobody) return;
    const int room = state_.id * banners + state_.own() + 1;
    (kind_ == OfPlayers ? InterSwf::chat_cq3_on : InterSwf::chat_cq_on).update(room);
}

void CQ::goOn(const Element& war)
{
    const State before = state_;
    state_.read(war);
    const double ahead = state_.time - Clock::now() / 1000; // the quickest answer is nearest to the truth
    clock_ahead_ = std::max(ahead, clock_ahead_ + (ahead - clock_ahead_) * 0.05);
    tellChanges(before);
}

void CQ::tellChanges(const State& before)
{
    const int own = state_.own();
    for (std::size_t i = 0; i < state_.land_places.size(); ++i) {
        const Place &was = before.land_places[i], &is = state_.land_places[i];
        if (is.power_at != was.power_at && is.power_by != state_.seat && is.power_by != nobody && is.power >= 0 &&
            is.power < 3) {
            say(textOf("UI_CQ_USED_" + std::to_string(is.power + 1),
                       {state_.people[std::size_t(is.power_by)].name, nameOf(state_, is)}),
                State::bannerOf(is.power_by * heroes_each));
            SoundControl::play(power_sounds[is.power]);
        }
        if (is.banner == was.banner || is.banner == nobody) continue;
        board_->flash(int(i));
        const bool is_lost = was.banner == own && own != nobody;
        say(textOf(is_lost ? "UI_CQ_LOST" : "UI_CQ_TAKEN", {nameOf(state_, is), nameOfSide(state_, is.banner)}),
            is.banner);
        SoundControl::play(is.banner == own ? "cq_complete" : is_lost ? "cq_defeat" : "cq_other");
    }
    for (int i = 0; i < heroes_each && state_.seat != nobody; ++i) {
        const Hero &was = before.heroes[std::size_t(state_.seat * heroes_each + i)], &is = state_.ownHero(i);
        if (is.health < was.health && !was.hasFallen() && frame_ % 3 == 0) SoundControl::play("cq_battle");
        if (!is.isThere() || !is.hasFallen() || was.hasFallen()) continue;
        say(textOf("UI_CQ_FELL", {is.model->name}), own);
        SoundControl::play("cq_defeat");
    }
}

void CQ::refuse(const std::string& code)
{
    board_->wishes.fill(nobody);
    if (code == "none") {
        is_refused_ = !is_known_;
        return;
    }
    say(textOf("UI_CQ_REFUSED_" + std::string(code == "useless" ? "USELESS"
                                              : code == "rests" ? "RESTS"
                                                                : "OTHER")),
        state_.own());
}

// What the player does

/// Without news the war stands still.
double CQ::seconds() const
{
    constexpr double patience = 5;
    return std::min(clock_ahead_ + Clock::now() / 1000, state_.time + patience);
}

bool CQ::hasChosen() const
{
    return std::ranges::count(board_->chosen, true) > 0;
}

bool CQ::hasOwn(int place) const
{
    for (std::size_t i = 0; i < state_.heroes.size(); ++i)
        if (state_.has(int(i)) && state_.heroes[i].stands() && state_.heroes[i].place == place) return true;
    return false;
}

int CQ::goalOf(int i) const
{
    const int wish = board_->wishes[std::size_t(i)];
    return wish != nobody ? wish : state_.heroes[std::size_t(state_.seat * heroes_each + i)].goal;
}

void CQ::clearChoice()
{
    aims_ = nobody;
    if (board_) board_->chosen.fill(false);
}

/// Heroes who wait for a word don't run away meanwhile.
void CQ::tapHero(int i)
{
    if (!is_known_ || is_over_ || state_.seat == nobody || state_.ownHero(i).hasFallen()) return;
    aims_ = nobody;
    if (!hasChosen()) line_.order("lead", seconds());
    led_at_ = seconds();
    board_->chosen[std::size_t(i)] = !board_->chosen[std::size_t(i)];
    SoundControl::play("btn_click1");
}

void CQ::choose(int place)
{
    line_.order("lead", seconds());
    led_at_ = seconds();
    for (int i = 0; i < heroes_each; ++i)
        board_->chosen[std::size_t(i)] = state_.ownHero(i).stands() && state_.ownHero(i).place == place;
    SoundControl::play("btn_click1");
}

void CQ::go(int place)
{
    std::string words = "go " + std::to_string(place);
    for (int i = 0; i < heroes_each; ++i) {
        if (!board_->chosen[std::size_t(i)]) continue;
        words += " " + std::to_string(i);
        board_->wishes[std::size_t(i)] = place;
    }
    line_.order(words, seconds());
    led_at_ = seconds();
    clearChoice();
    SoundControl::play("cq_move");
}

void CQ::tapPlace(int place)
{
    if (!is_known_ || is_over_ || state_.seat == nobody) return;
    if (aims_ != nobody) {
        line_.order(powers[aims_] + (" " + std::to_string(place)), seconds());
        SoundControl::play(power_sounds[aims_]);
        clearChoice();
    } else if (hasChosen()) {
        go(place);
    } else if (hasOwn(place)) {
        choose(place);
    } else {
        const Place& here = state_.land_places[std::size_t(place)];
        say(nameOf(state_, here) + ": " + about(here), here.banner);
    }
}

void CQ::tapPower(int power)
{
    if (!is_known_ || is_over_ || state_.seat == nobody) return;
    const int ready = state_.people[std::size_t(state_.seat)].power_ready;
    if (ready > seconds() * beats_a_second) return say(textOf("UI_CQ_REFUSED_RESTS"), state_.own());
    const bool is_new = aims_ != power;
    clearChoice();
    if (is_new) aims_ = power;
    SoundControl::play("btn_click1");
}

/// The war goes on: the player may come back.
void CQ::leave()
{
    line_.close();
    InterSwf::call_exit_cq.update();
}

// What is seen

void CQ::frame()
{
    if (!onStage()) return;
    ++frame_;
    line_.keepUp();
    silent.visible = line_.isSilent();
    if (is_known_) {
        if (!line_.waits()) board_->wishes.fill(nobody);
        for (int i = 0; i < heroes_each && state_.seat != nobody; ++i) {
            if (state_.ownHero(i).hasFallen()) board_->chosen[std::size_t(i)] = false;
            cards[std::size_t(i)]->frame(state_, state_.ownHero(i), goalOf(i), seconds(),
                                         board_->chosen[std::size_t(i)]);
        }
        offer();
        board_->frame(std::min(seconds(), war_seconds));
        showSides();
        showPowers();
    }
    showHint();
    const bool is_over = is_known_ && seconds() > war_seconds && state_.time >= war_seconds;
    if (is_over && !is_over_) {
        clearChoice();
        result.show(state_);
        SoundControl::play(state_.ranking().front() == state_.own() ? "cq_win" : "cq_complete");
    }
    is_over_ = is_over;
}

void CQ::showSides()
{
    const int leader = state_.ranking().front();
    for (int banner = 0; banner < banners; ++banner) {
        const Clip& side = part("side_" + std::to_string(banner));
        const Banner& is = state_.sides[std::size_t(banner)];
        side.part<Panel>("plate").setLook("cq-plate-" + std::to_string(banner));
        side.part<Panel>("sign").setLook("cq-sign-" + std::to_string(banner));
        side.part<Panel>("frame").visible = banner == state_.own();
        side.part<Panel>("crown").visible = banner == leader && is.points > 0;
        side.part<TextField>("text_name").setText(nameOfSide(state_, banner));
        side.part<TextField>("text_gain").setText("+" + std::to_string(is.gain));
        side.part<TextField>("text_points").setText(std::to_string(is.points));
    }
    const double left = war_seconds - std::max(0.0, seconds());
    text_clock.setText(clockOf(left));
    text_clock.setColor(left > 60 || frame_ / 12 % 2 == 0 ? 0xffffff : 0xff8a5a);
}

void CQ::showPowers()
{
    const double rests =
        state_.seat == nobody ? 0 : state_.people[std::size_t(state_.seat)].power_ready / beats_a_second - seconds();
    for (int power = 0; power < 3; ++power) {
        const Clip& sign = part("power_" + std::to_string(power));
        sign.part<Panel>("look").setLook("cq-power-" + std::to_string(power));
        sign.part<Panel>("rests").visible = sign.part<TextField>("text_rests").visible = rests > 0;
        sign.part<Panel>("aims").visible = aims_ == power;
        if (rests > 0) sign.part<TextField>("text_rests").setText(std::to_string(int(std::ceil(rests))));
    }
}

/// Shows what a tap would reach.
void CQ::offer()
{
    std::array<int, banners> there{};
    for (int place = 0; place < places; ++place) {
        there.fill(0);
        for (std::size_t i = 0; i < state_.heroes.size(); ++i)
            if (state_.heroes[i].stands() && state_.heroes[i].place == place)
                ++there[std::size_t(State::bannerOf(int(i)))];
        const int own = state_.own() == nobody ? 0 : there[std::size_t(state_.own())];
        const int enemies = there[0] + there[1] + there[2] - own;
        const Place& here = state_.land_places[std::size_t(place)];
        const bool is_safe = here.kind == 'H' && here.number != state_.own();
        board_->offered[std::size_t(place)] = aims_ == 0 ? enemies > 0 && !is_safe
                                              : aims_ != nobody
                                                  ? own > 0
                                                  : !hasChosen() && hasOwn(place) && seconds() - led_at_ > 12;
    }
}

void CQ::say(const std::string& text, int banner, double lasts)
{
    text_told.setText(text);
    sign_told.visible = banner != nobody;
    if (banner != nobody) sign_told.setLook("cq-sign-" + std::to_string(banner));
    told_until_ = Clock::now() / 1000 + lasts;
}

std::string CQ::hint() const
{
    constexpr double patience = 60;
    if (is_refused_) return textOf("UI_CQ_TELL_NONE");
    if (!is_known_) return textOf("UI_CQ_TELL_ASKS");
    if (seconds() < 0) return textOf("UI_CQ_TELL_WAIT", {std::to_string(int(std::ceil(-seconds())))});
    if (state_.seat == nobody) return textOf("UI_CQ_TELL_WATCH");
    if (aims_ != nobody) return textOf("UI_CQ_TELL_POWER_" + std::to_string(aims_ + 1));
    if (hasChosen()) return textOf("UI_CQ_TELL_GO");
    bool all_have_fallen = true;
    for (int i = 0; i < heroes_each; ++i) {
        const Hero& hero = state_.heroes[std::size_t(state_.seat * heroes_each + i)];
        all_have_fallen &= !hero.isThere() || hero.hasFallen();
    }
    if (all_have_fallen) return textOf("UI_CQ_TELL_FALLEN");
    return textOf(seconds() - led_at_ > patience ? "UI_CQ_TELL_ALONE" : "UI_CQ_TELL_CHOOSE");
}

/// News stand there for a moment, then what can be done.
void CQ::showHint()
{
    const bool asks = aims_ != nobody || hasChosen();
    if (!asks && Clock::now() / 1000 < told_until_) return;
    text_told.setText(hint());
    sign_told.visible = state_.own() != nobody;
    if (sign_told.visible) sign_told.setLook("cq-sign-" + std::to_string(state_.own()));
}

} // namespace cq
