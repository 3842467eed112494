/*
 * Keeps the map's moving parts in step with the war's state: where the heroes' pieces are, which
 * of them are visible, and which numbers rise. `show()` comes first, because `showChanges()` and
 * the helpers use `state_` without a check. In each frame, `arrange()` computes targets for the
 * pieces, eases them towards these and sorts them for drawing. `showChanges()` compares an older
 * state with the one behind `state_`, which must already hold the new values.
 */
#include "Board.h"

#include <algorithm>
#include <cmath>

#include "game/common/data/ImageResource.h"
#include "platform/Stage.h"

namespace cq {

Rect Board::bounds() const
{
    return {0, 0, Stage::width, Stage::height};
}

void Board::clear()
{
    state_ = nullptr;
}

void Board::show(const State& state)
{
    state_ = &state;
    pieces_ = {};
    wishes.fill(nobody);
    // Places count as flashed 1000 frames ago, so no highlight is left over from an earlier war.
    flashed_at_.fill(frame_ - 1000);
    numbers_.clear();
    for (std::size_t hero = 0; hero < pieces_.size(); ++hero) fetchPicture(hero);
}

void Board::fetchPicture(std::size_t hero)
{
    constexpr Point size{68, 66};
    const HeroModel* model = state_->heroes[hero].model.get();
    pieces_[hero].bust.reset();
    if (!model) return;
    ImageResource::request(
        "images", model->figure() + "_small",
        whileAlive([this, hero, model, size](const std::shared_ptr<Picture>& picture, const std::string&) {
            // The answer may come after the state was cleared or the hero got another model. Such
            // a late picture is dropped.
            if (state_ && state_->heroes[hero].model.get() == model)
                pieces_[hero].bust.emplace(picture, size, Point{0.5, 0.98});
        }),
        "", "png");
}

void Board::flash(int place)
{
    flashed_at_[place] = frame_;
}

void Board::showChanges(const State& before)
{
    // Falls and new pictures are handled before the return below, so they also reach a viewer
    // without a team.
    for (std::size_t i = 0; i < pieces_.size(); ++i) {
        const Hero &was = before.heroes[i], &is = state_->heroes[i];
        if (is.hasFallen() && !was.hasFallen()) pieces_[i].fell = frame_;
        if (is.model != was.model) fetchPicture(i); // another player has joined, with other heroes
    }
    const int own = state_->own();
    if (own == nobody) return;
    const bool is_paid = state_->sides[own].points > before.sides[own].points;
    // A place with a worth of 3 shows "+3", or "+6" once `time` is beyond `last_minute`.
    const int times = state_->time > last_minute ? 2 : 1;
    for (int place = 0; place < places; ++place) {
        showHealth(before, place);
        const Place& here = state_->land_places[place];
        const Point roof{middles_[place].x, middles_[place].y - 50};
        if (is_paid && here.team == own) numbers_.rise("+" + std::to_string(here.worth() * times), "cq-paid", roof);
    }
}

/// Shows how much health each group of heroes at a place has gained or lost. The numbers appear only at places
/// where the player has heroes or has just used a power.
void Board::showHealth(const State& before, int place)
{
    struct Group {
        int change = 0;
        Point at;
    };
    std::array<Group, teams + 1> groups;
    const Place &was_here = before.land_places[place], &here = state_->land_places[place];
    bool is_there = here.power_at != was_here.power_at && here.power_by == state_->seat;
    for (std::size_t i = 0; i < pieces_.size(); ++i) {
        const Hero &was = before.heroes[i], &is = state_->heroes[i];
        // Counts heroes who stood here before and are still here or have fallen since. A living
        // hero whose place has changed is left out.
        if (!was.stands() || was.place != place || (!is.hasFallen() && is.place != place)) continue;
        is_there |= state_->has(int(i));
        // The last entry is for the player's own heroes, the others are for the teams. Changes add
        // up: -12 and +5 give one number, "-7".
        Group& group = groups[state_->has(int(i)) ? teams : State::teamOf(int(i))];
        group.change += is.health - was.health;
        group.at = {pieces_[i].at.x, pieces_[i].at.y - 52};
    }
    for (const Group& group : groups) {
        const char* look = group.change > 0 ? "cq-healed" : &group == &groups.back() ? "cq-hurt" : "cq-struck";
        if (is_there && group.change != 0)
            numbers_.rise((group.change > 0 ? "+" : "") + std::to_string(group.change), look, group.at);
    }
}

void Board::frame(double seconds)
{
    if (!state_) return;
    // The time must be set before `arrange()`, because `walk()` reads it through `tick()`.
    seconds_ = seconds;
    ++frame_;
    numbers_.frame();
    arrange();
}

bool Board::isContested(int place) const
{
    int team = nobody;
    for (std::size_t i = 0; i < pieces_.size(); ++i) {
        const Hero& hero = state_->heroes[i];
        if (!hero.stands() || hero.place != place) continue;
        if (team != nobody && team != State::teamOf(int(i))) return true;
        team = State::teamOf(int(i));
    }
    return false;
}

/// Places all pieces on the map.
void Board::arrange()
{
    constexpr double haste = 0.25;
    std::array<Point, seats * heroes_each> before;
    // `gather()` and `walk()` overwrite `at` with the target, so the current positions are saved
    // first for the small steps below.
    for (std::size_t i = 0; i < pieces_.size(); ++i) before[i] = pieces_[i].at;
    for (Piece& piece : pieces_) piece.is_first = false;
    for (int place = 0; place < places; ++place) gather(place);
    walk();
    order_.clear();
    for (std::size_t i = 0; i < pieces_.size(); ++i) {
        Piece& piece = pieces_[i];
        const Hero& hero = state_->heroes[i];
        const bool is_seen = hero.isThere() && !hero.hasFallen();
        if (is_seen && piece.is_seen) { // the piece moves to its new place in small steps, instead of jumping there
            // Covers a quarter of the remaining way per frame: a distance of 100 shrinks to 75,
            // then to 56.25. A piece that has just appeared skips this and starts at its target.
            piece.at.x = before[i].x + (piece.at.x - before[i].x) * haste;
            piece.at.y = before[i].y + (piece.at.y - before[i].y) * haste;
        }
        piece.is_seen = is_seen;
        if (is_seen && (piece.is_first || hero.next != nobody)) order_.push_back(i);
    }
    // Pieces at equal heights keep the order of the heroes, so they don't swap from frame to frame
    // where they overlap.
    std::ranges::stable_sort(order_, {}, [this](std::size_t i) { return pieces_[i].at.y; });
}

/// Arranges the heroes at a place in groups, side by side. The player's own heroes are one group. The other heroes form
/// a group for each team.
void Board::gather(int place)
{
    constexpr int groups = teams + 1, own_heroes = teams;
    constexpr double wide = 64;
    std::array<std::vector<std::size_t>, groups> there;
    for (std::size_t i = 0; i < pieces_.size(); ++i)
        if (const Hero& hero = state_->heroes[i]; hero.stands() && hero.place == place)
            there[state_->has(int(i)) ? own_heroes : State::teamOf(int(i))].push_back(i);
    const auto count = std::ranges::count_if(there, [](const auto& group) { return !group.empty(); });
    const Point middle = middles_[place];
    // Centres the row: three groups stand at -64, 0 and 64 from the middle.
    double x = middle.x - wide * double(count - 1) / 2;
    for (const auto& group : there) {
        if (group.empty()) continue;
        double health = 0;
        for (const std::size_t i : group) {
            pieces_[i].at = {x, middle.y + 36};
            health += state_->heroes[i].health / 100.0;
        }
        Piece& first = pieces_[group.front()];
        first.is_first = true;
        first.group = int(group.size());
        first.health = health / double(group.size());
        x += wide;
    }
}

/// Places the heroes on the roads, with some distance between those who walk together.
void Board::walk()
{
    constexpr double apart = 15;
    for (std::size_t i = 0; i < pieces_.size(); ++i) {
        const Hero& hero = state_->heroes[i];
        if (!hero.isThere() || hero.hasFallen() || hero.next == nobody) continue;
        const Point from = middles_[hero.place], to = middles_[hero.next];
        const double way = std::clamp((tick() - hero.since) / road_ticks, 0.0, 1.0);
        // The first hero of a seat has lane -2 and walks ahead: when `way` is 0.5, `along` is
        // 0.57. `along` isn't clamped, so a hero may be slightly before the start or past the end
        // of the road.
        const double lane = double(i % heroes_each) - 2, side = std::fmod(double(i / heroes_each), 3) - 1;
        const double along = way - lane * 0.035;
        pieces_[i].at = {from.x + (to.x - from.x) * along + side * 5, from.y + (to.y - from.y) * along + 16 +
                                                                          side * apart / 3 +
                                                                          (i % 2 == 0 ? -apart / 3 : apart / 3)};
        // Replaces what `gather()` may have left from an earlier group, so a walker shows its own
        // health and no count.
        pieces_[i].group = 1;
        pieces_[i].health = hero.health / 100.0;
    }
}

} // namespace cq
